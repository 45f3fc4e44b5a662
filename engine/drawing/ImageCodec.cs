using SkiaSharp;

namespace Engine;

/// <summary>Image files to pixels and back. Our rows go from the bottom up, those of files from the top down.</summary>
internal static class ImageCodec
{
    /// <summary>Null when the file is broken; its size must be known already.</summary>
    public static unsafe byte[]? Decode(byte[] file, int width, int height, TextureFormat format)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec is null) return null;
        var info = InfoOf(width, height, format);
        var pixels = new byte[info.BytesSize];
        fixed (byte* target = pixels)
        {
            if (codec.GetPixels(info, (nint)target) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) return null;
        }
        Flip(pixels, height);
        return pixels;
    }

    public static unsafe byte[] Encode(byte[] pixels, int width, int height, TextureFormat format)
    {
        var rows = (byte[])pixels.Clone();
        Flip(rows, height);
        fixed (byte* source = rows)
        {
            using var map = new SKPixmap(InfoOf(width, height, format), (nint)source);
            using var data = map.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1));
            return data!.ToArray();
        }
    }

    /// <summary>Draws as much of a picture as fills the texture, with round corners. False for a broken file.</summary>
    public static unsafe bool Fill(byte[] file, Texture2D texture, float corner)
    {
        using var picture = file.Length == 0 ? null : SKImage.FromEncodedData(file);
        if (picture is null) return false;
        var info = InfoOf(texture.Width, texture.Height, TextureFormat.Color);
        using var surface = SKSurface.Create(info.WithAlphaType(SKAlphaType.Premul));
        using var frame = new SKRoundRect(new SKRect(0, 0, info.Width, info.Height), corner);
        surface.Canvas.ClipRoundRect(frame, antialias: true);
        float scale = MathF.Max((float)info.Width / picture.Width, (float)info.Height / picture.Height), width = picture.Width * scale, height = picture.Height * scale;
        surface.Canvas.DrawImage(picture, SKRect.Create((info.Width - width) / 2, (info.Height - height) / 2, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        fixed (byte* target = texture.Pixels) surface.ReadPixels(info, (nint)target, info.RowBytes, 0, 0);
        Flip(texture.Pixels, info.Height);
        return true;
    }

    // Image files can't hold alpha alone, so it is stored as a grey image.
    private static SKImageInfo InfoOf(int width, int height, TextureFormat format) => format == TextureFormat.Color
        ? new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul)
        : new SKImageInfo(width, height, SKColorType.Gray8, SKAlphaType.Opaque);

    private static void Flip(byte[] pixels, int height)
    {
        int stride = pixels.Length / height;
        Span<byte> row = new byte[stride];
        for (int low = 0, high = height - 1; low < high; low++, high--)
        {
            var a = pixels.AsSpan(low * stride, stride);
            var b = pixels.AsSpan(high * stride, stride);
            a.CopyTo(row);
            b.CopyTo(a);
            row.CopyTo(b);
        }
    }
}
