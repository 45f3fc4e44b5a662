/*
 * Gathers a camera's matrices, light and air into one struct and copies it byte for byte into the
 * uniform buffer that shaders read. Open must run once before the first Upload, since it creates
 * the shared buffer. Each Upload replaces the whole block, so values left unset, as in the shadow
 * pass, reach shaders as zero until the next one.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What all shaders read about camera and scene: the block "Frame" of <see cref="ShaderText"/>.</summary>
[StructLayout(LayoutKind.Sequential)]
internal unsafe partial struct FrameValues
{
    public Matrix4x4 WorldToClip, ClipToWorld, Shadow;
    public Vector3 Eye;
    public float Time;
    /// <summary>
    /// std140 starts a vec3 at a multiple of 16 bytes, so even the three-part values take a Vector4
    /// here.
    /// </summary>
    public Vector4 Sun, Light, Sky, Ground, Horizon, Zenith, Halo, Haze;
    public Vector2 View;
    /// <summary>
    /// Fills the block to a multiple of 16 bytes: View ends at 344, this at 352.
    /// </summary>
    private readonly Vector2 unused;

    [SurvivesReset] private static uint buffer;

    public static void Open()
    {
        buffer = Gpu.GL.GenBuffer();
        // Binding point 0 is where a uniform block reads unless told otherwise.
        Gpu.GL.BindBufferBase(BufferTargetARB.UniformBuffer, 0, buffer);
    }

    public static FrameValues Of(Camera camera, in Matrix4x4 shadow)
    {
        var air = RenderSettings.Current;
        var light = Engine.Light.Main;
        var worldToClip = camera.WorldToCamera * camera.Projection;
        Matrix4x4.Invert(worldToClip, out var clipToWorld);
        return new FrameValues
        {
            WorldToClip = worldToClip,
            ClipToWorld = clipToWorld,
            Shadow = shadow,
            Eye = camera.Transform.Position,
            Time = Engine.Time.Now,
            Sun = new Vector4(light == null ? Vector3.UnitY : -light.Transform.Forward, 0),
            Light = light == null ? Vector4.Zero : light.Color.ToVector(),
            Sky = air.SkyLight.ToVector(),
            Ground = air.GroundLight.ToVector(),
            Horizon = Linear(air.Horizon),
            Zenith = Linear(air.Zenith),
            Halo = air.Halo.ToVector(),
            Haze = air.Haze,
            View = new Vector2(camera.PixelWidth, camera.PixelHeight),
        };
    }

    public readonly void Upload()
    {
        Gpu.GL.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        fixed (FrameValues* values = &this)
            Gpu.GL.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameValues), values, BufferUsageARB.StreamDraw);
    }

    /// <summary>
    /// Squares each channel, so 0.5 becomes 0.25; shaders take the root at the end.
    /// </summary>
    private static Vector4 Linear(Color color) => color.ToVector() * color.ToVector();
}
