namespace Quoll;

/// <summary>Searches in the sorted keys of tables and keyed lists.</summary>
public static class ContainerFinder
{
    /// <summary>Position of a key among the <paramref name="length"/> ascending keys from an offset on, or -1.</summary>
    public static int GetIndex<T>(T key, T[] keyArray, int offset, int length) where T : struct, IComparisonOperators<T, T, bool>
    {
        if (length < 1) return -1;
        int low = offset, high = offset + length - 1;
        if (key < keyArray[low] || key > keyArray[high]) return -1;
        if (key == keyArray[high]) return high;
        while (high - low > 4)
        {
            int middle = low + (high - low) / 2;
            if (keyArray[middle] == key) return middle;
            if (keyArray[middle] > key) high = middle;
            else low = middle;
        }
        for (; low < high; low++)
            if (keyArray[low] == key) return low;
        return -1;
    }

    /// <summary>Position of a text among keys that are sorted by their hashes, or -1.</summary>
    public static int GetIndex(string key, string[] array, int[] hashs, int offset, int length)
    {
        int hash = GetHash(key);
        for (int i = FirstOf(hash, hashs, offset, length); i < offset + length && hashs[i] == hash; i++)
            if (array[i] == key) return i;
        return -1;
    }

    /// <summary>The item with a key among items in the order of their keys, or null.</summary>
    public static T GetItem<T>(T[] array, int key) where T : IntKeyContainerBase.ItemBase
    {
        int low = 0, high = array.Length - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, found = array[middle].key;
            if (found == key) return array[middle];
            if (found < key) low = middle + 1;
            else high = middle - 1;
        }
        return null;
    }

    /// <summary>The item with a text as its key among items in the order of their hashes, or null.</summary>
    public static T GetItem<T>(T[] array, int[] hashs, string key) where T : NotValueKeyContainerBase.ItemBase
    {
        int hash = GetHash(key);
        for (int i = FirstOf(hash, hashs, 0, array.Length); i < array.Length && hashs[i] == hash; i++)
            if (array[i].key == key) return array[i];
        return null;
    }

    /// <summary>Slot of a row in a column whose leading and trailing repeats are stored once.</summary>
    public static int GetTruncateIndex(int index, int length, int head, int tail) =>
        index <= head ? 0 : int.Min(index - head, length - 1 - tail - head);

    /// <summary>The hash that text keys are sorted by. Tables store it, so it can never change.</summary>
    public static int GetHash(string text)
    {
        int even = 5381, odd = 5381;
        for (int i = 0; i < text.Length && text[i] != 0; i += 2)
        {
            even = even * 33 ^ text[i];
            if (i + 1 == text.Length || text[i + 1] == 0) break;
            odd = odd * 33 ^ text[i + 1];
        }
        return even + odd * 1566083941;
    }

    // The index of the first of several equal hashes. If there is none, the index where it would be inserted.
    private static int FirstOf(int hash, int[] hashs, int offset, int length)
    {
        int found = Array.BinarySearch(hashs, offset, length, hash);
        if (found < 0) return ~found;
        while (found > offset && hashs[found - 1] == hash) found--;
        return found;
    }
}
