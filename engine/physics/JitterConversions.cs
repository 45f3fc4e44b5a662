/*
 * Copies the components in the same order, without a change of axes or units, wherever places,
 * turns or sizes pass between the engine and the physics library.
 */
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Conversions between .NET's and the physics library's vectors.</summary>
internal static class JitterConversions
{
    public static JVector ToJitter(this Vector3 value) => new(value.X, value.Y, value.Z);
    public static JQuaternion ToJitter(this Quaternion value) => new(value.X, value.Y, value.Z, value.W);
    public static Vector3 ToNumerics(this JVector value) => new(value.X, value.Y, value.Z);
    public static Quaternion ToNumerics(this JQuaternion value) => new(value.X, value.Y, value.Z, value.W);
}
