using System.Buffers;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Arrays that grow without garbage: one that has become too small serves somebody else.</summary>
internal static class SpareArrays
{
    /// <summary>Swaps the array for a larger one if it is too small. What was in it is lost.</summary>
    public static void Fit<T>(ref T[] array, int length)
    {
        if (array.Length >= length) return;
        Return(ref array);
        array = ArrayPool<T>.Shared.Rent(length);
    }

    /// <summary>Leaves an empty array in place of the one that others may have now.</summary>
    public static void Return<T>(ref T[] array)
    {
        if (array.Length > 0) ArrayPool<T>.Shared.Return(array, clearArray: RuntimeHelpers.IsReferenceOrContainsReferences<T>());
        array = [];
    }
}
