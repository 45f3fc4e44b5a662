namespace Engine;

/// <summary>
/// How a texture is read between its pixels. A bilinear one loses detail where it is drawn at less than half its size; a
/// layered one keeps smaller pictures of itself for that, and takes a third more memory.
/// </summary>
public enum TextureFilter { Bilinear, Point, Layered }

/// <summary>A picture that shaders read. Its lower left corner is (0, 0), in pixels and in texture coordinates.</summary>
public abstract partial class Texture : EngineObject
{
    [Saved] private TextureFilter filter;

    public abstract int Width { get; }
    public abstract int Height { get; }

    public TextureFilter Filter
    {
        get => filter;
        set => (filter, SamplingChanged) = (value, true);
    }

    internal bool SamplingChanged = true;

    /// <summary>The OpenGL id, 0 until it is first drawn.</summary>
    internal uint GpuId;

    protected internal override void Release()
    {
        Gpu.DeleteTexture(GpuId);
        GpuId = 0;
    }

    ~Texture() => Drawing.Abandon(this);
}
