/*
 * Stores, restores and copies the values of saved fields through formatter types whose static
 * members are called by way of type arguments. SavedWriter.Field and SavedReader.Field call the
 * formatter of a field; arrays and lists pass each item on to the formatter of their items, and
 * records hand control back to their own members, which go through the fields in turn. The
 * formatters hold no state of a run: position, layout and depth live in the writer and reader.
 * Write and Read must handle exactly the same bytes, since nothing marks where a value ends.
 */
#nullable disable // Values come from the game, where any reference may be null.
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Copies, writes and reads values of one kind. Generated code combines the formatters of arrays, lists and their
/// items together, as in ArrayFormatter&lt;string, TextFormatter&gt;.
/// </summary>
public interface ISavedFormatter<T>
{
    /// <summary>Identifies the format in stored data, so that readers can skip unknown fields; see <see cref="SavedReader"/>.</summary>
    static abstract string Kind { get; }

    /// <summary>True when the value is stored as it lies in memory.</summary>
    static virtual bool IsRaw => false;

    static abstract T Copy(T value, Copier copier);
    static abstract void Write(SavedWriter writer, T value);
    static abstract T Read(SavedReader reader);
}

/// <summary>A class or struct with saved fields that is part of the object holding it. The generator writes the members.</summary>
public interface ISavedRecord<T>
{
    void CopySaved(T from, Copier copier);
    void WriteSaved(SavedWriter writer);
    /// <summary>
    /// Runs on a newly made object, between Enter and Leave of the reader, so a field missing from
    /// the data keeps what the constructor gave it.
    /// </summary>
    void ReadSaved(SavedReader reader);
}

/// <summary>Numbers, enums and structs of these, stored as raw bytes.</summary>
public readonly struct RawFormatter<T> : ISavedFormatter<T> where T : unmanaged
{
    /// <summary>
    /// Worked out once for each T. An enum takes the kind of its underlying number, so one based on
    /// int gives "#4 Int32".
    /// </summary>
    public static string Kind { get; } = SavedKind.OfRaw(typeof(T));
    public static bool IsRaw => true;
    public static T Copy(T value, Copier copier) => value;
    public static void Write(SavedWriter writer, T value) => writer.Bytes(MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)));
    public static T Read(SavedReader reader) => MemoryMarshal.Read<T>(reader.Bytes(Unsafe.SizeOf<T>()));
}

public readonly struct TextFormatter : ISavedFormatter<string>
{
    public static string Kind => "t";
    public static string Copy(string value, Copier copier) => value;
    /// <summary>
    /// The writer stores the byte count plus one, so null (0) and an empty text (1) stay apart.
    /// </summary>
    public static void Write(SavedWriter writer, string value) => writer.Text(value);
    public static string Read(SavedReader reader) => reader.Text();
}

/// <summary>A reference to a scene object, component or asset, typed as its class or as an interface.</summary>
public readonly struct ReferenceFormatter<T> : ISavedFormatter<T> where T : class
{
    public static string Kind => "r";
    public static T Copy(T value, Copier copier) => copier.Ref(value);
    public static void Write(SavedWriter writer, T value) => writer.Reference(value);
    /// <summary>
    /// Gives null when the number resolves to an object that isn't a T.
    /// </summary>
    public static T Read(SavedReader reader) => reader.Reference<T>();
}

public readonly struct RecordFormatter<T> : ISavedFormatter<T> where T : ISavedRecord<T>, new()
{
    private static readonly string className = SavedKind.NameOf(typeof(T));

    public static string Kind { get; } = SavedKind.OfRecord(typeof(T));

    public static T Copy(T value, Copier copier)
    {
        if (value is null) return value;
        var copy = new T();
        // A struct is filled right in this local; handed to CopyRecord by value, only a duplicate
        // would be filled and the result would stay blank.
        if (typeof(T).IsValueType) copy.CopySaved(value, copier);
        else copier.CopyRecord(value, copy);
        return copy;
    }

    public static void Write(SavedWriter writer, T value)
    {
        if (!typeof(T).IsValueType)
        {
            // Only classes have this mark, 0 for null and 1 otherwise. SavedReader.Skip expects it
            // after "?" but not after "{", so it must agree with Kind.
            writer.Count(value is null ? 0 : 1);
            if (value is null) return;
        }
        // Disposing the scope brings back the layout and field index of the outer object, so that
        // its next field is checked against the right layout.
        using (writer.Object(value)) value.WriteSaved(writer);
    }

    public static T Read(SavedReader reader)
    {
        if (!typeof(T).IsValueType && reader.Count() == 0) return default;
        var value = new T();
        var outer = reader.Enter(className);
        value.ReadSaved(reader);
        // Moves past stored fields that ReadSaved didn't ask for; otherwise the outer object would
        // go on reading in the middle of this record.
        reader.Leave(outer);
        return value;
    }
}

/// <summary>A record that copies share, because nobody changes it.</summary>
public readonly struct SharedFormatter<T> : ISavedFormatter<T> where T : class, ISavedRecord<T>, new()
{
    /// <summary>
    /// The same kind as for an unshared record, so stored data stays readable when a class starts
    /// or stops being shared.
    /// </summary>
    public static string Kind => RecordFormatter<T>.Kind;
    public static T Copy(T value, Copier copier) => value;
    public static void Write(SavedWriter writer, T value) => RecordFormatter<T>.Write(writer, value);
    public static T Read(SavedReader reader) => RecordFormatter<T>.Read(reader);
}

