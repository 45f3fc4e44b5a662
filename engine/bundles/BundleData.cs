using System.Buffers.Binary;
using System.IO.Hashing;

namespace Engine;

/// <summary>One stored asset, template or scene. Those that are only there because others refer to them have no name.</summary>
internal readonly record struct BundleEntry(string? Name, string ClassName, int Position)
{
    public const string SceneClass = "scene";
    public bool IsScene => ClassName == SceneClass;
}

/// <summary>
/// A reference from one asset to a part of another: in the same bundle by its index, in another bundle by name and
/// class, or, with an empty bundle name, among the built-in resources.
/// </summary>
internal readonly record struct BundleLink(int Entry, int Part, string? Bundle = null, string Asset = "", string ClassName = "");

/// <summary>
/// What a bundle holds, as read or to be written. The file is a head (mark with version, length of the whole file,
/// checksum of the content) and the content. It is not compressed, so that opening costs little more than reading;
/// assets that are large keep their data in a dense form of their own.
/// </summary>
internal sealed class BundleData
{
    public const int HeadLength = 16;
    private const uint Mark = 0x314C4442; // "BDL1"

    public string Name = "";
    public List<SavedLayout> Layouts = [];
    public List<BundleLink> Links = [];
    public List<BundleEntry> Entries = [];
    /// <summary>The entries count their positions from <see cref="Start"/>.</summary>
    public byte[] File = [];
    public int Start;

    /// <summary>The length of the file that begins so, or 0 when it is no bundle.</summary>
    public static int LengthOf(ReadOnlySpan<byte> head)
    {
        if (head.Length < HeadLength || BinaryPrimitives.ReadUInt32LittleEndian(head) != Mark) return 0;
        int length = BinaryPrimitives.ReadInt32LittleEndian(head[4..]);
        return length > HeadLength ? length : 0;
    }

    public BundleData() { }

    /// <summary>
    /// Throws an <see cref="InvalidDataException"/> for anything but a whole bundle. More bytes may follow it. The
    /// array is kept.
    /// </summary>
    public BundleData(byte[] file)
    {
        int length = LengthOf(file);
        if (length == 0) throw SavedReader.Bad("is no bundle");
        if (length > file.Length) throw SavedReader.Bad("is cut");
        if (XxHash3.HashToUInt64(file.AsSpan(HeadLength, length - HeadLength)) != BinaryPrimitives.ReadUInt64LittleEndian(file.AsSpan(8)))
            throw SavedReader.Bad("is damaged");

        var reader = new SavedReader(File = file, [], static _ => null) { Position = HeadLength };
        Name = reader.Text() ?? "";
        for (int left = reader.Checked<SavedLayout>(reader.Count()); left > 0; left--)
        {
            var layout = new SavedLayout(reader.Text() ?? "");
            for (int fields = reader.Checked<SavedField>(reader.Count()); fields > 0; fields--)
                layout.Fields.Add(new SavedField(reader.Text() ?? "", reader.Text() ?? ""));
            Layouts.Add(layout);
        }
        for (int left = reader.Checked<BundleLink>(reader.Count()); left > 0; left--)
            Links.Add(new BundleLink(reader.Count(), reader.Count(), reader.Text(), reader.Text() ?? "", reader.Text() ?? ""));
        for (int left = reader.Checked<BundleEntry>(reader.Count()); left > 0; left--)
            Entries.Add(new BundleEntry(reader.Text(), reader.Text() ?? "", reader.Count()));
        Start = reader.Position;
    }

    public byte[] ToFile(ReadOnlySpan<byte> objects)
    {
        var writer = new SavedWriter(static _ => 0);
        writer.Bytes(stackalloc byte[HeadLength]);
        writer.Text(Name);
        writer.Count(Layouts.Count);
        foreach (var layout in Layouts)
        {
            writer.Text(layout.Name);
            writer.Count(layout.Fields.Count);
            foreach (var field in layout.Fields)
            {
                writer.Text(field.Name);
                writer.Text(field.Kind);
            }
        }
        writer.Count(Links.Count);
        foreach (var link in Links)
        {
            writer.Count(link.Entry);
            writer.Count(link.Part);
            writer.Text(link.Bundle);
            writer.Text(link.Asset);
            writer.Text(link.ClassName);
        }
        writer.Count(Entries.Count);
        foreach (var entry in Entries)
        {
            writer.Text(entry.Name);
            writer.Text(entry.ClassName);
            writer.Count(entry.Position);
        }
        writer.Bytes(objects);

        byte[] file = writer.Written.ToArray();
        BinaryPrimitives.WriteUInt32LittleEndian(file, Mark);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length);
        BinaryPrimitives.WriteUInt64LittleEndian(file.AsSpan(8), XxHash3.HashToUInt64(file.AsSpan(HeadLength)));
        return file;
    }
}
