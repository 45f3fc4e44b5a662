using SkiaSharp;

namespace Engine;

/// <summary>What a pixel holds: colour and alpha in four bytes, or alpha alone in one.</summary>
public enum TextureFormat { Color, Alpha }

/// <summary>
/// A picture from a file, or one that code writes. Pixels are not premultiplied; row 0 is the bottom one.
/// </summary>
public sealed partial class Texture2D : Texture
{
    // A picture from a file stays encoded; its pixels are made when something reads or draws them.
    [Saved] private byte[] file = [];
    [Saved] private int width = 1, height = 1;
    [Saved] private TextureFormat format;
    private byte[]? pixels;

    private static readonly Queue<byte[]> noLayers = [];

    public Texture2D() { }

    public Texture2D(int width, int height, TextureFormat format = TextureFormat.Color)
    {
        this.width = Math.Max(width, 1);
        this.height = Math.Max(height, 1);
        this.format = format;
        pixels = new byte[this.width * this.height * BytesPerPixel];
    }

    public override int Width => width;
    public override int Height => height;
    public TextureFormat Format => format;
    public int BytesPerPixel => format == TextureFormat.Color ? 4 : 1;

    /// <summary>The pixels, row by row from the bottom. After writing to them call <see cref="MarkChanged()"/>.</summary>
    public byte[] Pixels => pixels ??= Decode();

    // Bundles store a picture as a file, also one that content has painted.
    protected internal override void BeforeSave()
    {
        if (file is not { Length: > 0 }) file = EncodePng();
    }

    protected internal override void Prepare()
    {
        if (!Gpu.IsOpen) return; // without a graphics card most pictures are never read
        pixels ??= Decode();
        MakeLayers();
    }

    protected internal override void Release()
    {
        if (GpuTexture.Keep(this)) GpuId = 0;
        base.Release();
    }

    /// <summary>A texture of a PNG, JPEG or WebP file; null when it is none.</summary>
    public static Texture2D? FromFile(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null || codec.Info.Width < 1 || codec.Info.Height < 1) return null;
        return new Texture2D { file = file, width = codec.Info.Width, height = codec.Info.Height };
    }

    public void SetPixels(ReadOnlySpan<Color32> colors)
    {
        if (format != TextureFormat.Color || colors.Length != width * height)
            throw new ArgumentException($"{colors.Length} colours don't fit a texture of {width} x {height} ({format}).");
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(colors).CopyTo(Pixels);
        MarkChanged();
    }

    public Color32 GetPixel(int x, int y)
    {
        int at = (y * width + x) * BytesPerPixel;
        var p = Pixels;
        return format == TextureFormat.Color ? new Color32(p[at], p[at + 1], p[at + 2], p[at + 3]) : new Color32(255, 255, 255, p[at]);
    }

    /// <summary>All pixels were written and reach the screen with the next frame.</summary>
    public void MarkChanged() => MarkChanged(0, height);

    /// <summary>The rows from <paramref name="from"/> up to but without <paramref name="to"/> were written.</summary>
    public void MarkChanged(int from, int to)
    {
        file = [];
        Layers.Clear();
        (ChangedFrom, ChangedTo) = ChangedTo == 0 ? (from, to) : (Math.Min(ChangedFrom, from), Math.Max(ChangedTo, to));
    }

    /// <summary>The rows that differ from what the graphics card holds.</summary>
    internal int ChangedFrom, ChangedTo;

    /// <summary>Smaller pictures of a layered texture that wait for their upload.</summary>
    internal Queue<byte[]> Layers = noLayers;

    /// <summary>The graphics card has been given smaller pictures.</summary>
    internal bool HasLayers;

    internal void MakeLayers()
    {
        if (Filter == TextureFilter.Layered && format == TextureFormat.Color) Layers = new(TextureLayers.Make(Pixels, width, height));
    }

    /// <summary>Frees the pixels after the upload, if they can be decoded again from the file.</summary>
    internal void DropPixels()
    {
        if (file.Length > 0) pixels = null;
    }

    public byte[] EncodePng() => ImageCodec.Encode(Pixels, width, height, format);

    private byte[] Decode()
    {
        if (file.Length > 0 && ImageCodec.Decode(file, width, height, format) is { } decoded) return decoded;
        return new byte[width * height * BytesPerPixel];
    }
}
