/*
 * Extends the MessagePack writer and reader with Pack and Unpack overloads for each type of field
 * that packets use. Signed integers are handed down from long to int to short until the smallest
 * fitting form is found. Lists go as a count and their items, and records write and read
 * themselves through IMsgPackRecord, so nesting works to any depth that the types have. Nothing on
 * the wire names a field, so values must be unpacked in exactly the order in which they were
 * packed.
 */
using MessagePack;

namespace Kyv;

/// <summary>
/// The forms in which the values of packets travel. Signed numbers take the shortest signed form, unsigned ones the shortest
/// unsigned form. Reading accepts every form of the right kind that fits.
/// </summary>
public static class MsgPackFormat
{
    public static void Pack(this ref MessagePackWriter packer, short value)
    {
        // These values fit in a single byte. Larger positive ones must not go through Write, which
        // would pick an unsigned form: 200 goes out by WriteInt16 in three bytes instead.
        if (value is >= -32 and <= sbyte.MaxValue) packer.Write(value);
        else if (value is >= sbyte.MinValue and < 0) packer.WriteInt8((sbyte)value);
        else packer.WriteInt16(value);
    }

    public static void Pack(this ref MessagePackWriter packer, int value)
    {
        // The cast keeps the value only if it fits: 40000 becomes -25536, differs, and is written
        // as an Int32.
        if (value == (short)value) packer.Pack((short)value);
        else packer.WriteInt32(value);
    }

    public static void Pack(this ref MessagePackWriter packer, long value)
    {
        if (value == (int)value) packer.Pack((int)value);
        else packer.WriteInt64(value);
    }

    public static void Pack(this ref MessagePackWriter packer, sbyte value) => packer.Pack((short)value);
    public static void Pack(this ref MessagePackWriter packer, byte value) => packer.Write(value);
    public static void Pack(this ref MessagePackWriter packer, uint value) => packer.Write(value);
    public static void Pack(this ref MessagePackWriter packer, bool value) => packer.Write(value);
    public static void Pack(this ref MessagePackWriter packer, float value) => packer.Write(value);
    public static void Pack(this ref MessagePackWriter packer, double value) => packer.Write(value);
    /// <summary>
    /// Null and empty text look the same to the receiver.
    /// </summary>
    public static void Pack(this ref MessagePackWriter packer, string value) => packer.Write(value ?? "");

    public static void Pack(this ref MessagePackWriter packer, Vector3 value)
    {
        // Always 16 bytes: one for the header and five for each float.
        packer.WriteArrayHeader(3);
        packer.Write(value.X);
        packer.Write(value.Y);
        packer.Write(value.Z);
    }

    public static void Pack(this ref MessagePackWriter packer, IMsgPackRecord value) => value.PackToMessage(ref packer);

    public static void Pack(this ref MessagePackWriter packer, List<short> values)
    {
        // Goes by count, since datas can be longer than the part in use. A null list throws here.
        packer.WriteArrayHeader(values.count);
        for (int i = 0; i < values.count; i++) packer.Pack(values.datas[i]);
    }

    public static void Pack(this ref MessagePackWriter packer, List<int> values)
    {
        packer.WriteArrayHeader(values.count);
        for (int i = 0; i < values.count; i++) packer.Pack(values.datas[i]);
    }

    public static void Pack(this ref MessagePackWriter packer, List<long> values)
    {
        packer.WriteArrayHeader(values.count);
        for (int i = 0; i < values.count; i++) packer.Pack(values.datas[i]);
    }

    public static void Pack<T>(this ref MessagePackWriter packer, List<T> records) where T : class, IMsgPackRecord
    {
        packer.WriteArrayHeader(records.count);
        for (int i = 0; i < records.count; i++) records.datas[i].PackToMessage(ref packer);
    }

