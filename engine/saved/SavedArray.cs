using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A saved array of numbers, or of structs of them, that stays in the file from which it was read. Copying the meshes of a stage, or
/// its music, would hold up a frame.
/// </summary>
public readonly struct SavedArray<T>(T[] items) : ISavedFormatter<SavedArray<T>> where T : unmanaged
{
    private readonly ReadOnlyMemory<byte> file;

    private SavedArray(ReadOnlyMemory<byte> file) : this([]) => this.file = file;

    /// <summary>Those that aren't in a file, and can be written.</summary>
    public T[] Own => items ?? [];

    public ReadOnlySpan<T> Items => file.IsEmpty ? items : MemoryMarshal.Cast<byte, T>(file.Span);

    public static string Kind => ArrayFormatter<T, RawFormatter<T>>.Kind;
    public static SavedArray<T> Copy(SavedArray<T> value, Copier copier) => value.file.IsEmpty ? new([.. value.Own]) : value;
    public static void Write(SavedWriter writer, SavedArray<T> value) => ArrayFormatter<T, RawFormatter<T>>.Write(writer, value.Items.ToArray());

    public static SavedArray<T> Read(SavedReader reader)
    {
        int count = reader.Checked<T>(Math.Max(reader.Count() - 1, 0), raw: true);
        return new(reader.Part(count * Unsafe.SizeOf<T>()));
    }
}
