using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Makes the smaller pictures of a layered texture. The graphics card could make them as well, but a software driver takes
/// several frames for a large one.
/// </summary>
internal static class TextureLayers
{
    /// <summary>Each half as large as the one before, down to a single pixel; without the picture itself.</summary>
    public static List<byte[]> Make(byte[] picture, int width, int height)
    {
        var layers = new List<byte[]>();
        while (width > 1 || height > 1)
        {
            picture = Halve(picture, width, height);
            layers.Add(picture);
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        }
        return layers;
    }

    // Most textures are made before the runtime would optimise this by itself.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static byte[] Halve(byte[] picture, int width, int height)
    {
        int newWidth = Math.Max(width / 2, 1), newHeight = Math.Max(height / 2, 1);
        int right = width > 1 ? 1 : 0, above = height > 1 ? width : 0;
        var half = new byte[newWidth * newHeight * 4];
        var from = MemoryMarshal.Cast<byte, uint>(picture.AsSpan());
        var to = MemoryMarshal.Cast<byte, uint>(half.AsSpan());
        for (int y = 0; y < newHeight; y++)
            for (int x = 0; x < newWidth; x++)
            {
                int at = 2 * y * width + 2 * x;
                to[y * newWidth + x] = Average(from[at], from[at + right], from[at + above], from[at + above + right]);
            }
        return half;
    }

    // Two of the four bytes at a time.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Average(uint a, uint b, uint c, uint d)
    {
        const uint pair = 0x00FF00FF, rounding = 0x00020002;
        uint even = (a & pair) + (b & pair) + (c & pair) + (d & pair) + rounding;
        uint odd = (a >> 8 & pair) + (b >> 8 & pair) + (c >> 8 & pair) + (d >> 8 & pair) + rounding;
        return even >> 2 & pair | (odd >> 2 & pair) << 8;
    }
}
