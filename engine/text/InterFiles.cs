using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text;

namespace Engine;

/// <summary>
/// Reads the font files of Inter out of the library that brings them. Its one resource begins with the length of an
/// index, a version and a count; then come a path, a place and a size for each file.
/// </summary>
internal static class InterFiles
{
    /// <summary>The file "Inter-NAME.ttf", or null when there is none.</summary>
    public static byte[]? Read(string name)
    {
        using var library = new PEReader(typeof(InterFiles).Assembly.GetManifestResourceStream("Inter")!);
        var metadata = library.GetMetadataReader();
        foreach (var handle in metadata.ManifestResources)
        {
            var resource = metadata.GetManifestResource(handle);
            if (metadata.GetString(resource.Name) != "!AvaloniaResources") continue;
            var section = library.GetSectionData(library.PEHeaders.CorHeader!.ResourcesDirectory.RelativeVirtualAddress);
            int start = (int)resource.Offset;
            int length = section.GetReader(start, 4).ReadInt32();
            return Find(section.GetContent(start + 4, length).AsSpan().ToArray(), name);
        }
        return null;
    }

    private static byte[]? Find(byte[] files, string name)
    {
        using var index = new BinaryReader(new MemoryStream(files), Encoding.UTF8);
        int data = 4 + index.ReadInt32();
        index.ReadInt32();
        for (int left = index.ReadInt32(); left > 0; left--)
        {
            string path = index.ReadString();
            int place = index.ReadInt32(), size = index.ReadInt32();
            if (path.EndsWith($"/Inter-{name}.ttf", StringComparison.Ordinal)) return files.AsSpan(data + place, size).ToArray();
        }
        return null;
    }
}
