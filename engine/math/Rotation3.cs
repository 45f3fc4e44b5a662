namespace Engine;

/// <summary>Rotations in the conventions of the world: degrees, about z first, then x, then y.</summary>
public static class Rotation3
{
    private const float ToRadians = MathF.PI / 180, ToDegrees = 180 / MathF.PI;

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.X, degrees.Y, degrees.Z);

    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * ToRadians, x * ToRadians, z * ToRadians);

    public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
        Quaternion.CreateFromAxisAngle(Vectors.Normalize(axis), degrees * ToRadians);

    /// <summary>Angles from 0 to 360. A pure turn about y reads back as (0, yaw, 0).</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        // Rows of the rotated axes: forward gives pitch and yaw, up and right the roll.
        float forwardY = 2 * (q.Y * q.Z - q.W * q.X);
        float pitch = MathF.Asin(Math.Clamp(-forwardY, -1, 1));
        float yaw, roll;
        if (MathF.Abs(forwardY) < 0.99999f)
        {
            yaw = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        else
        {
            // Looking straight up or down yaw and roll are one turn; all of it is given to yaw.
            yaw = MathF.Atan2(-2 * (q.X * q.Z - q.W * q.Y), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            roll = 0;
        }
        return new Vector3(Wrap(pitch), Wrap(yaw), Wrap(roll));
    }

    /// <summary>Turns forward to a direction, the top as near to <paramref name="up"/> as possible. No direction: no turn.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        var forward = Vectors.Normalize(direction);
        if (forward == Vector3.Zero) return Quaternion.Identity;
        var right = Vectors.Normalize(Vector3.Cross(up, forward));
        // Along up itself any side would do; the world's right keeps the roll steady.
        if (right == Vector3.Zero)
            right = Vectors.Normalize(Vectors.ProjectOnPlane(MathF.Abs(forward.X) < 0.9f ? Vector3.UnitX : Vector3.UnitZ, forward));
        var top = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0, top.X, top.Y, top.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1));
    }

    public static Quaternion Look(Vector3 direction) => Look(direction, Vector3.UnitY);

    /// <summary>The shortest turn from one direction to another; safe for zero and opposite ones.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        var a = Vectors.Normalize(from);
        var b = Vectors.Normalize(to);
        if (a == Vector3.Zero || b == Vector3.Zero) return Quaternion.Identity;
        float dot = Vector3.Dot(a, b);
        if (dot > 0.999999f) return Quaternion.Identity;
        if (dot < -0.999999f)
        {
            var side = Vector3.Cross(a, MathF.Abs(a.X) < 0.9f ? Vector3.UnitX : Vector3.UnitY);
            return AngleAxis(180, side);
        }
        var axis = Vector3.Cross(a, b);
        return Quaternion.Normalize(new Quaternion(axis, 1 + dot));
    }

    /// <summary>Along the shorter arc, with the factor held within 0 and 1.</summary>
    public static Quaternion Slerp(Quaternion from, Quaternion to, float factor) =>
        Quaternion.Slerp(from, to, Math.Clamp(factor, 0, 1));

    public static float Angle(Quaternion a, Quaternion b) =>
        MathF.Acos(Math.Min(MathF.Abs(Quaternion.Dot(a, b)), 1)) * 2 * ToDegrees;

    private static float Wrap(float radians)
    {
        float degrees = radians * ToDegrees;
        if (degrees < -1e-4f) return degrees + 360;
        return degrees < 0 ? 0 : degrees;
    }
}
