using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Brings textures to the graphics card: those of loaded assets part by part beforehand, others when they are first drawn, and
/// all after changes.
/// </summary>
internal static unsafe partial class GpuTexture
{
    // From so many bytes on.
    private const int Large = 16 << 20;

    /// <summary>A software driver takes far longer to get memory than to fill it.</summary>
    public const int CostOfMemory = 4;

    [SurvivesReset] private static uint white;

    // A large texture that was freed. The game frees its art and loads it again when it restarts, and software drivers take
    // some frames to get so much memory.
    [SurvivesReset] private static (uint Id, int Width, int Height) spare;

    /// <summary>The texture's id there, up to date; that of a white pixel for none.</summary>
    public static uint IdOf(Texture? texture)
    {
        if (texture == null) return White;
        switch (texture)
        {
            case Texture2D image:
                while (!IsUploaded(image)) Upload(image, image.Height);
                break;
            case RenderTexture target:
                GpuTarget.Of(target).Resolve();
                break;
        }
        if (texture.SamplingChanged) SetSampling(texture);
        return texture.GpuId;
    }

    /// <summary>Uploads about so many bytes at most, and takes them off. True when all of the texture is there.</summary>
    public static bool UploadPart(Texture2D texture, ref int bytes)
    {
        if (texture.GpuId == 0)
        {
            Create(texture);
            bytes -= CostOfMemory * texture.Width * texture.Height * texture.BytesPerPixel;
        }
        while (!IsUploaded(texture))
        {
            if (bytes <= 0) return false;
            bytes -= Upload(texture, Math.Max(bytes / (texture.Width * texture.BytesPerPixel), 1));
        }
        return true;
    }

    /// <summary>Takes a large texture's memory over for the next one of its size. False when it should be freed.</summary>
    public static bool Keep(Texture2D texture)
    {
        if (texture is not { GpuId: > 0, Format: TextureFormat.Color, Filter: TextureFilter.Layered } || texture.Width * texture.Height * 4 < Large) return false;
        Gpu.DeleteTexture(spare.Id);
        spare = (texture.GpuId, texture.Width, texture.Height);
        return true;
    }

    public static void Reset() => (white, spare) = (0, default);

    private static uint White
    {
        get
        {
            if (white != 0) return white;
            white = Gpu.GL.GenTexture();
            Gpu.EditTexture(white);
            uint pixel = uint.MaxValue;
            Gpu.GL.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, 1, 1, 0, PixelFormat.Rgba, PixelType.UnsignedByte, &pixel);
            Set(TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Nearest);
            return white;
        }
    }

    private static bool IsUploaded(Texture2D texture) => texture is { GpuId: > 0, ChangedTo: 0, Layers.Count: 0 };

    /// <summary>The next rows of the texture or, when all are there, the next of its smaller pictures. Gives the bytes.</summary>
    private static int Upload(Texture2D texture, int mostRows)
    {
        if (texture.GpuId == 0) Create(texture);
        Gpu.EditTexture(texture.GpuId);
        if (texture.ChangedTo == 0)
        {
            int level = BitOperations.Log2((uint)Math.Max(texture.Width, texture.Height)) + 1 - texture.Layers.Count;
            byte[] layer = texture.Layers.Dequeue();
            texture.HasLayers = true;
            Send(texture, level, 0, Math.Max(texture.Width >> level, 1), Math.Max(texture.Height >> level, 1), layer);
            return layer.Length;
        }

        int from = texture.ChangedFrom, rows = Math.Min(texture.ChangedTo - from, mostRows), row = texture.Width * texture.BytesPerPixel;
        Send(texture, 0, from, texture.Width, rows, texture.Pixels.AsSpan(from * row));
        texture.ChangedFrom += rows;
        if (texture.ChangedFrom < texture.ChangedTo) return rows * row;
        texture.ChangedFrom = texture.ChangedTo = 0;
        if (texture.Layers.Count == 0) texture.MakeLayers();
        texture.DropPixels();
        return rows * row;
    }

    // Memory for all its smaller pictures is taken at once: a driver that is given them one by one moves the texture.
    private static void Create(Texture2D texture)
    {
        (texture.ChangedFrom, texture.ChangedTo) = (0, texture.Height);
        if (spare.Id > 0 && texture is { Format: TextureFormat.Color, Filter: TextureFilter.Layered } && (texture.Width, texture.Height) == (spare.Width, spare.Height))
        {
            (texture.GpuId, spare) = (spare.Id, default);
            return;
        }
        texture.GpuId = Gpu.GL.GenTexture();
        Gpu.EditTexture(texture.GpuId);
        bool isColor = texture.Format == TextureFormat.Color;
        if (texture.Filter == TextureFilter.Layered) Set(TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapNearest);
        for (int level = 0, width = texture.Width, height = texture.Height; ; level++, width /= 2, height /= 2)
        {
            Gpu.GL.TexImage2D(TextureTarget.Texture2D, level, isColor ? InternalFormat.Rgba8 : InternalFormat.R8,
                (uint)Math.Max(width, 1), (uint)Math.Max(height, 1), 0, FormatOf(texture), PixelType.UnsignedByte, null);
            if (texture.Filter != TextureFilter.Layered || width <= 1 && height <= 1) break;
        }
        if (isColor) return;
        // One byte a pixel reads as white with that alpha.
        Set(TextureParameterName.TextureSwizzleR, (int)GLEnum.One);
        Set(TextureParameterName.TextureSwizzleG, (int)GLEnum.One);
        Set(TextureParameterName.TextureSwizzleB, (int)GLEnum.One);
        Set(TextureParameterName.TextureSwizzleA, (int)GLEnum.Red);
    }

    private static void Send(Texture2D texture, int level, int from, int width, int rows, ReadOnlySpan<byte> pixels)
    {
        fixed (byte* first = pixels)
            Gpu.GL.TexSubImage2D(TextureTarget.Texture2D, level, 0, from, (uint)width, (uint)rows, FormatOf(texture), PixelType.UnsignedByte, first);
    }

    private static PixelFormat FormatOf(Texture2D texture) => texture.Format == TextureFormat.Color ? PixelFormat.Rgba : PixelFormat.Red;

    private static void SetSampling(Texture texture)
    {
        texture.SamplingChanged = false;
        Gpu.EditTexture(texture.GpuId);
        int filter = texture.Filter == TextureFilter.Point ? (int)GLEnum.Nearest : (int)GLEnum.Linear;
        bool isLayered = texture.Filter == TextureFilter.Layered;
        if (isLayered && texture is not Texture2D { HasLayers: true }) Gpu.GL.GenerateMipmap(TextureTarget.Texture2D);
        Set(TextureParameterName.TextureMinFilter, isLayered ? (int)GLEnum.LinearMipmapNearest : filter);
        Set(TextureParameterName.TextureMagFilter, filter);
        Set(TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
    }

    private static void Set(TextureParameterName name, int value) => Gpu.GL.TexParameter(TextureTarget.Texture2D, name, value);
}
