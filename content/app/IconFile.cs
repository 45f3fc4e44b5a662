using System.Buffers.Binary;
using System.IO;
using System.Text;

namespace Game.Content;

/// <summary>The game's icon as a file: .ico for Windows, .icns for macOS, or .png.</summary>
public static class IconFile
{
    // Windows chooses by size, macOS by these names. "ic11" and "ic12" are small icons for fine screens.
    private static readonly int[] windowsSizes = [16, 24, 32, 48, 64, 256];
    private static readonly (string Name, int Size)[] macSizes = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];

    public static void Save(string path)
    {
        byte[] file = Path.GetExtension(path) switch
        {
            ".ico" => ForWindows(),
            ".icns" => ForMac(),
            _ => AppPictures.IconPng(256),
        };
        if (!Files.Write(path, file)) throw new InvalidOperationException($"{path} can't be written.");
    }

    // A list of sizes and places, then the pictures
    private static byte[] ForWindows()
    {
        const int headerSize = 6, entrySize = 16;
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        byte[][] pictures = Array.ConvertAll(windowsSizes, AppPictures.IconPng);
        writer.Write((short)0);
        writer.Write((short)1); // an icon, no pointer
        writer.Write((short)pictures.Length);
        int place = headerSize + entrySize * pictures.Length;
        for (int i = 0; i < pictures.Length; i++)
        {
            byte size = (byte)windowsSizes[i]; // 0 stands for 256
            writer.Write([size, size, 0, 0, 1, 0, 32, 0]); // one plane of 32 bits
            writer.Write(pictures[i].Length);
            writer.Write(place);
            place += pictures[i].Length;
        }
        foreach (byte[] picture in pictures) writer.Write(picture);
        return file.ToArray();
    }

    // Blocks with a name and a length, which counts those eight bytes too; the whole file is one
    private static byte[] ForMac() => Block("icns", [.. macSizes.SelectMany(static icon => Block(icon.Name, AppPictures.IconPng(icon.Size)))]);

    private static byte[] Block(string name, byte[] content)
    {
        byte[] block = [.. Encoding.ASCII.GetBytes(name), 0, 0, 0, 0, .. content];
        BinaryPrimitives.WriteInt32BigEndian(block.AsSpan(4), block.Length);
        return block;
    }
}