    /// <summary>
    /// The readers take any integer form but throw an OverflowException if the value doesn't fit,
    /// such as 300 for an sbyte; PacketReader catches it and treats the message as unreadable.
    /// </summary>
    public static void Unpack(this ref MessagePackReader reader, out sbyte value) => value = reader.ReadSByte();
    public static void Unpack(this ref MessagePackReader reader, out short value) => value = reader.ReadInt16();
    public static void Unpack(this ref MessagePackReader reader, out int value) => value = reader.ReadInt32();
    public static void Unpack(this ref MessagePackReader reader, out long value) => value = reader.ReadInt64();
    public static void Unpack(this ref MessagePackReader reader, out byte value) => value = reader.ReadByte();
    public static void Unpack(this ref MessagePackReader reader, out uint value) => value = reader.ReadUInt32();
    public static void Unpack(this ref MessagePackReader reader, out bool value) => value = reader.ReadBoolean();
    public static void Unpack(this ref MessagePackReader reader, out float value) => value = reader.ReadSingle();
    public static void Unpack(this ref MessagePackReader reader, out double value) => value = reader.ReadDouble();

    /// <summary>Keeps the text that is there if the same has come again, as names do with every notice.</summary>
    public static void Unpack(this ref MessagePackReader reader, ref string value)
    {
        const int longest = 64;
        // Fails for nil and for text that isn't in one piece in memory; ReadString handles both,
        // and nil becomes empty text.
        if (!reader.TryReadStringSpan(out var bytes))
        {
            value = reader.ReadString() ?? "";
            return;
        }
        Span<char> text = stackalloc char[longest];
        // UTF-8 never decodes to more chars than it has bytes, so up to 64 bytes fit the buffer.
        // Longer text is turned into a new string without comparing.
        if (bytes.Length > longest) value = Encoding.UTF8.GetString(bytes);
        else if (text[..Encoding.UTF8.GetChars(bytes, text)] is var read && !read.SequenceEqual(value)) value = read.ToString();
    }

    public static void Unpack(this ref MessagePackReader reader, out Vector3 value)
    {
        reader.ReadArrayHeader();
        value = new Vector3(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    }

    public static void Unpack(this ref MessagePackReader reader, List<short> values)
    {
        for (int rest = reader.StartList(values); rest > 0; rest--) values.Add(reader.ReadInt16());
    }

    public static void Unpack(this ref MessagePackReader reader, List<int> values)
    {
        for (int rest = reader.StartList(values); rest > 0; rest--) values.Add(reader.ReadInt32());
    }

    public static void Unpack(this ref MessagePackReader reader, List<long> values)
    {
        for (int rest = reader.StartList(values); rest > 0; rest--) values.Add(reader.ReadInt64());
    }

    /// <summary>
    /// The records are new each time, so that a handler may keep them, unless there is a list of <paramref name="reused"/> ones.
    /// </summary>
    public static void Unpack<T>(this ref MessagePackReader reader, List<T> records, List<T> reused = null) where T : class, IMsgPackRecord, new()
    {
        int count = reader.StartList(records);
        for (int i = 0; i < count; i++)
        {
            // Without a reused list the comparison with null is false, so each record is new.
            var record = i < reused?.count ? reused.datas[i] : new T();
            // Lets the reused list grow to the longest list seen. If it holds 2 and 3 records
            // come, the first two are filled again and the third is created and added for next
            // time.
            if (i == reused?.count) reused.Add(record);
            // A reused record would otherwise still show the values of an earlier message.
            if (reader.End) record.Clear(); // nothing is read then
            record.UnpackFromMessage(ref reader);
            records.Add(record);
        }
    }

    /// <summary>The items of a list in one line, for messages to developers.</summary>
    public static string Text<T>(List<T> list) => string.Join(" ", list.datas[..list.count]);

    // The header refuses a count that the rest of the message can't hold.
    private static int StartList<T>(this ref MessagePackReader reader, List<T> list)
    {
        // Must come before the capacity is set: a false count throws here, so the memory reserved
        // stays in proportion to the message.
        int count = reader.ReadArrayHeader();
        list.Clear();
        list.Capacity = count;
        return count;
    }
}
