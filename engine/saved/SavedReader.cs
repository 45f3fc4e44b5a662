using System.Runtime.CompilerServices;
using System.Text;

namespace Engine;

/// <summary>
/// Reads the saved fields of objects. Fields that were stored by another version of a class are found by name;
/// those it no longer has are skipped, those that are new keep the value that the constructor gave them.
/// </summary>
public sealed class SavedReader
{
    internal const int MaxDepth = 64;

    private readonly byte[] data;
    private readonly Dictionary<string, SavedLayout> layouts;
    private readonly Func<int, EngineObject?> resolve;
    private State state;

    internal SavedReader(byte[] data, Dictionary<string, SavedLayout> layouts, Func<int, EngineObject?> resolve)
    {
        this.data = data;
        this.layouts = layouts;
        this.resolve = resolve;
    }

    internal int Position { get; set; }

    /// <summary>Goes to the fields of an object that is part of no other.</summary>
    internal void StartAt(int position) => (Position, state) = (position, default);

    /// <summary>The stored value, or <paramref name="value"/> when there is none.</summary>
    public T Field<T, TFormatter>(string name, T value) where TFormatter : ISavedFormatter<T>
    {
        var fields = state.Layout.Fields;
        if (state.Next >= fields.Count || fields[state.Next].Name != name || fields[state.Next].Kind != TFormatter.Kind)
        {
            int index = fields.IndexOf(new SavedField(name, TFormatter.Kind));
            if (index < 0) return value;
            GoTo(index);
        }
        state.Next++;
        return TFormatter.Read(this);
    }

    /// <summary>The fields read until <see cref="Leave"/> belong to an object of this class.</summary>
    internal State Enter(string className)
    {
        var outer = state;
        if (!layouts.TryGetValue(className, out var layout)) throw Bad($"has no class {className}");
        if (outer.Depth == MaxDepth) throw Bad("nests too deep");
        state = new State(layout, Position, 0, outer.Depth + 1);
        return outer;
    }

    internal void Leave(State outer)
    {
        GoTo(state.Layout.Fields.Count);
        state = outer;
    }

    internal int Count()
    {
        uint count = 0;
        for (int shift = 0; shift < 35; shift += 7)
        {
            byte part = Bytes(1)[0];
            count |= (uint)(part & 127) << shift;
            if (part < 128) return count <= int.MaxValue ? (int)count : throw Bad("has a count out of range");
        }
        throw Bad("has a count without end");
    }

    /// <summary>A number of items to make room for; one that the rest of the data can't hold ends the reading.</summary>
    internal int Checked<T>(int count, bool raw = false) =>
        (long)count * (raw ? Unsafe.SizeOf<T>() : 1) <= data.Length - Position ? count : throw Bad("is cut");

    internal string? Text()
    {
        int length = Count() - 1;
        return length < 0 ? null : Encoding.UTF8.GetString(Bytes(length));
    }

    internal T? Reference<T>() where T : class => resolve(Count()) as T;

    internal ReadOnlySpan<byte> Bytes(int length) => Part(length).Span;

    /// <summary>The next bytes, where they lie.</summary>
    internal ReadOnlyMemory<byte> Part(int length)
    {
        if (length > data.Length - Position) throw Bad("is cut");
        Position += length;
        return data.AsMemory(Position - length, length);
    }

    internal static InvalidDataException Bad(string what) => new("The data " + what + ".");

    private void GoTo(int field)
    {
        if (field < state.Next) (Position, state.Next) = (state.Start, 0);
        for (; state.Next < field; state.Next++) Skip(state.Layout.Fields[state.Next].Kind, state.Depth);
    }

    private void Skip(ReadOnlySpan<char> kind, int depth)
    {
        switch (kind[0])
        {
            case SavedKind.Text: Bytes(Math.Max(0, Count() - 1)); break;
            case SavedKind.Reference: Count(); break;
            case SavedKind.Raw: Bytes(SavedKind.SizeOfRaw(kind)); break;
            case SavedKind.Array:
                int count = Count() - 1;
                if (kind[1] == SavedKind.Raw) Bytes(checked(Math.Max(0, count) * SavedKind.SizeOfRaw(kind[1..])));
                else for (int i = 0; i < count; i++) Skip(kind[1..], depth);
                break;
            case SavedKind.ClassRecord when Count() == 0: break;
            default:
                if (depth == MaxDepth || !layouts.TryGetValue(kind[1..].ToString(), out var layout)) throw Bad("nests too deep");
                foreach (var field in layout.Fields) Skip(field.Kind, depth + 1);
                break;
        }
    }

    internal record struct State(SavedLayout Layout, int Start, int Next, int Depth);
}
