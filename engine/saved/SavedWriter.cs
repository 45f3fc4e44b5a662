using System.Text;

namespace Engine;

/// <summary>
/// Takes the saved fields of objects, in the order of their classes. The names and kinds of the fields are kept
/// once for each class, so that old files can still be read after a class has changed.
/// </summary>
public sealed class SavedWriter
{
    private readonly Func<object, int> referenceNumber;
    private readonly Dictionary<Type, int> numbers = [];
    private SavedLayout layout = new("");
    private byte[] data = new byte[256];
    private int next, depth;

    internal SavedWriter(Func<object, int> referenceNumber) => this.referenceNumber = referenceNumber;

    internal List<SavedLayout> Layouts { get; } = [];
    internal int Position { get; private set; }
    internal ReadOnlySpan<byte> Written => data.AsSpan(0, Position);

    /// <summary>One field. Every object of a class must write the same ones.</summary>
    public void Field<T, TFormatter>(string name, T value) where TFormatter : ISavedFormatter<T>
    {
        var field = new SavedField(name, TFormatter.Kind);
        if (next == layout.Fields.Count) layout.Fields.Add(field);
        else if (layout.Fields[next] != field)
            throw new InvalidOperationException($"{layout.Name} writes {name} where another object wrote {layout.Fields[next].Name}.");
        next++;
        TFormatter.Write(this, value);
    }

    /// <summary>Everything written until the result is disposed are the fields of this object.</summary>
    internal Scope Object(object value)
    {
        if (depth == SavedReader.MaxDepth)
            throw new InvalidOperationException($"{value.GetType().Name} nests more than {SavedReader.MaxDepth} deep, or holds itself.");
        UnsavedFields.Check(value);
        depth++;
        var outer = new Scope(this, layout, next);
        (layout, next) = (Layouts[LayoutOf(value.GetType())], 0);
        return outer;
    }

    internal int LayoutOf(Type type)
    {
        if (numbers.TryGetValue(type, out int number)) return number;
        Layouts.Add(new SavedLayout(SavedKind.NameOf(type)));
        return numbers[type] = Layouts.Count - 1;
    }

    internal void Count(int count)
    {
        uint rest = (uint)count;
        for (; rest > 127; rest >>= 7) Room(1)[0] = (byte)(rest | 128);
        Room(1)[0] = (byte)rest;
    }

    internal void Text(string? text)
    {
        Count(text is null ? 0 : Encoding.UTF8.GetByteCount(text) + 1);
        if (text is not null) Encoding.UTF8.GetBytes(text, Room(Encoding.UTF8.GetByteCount(text)));
    }

    internal void Reference(object? target) => Count(EngineObject.Exists(target) ? referenceNumber(target) : 0);

    internal void Bytes(ReadOnlySpan<byte> bytes) => bytes.CopyTo(Room(bytes.Length));

    private Span<byte> Room(int length)
    {
        int needed = checked(Position + length);
        if (needed > data.Length) Array.Resize(ref data, (int)Math.Min(Array.MaxLength, Math.Max(needed, data.Length * 2L)));
        var room = data.AsSpan(Position, length);
        Position = needed;
        return room;
    }

    internal readonly struct Scope(SavedWriter writer, SavedLayout layout, int next) : IDisposable
    {
        public void Dispose()
        {
            writer.layout = layout;
            writer.next = next;
            writer.depth--;
        }
    }
}
