/*
 * Tells OpenGL where each vertex attribute lies within the interleaved structs. The settings go
 * into the bound vertex array and refer to the buffer bound as ArrayBuffer at that moment, so both
 * must be bound before a call. Offsets are written out by hand and must follow the fields of the
 * structs.
 */
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Attribute locations of the vertex data; they match those in <see cref="ShaderText"/> too.</summary>
internal static unsafe class VertexLayout
{
    public const uint Position = 0, Color = 1, UV = 2, Normal = 3, Clip = 4, BoneIndex = 5, BoneWeight = 6;

    public static void OfMesh()
    {
        // Three floats take 12 bytes and a color 4, so the parts start at 0, 12, 24 and 28.
        Floats(Position, 3, sizeof(MeshVertex), 0);
        Floats(Normal, 3, sizeof(MeshVertex), 12);
        Bytes(Color, sizeof(MeshVertex), 24);
        Floats(UV, 2, sizeof(MeshVertex), 28);
    }

    public static void OfSkin()
    {
        Gpu.GL.EnableVertexAttribArray(BoneIndex);
        Gpu.GL.VertexAttribIPointer(BoneIndex, 4, VertexAttribIType.UnsignedByte, (uint)sizeof(BoneWeights), (void*)0);
        Bytes(BoneWeight, sizeof(BoneWeights), 4);
    }

    public static void OfCanvas()
    {
        Floats(Position, 3, sizeof(CanvasVertex), 0);
        Bytes(Color, sizeof(CanvasVertex), 12);
        Floats(UV, 2, sizeof(CanvasVertex), 16);
        Floats(Clip, 4, sizeof(CanvasVertex), 24);
    }

    private static void Floats(uint index, int count, int stride, int offset)
    {
        Gpu.GL.EnableVertexAttribArray(index);
        Gpu.GL.VertexAttribPointer(index, count, VertexAttribPointerType.Float, false, (uint)stride, (void*)offset);
    }

    /// <summary>
    /// Four bytes, scaled so that 255 arrives as 1.0.
    /// </summary>
    private static void Bytes(uint index, int stride, int offset)
    {
        Gpu.GL.EnableVertexAttribArray(index);
        Gpu.GL.VertexAttribPointer(index, 4, VertexAttribPointerType.UnsignedByte, true, (uint)stride, (void*)offset);
    }
}