public readonly struct ArrayFormatter<T, TItem> : ISavedFormatter<T[]> where TItem : ISavedFormatter<T>
{
    public static string Kind { get; } = SavedKind.OfArray(TItem.Kind);

    public static T[] Copy(T[] value, Copier copier)
    {
        // An empty array has no items to change, so both objects can hold the same one.
        if (value is null || value.Length == 0) return value;
        if (TItem.IsRaw) return value.AsSpan().ToArray();
        var copy = new T[value.Length];
        for (int i = 0; i < copy.Length; i++) copy[i] = TItem.Copy(value[i], copier);
        return copy;
    }

    public static void Write(SavedWriter writer, T[] value)
    {
        // Length plus one: null gives 0, an empty array 1, three items 4. Read takes the one off
        // again, so -1 means null.
        writer.Count(value is null ? 0 : value.Length + 1);
        if (value is not null) Items.Write<T, TItem>(writer, value);
    }

    public static T[] Read(SavedReader reader)
    {
        int count = reader.Count() - 1;
        if (count <= 0) return count < 0 ? null : [];
        // Checked throws before memory is taken for a count that the remaining data can't hold.
        var value = new T[reader.Checked<T>(count, TItem.IsRaw)];
        Items.Read<T, TItem>(reader, value);
        return value;
    }
}

public readonly struct ListFormatter<T, TItem> : ISavedFormatter<List<T>> where TItem : ISavedFormatter<T>
{
    /// <summary>
    /// Equal to the kind of an array, and the bytes are too, so a field can change between array
    /// and list and still be read.
    /// </summary>
    public static string Kind => ArrayFormatter<T, TItem>.Kind;

    public static List<T> Copy(List<T> value, Copier copier)
    {
        if (value is null) return null;
        var copy = new List<T>(value.Count);
        foreach (var item in value) copy.Add(TItem.Copy(item, copier));
        return copy;
    }

    public static void Write(SavedWriter writer, List<T> value)
    {
        writer.Count(value is null ? 0 : value.Count + 1);
        // The span lies over the list's own storage, so the list must not grow or shrink during
        // the write.
        if (value is not null) Items.Write<T, TItem>(writer, CollectionsMarshal.AsSpan(value));
    }

    public static List<T> Read(SavedReader reader)
    {
        int count = reader.Count() - 1;
        if (count < 0) return null;
        var value = new List<T>(reader.Checked<T>(count, TItem.IsRaw));
        // Capacity alone leaves Count at 0 and the span below empty; the items must exist before
        // they can be filled in place.
        CollectionsMarshal.SetCount(value, count);
        Items.Read<T, TItem>(reader, CollectionsMarshal.AsSpan(value));
        return value;
    }
}

/// <summary>For fields of a generic type parameter. The formatter is chosen once per actual type.</summary>
public readonly struct AnyFormatter<T> : ISavedFormatter<T>
{
    /// <summary>
    /// Static interface members can only be called through a type parameter, so a formatter found
    /// at run time is wrapped in an object with virtual methods.
    /// </summary>
    private abstract class Link
    {
        public abstract string Kind { get; }
        public abstract T Copy(T value, Copier copier);
        public abstract void Write(SavedWriter writer, T value);
        public abstract T Read(SavedReader reader);
    }

    private sealed class Link<TFormatter> : Link where TFormatter : ISavedFormatter<T>
    {
        public override string Kind => TFormatter.Kind;
        public override T Copy(T value, Copier copier) => TFormatter.Copy(value, copier);
        public override void Write(SavedWriter writer, T value) => TFormatter.Write(writer, value);
        public override T Read(SavedReader reader) => TFormatter.Read(reader);
    }

    /// <summary>
    /// Link&lt;&gt; is nested in a generic type, so its arguments are T first, then the formatter.
    /// A type that FormOf rejects fails here, on first use.
    /// </summary>
    private static readonly Link link = (Link)Activator.CreateInstance(typeof(Link<>).MakeGenericType(typeof(T), SavedKind.FormOf(typeof(T))));

    /// <summary>
    /// IsRaw isn't passed on and stays false, so arrays of these go item by item, yet give the same
    /// bytes as one block.
    /// </summary>
    public static string Kind => link.Kind;
    public static T Copy(T value, Copier copier) => link.Copy(value, copier);
    public static void Write(SavedWriter writer, T value) => link.Write(writer, value);
    public static T Read(SavedReader reader) => link.Read(reader);
}

/// <summary>Reads and writes the items of arrays and lists; raw items as one block.</summary>
internal static class Items
{
    public static void Write<T, TItem>(SavedWriter writer, ReadOnlySpan<T> items) where TItem : ISavedFormatter<T>
    {
        if (TItem.IsRaw) writer.Bytes(Bytes(items));
        else foreach (var item in items) TItem.Write(writer, item);
    }

    public static void Read<T, TItem>(SavedReader reader, Span<T> items) where TItem : ISavedFormatter<T>
    {
        // Callers have passed the count through Checked, so this product fits in the data and
        // can't overflow. Three items of 12 bytes take 36.
        if (TItem.IsRaw) reader.Bytes(items.Length * Unsafe.SizeOf<T>()).CopyTo(Bytes<T>(items));
        else for (int i = 0; i < items.Length; i++) items[i] = TItem.Read(reader);
    }

    /// <summary>
    /// Only for raw items, as references must not be handled as bytes; T has no constraint to
    /// ensure it. The result is writable even though the parameter is read-only: Read fills its
    /// items through it, Write must only look.
    /// </summary>
    private static Span<byte> Bytes<T>(ReadOnlySpan<T> items) => MemoryMarshal.CreateSpan(
        ref Unsafe.As<T, byte>(ref MemoryMarshal.GetReference(items)), items.Length * Unsafe.SizeOf<T>());
}
