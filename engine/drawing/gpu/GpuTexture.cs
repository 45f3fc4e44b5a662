using Silk.NET.OpenGL;

namespace Engine;

/// <summary>Brings textures to the graphics card, when they are first drawn and after changes.</summary>
internal static unsafe class GpuTexture
{
    private static uint white;

    /// <summary>The texture's id there, up to date; that of a white pixel for none.</summary>
    public static uint IdOf(Texture? texture)
    {
        if (texture == null) return White;
        switch (texture)
        {
            case Texture2D image when image.GpuId == 0 || image.ChangedTo > 0:
                Upload(image);
                break;
            case RenderTexture target:
                GpuTarget.Of(target).Resolve();
                break;
        }
        if (texture.SamplingChanged) SetSampling(texture);
        return texture.GpuId;
    }

    public static void Reset() => white = 0;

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

    private static void Upload(Texture2D texture)
    {
        bool color = texture.Format == TextureFormat.Color;
        var format = color ? PixelFormat.Rgba : PixelFormat.Red;
        bool isNew = texture.GpuId == 0;
        if (isNew) texture.GpuId = Gpu.GL.GenTexture();
        Gpu.EditTexture(texture.GpuId);
        int width = texture.Width, from = texture.ChangedFrom, rows = texture.ChangedTo - from;
        fixed (byte* pixels = texture.Pixels)
        {
            if (isNew)
                Gpu.GL.TexImage2D(TextureTarget.Texture2D, 0, color ? InternalFormat.Rgba8 : InternalFormat.R8,
                    (uint)width, (uint)texture.Height, 0, format, PixelType.UnsignedByte, pixels);
            else
                Gpu.GL.TexSubImage2D(TextureTarget.Texture2D, 0, 0, from, (uint)width, (uint)rows, format,
                    PixelType.UnsignedByte, pixels + from * width * texture.BytesPerPixel);
        }
        if (texture.Filter == TextureFilter.Layered) Gpu.GL.GenerateMipmap(TextureTarget.Texture2D);
        texture.ChangedFrom = texture.ChangedTo = 0;
        texture.DropPixels();
        if (!isNew || color) return;
        // One byte a pixel reads as white with that alpha.
        Set(TextureParameterName.TextureSwizzleR, (int)GLEnum.One);
        Set(TextureParameterName.TextureSwizzleG, (int)GLEnum.One);
        Set(TextureParameterName.TextureSwizzleB, (int)GLEnum.One);
        Set(TextureParameterName.TextureSwizzleA, (int)GLEnum.Red);
    }

    private static void SetSampling(Texture texture)
    {
        texture.SamplingChanged = false;
        Gpu.EditTexture(texture.GpuId);
        int filter = texture.Filter == TextureFilter.Point ? (int)GLEnum.Nearest : (int)GLEnum.Linear;
        int wrap = texture.Wrap == TextureWrap.Repeat ? (int)GLEnum.Repeat : (int)GLEnum.ClampToEdge;
        bool isLayered = texture.Filter == TextureFilter.Layered;
        if (isLayered) Gpu.GL.GenerateMipmap(TextureTarget.Texture2D);
        Set(TextureParameterName.TextureMinFilter, isLayered ? (int)GLEnum.LinearMipmapNearest : filter);
        Set(TextureParameterName.TextureMagFilter, filter);
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);
    }

    private static void Set(TextureParameterName name, int value) => Gpu.GL.TexParameter(TextureTarget.Texture2D, name, value);
}
