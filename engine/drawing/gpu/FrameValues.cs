using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>What all shaders read about camera and scene: the block "Frame" of <see cref="ShaderText"/>.</summary>
[StructLayout(LayoutKind.Sequential)]
internal unsafe struct FrameValues
{
    public Matrix4x4 WorldToClip, ClipToWorld, Shadow;
    public Vector3 Eye;
    public float Time;
    public Vector4 Sun, Light, Sky, Ground, Horizon, Zenith, Halo, Haze;
    public Vector2 View;
    private readonly Vector2 unused;

    private static uint buffer;

    public static void Open()
    {
        buffer = Gpu.GL.GenBuffer();
        Gpu.GL.BindBufferBase(BufferTargetARB.UniformBuffer, 0, buffer);
    }

    public readonly void Upload()
    {
        Gpu.GL.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        fixed (FrameValues* values = &this)
            Gpu.GL.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameValues), values, BufferUsageARB.StreamDraw);
    }
}
