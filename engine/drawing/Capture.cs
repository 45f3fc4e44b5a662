using System.Threading.Tasks;

namespace Engine;

/// <summary>Pictures of the last drawn frame. Without a window they are black.</summary>
public static class Capture
{
    /// <summary>The whole screen as it is now.</summary>
    public static Texture2D Screen() => Read(Drawing.Target);

    public static Texture2D Read(RenderTexture source)
    {
        var texture = new Texture2D(source.Width, source.Height);
        if (Gpu.IsOpen) GpuTarget.Of(source).Read(texture.Pixels);
        // The window shows black where nothing opaque was drawn, so the picture must be opaque everywhere.
        if (ReferenceEquals(source, Drawing.Target))
            for (int i = 3; i < texture.Pixels.Length; i += 4) texture.Pixels[i] = 255;
        return texture;
    }

    /// <summary>Writes the screen to a PNG file, encoded beside the game. The result tells whether it worked.</summary>
    public static Task<bool> Save(string path)
    {
        var texture = Screen();
        return Background.Run(() => Files.Write(path, texture.EncodePng()));
    }
}
