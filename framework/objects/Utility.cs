namespace Quoll;

/// <summary>Bits, the end of objects, and the order in which whole trees of renderers are drawn.</summary>
public static class Utility
{
    /// <summary>The lowest bit becomes the highest, and so on.</summary>
    public static uint ReverseBits(uint v)
    {
        uint reversed = 0;
        for (int i = 0; i < 32; i++, v >>= 1) reversed = reversed << 1 | v & 1;
        return reversed;
    }

    public static int ReverseBits(int v) => (int)ReverseBits((uint)v);

    /// <summary>True when the bit was different before.</summary>
    public static bool SetBit(ref int bits, int bitIndex, bool on) => Set(ref bits, 1 << bitIndex, on);

    public static bool SetBit(ref long bits, int bitIndex, bool on) => Set(ref bits, 1L << bitIndex, on);

    /// <summary>Destroys the object at the end of the frame.</summary>
    public static void Destroy(EngineObject obj) => EngineObject.Destroy(obj);

    public static void SetSortingOrder(Transform root, int sortingOrder)
    {
        var renderers = Temporary.rendererList;
        root.Owner.GetAllInChildren(renderers, inactiveToo: true);
        foreach (var renderer in renderers) renderer.SortingOrder = sortingOrder;
        renderers.Clear();
    }

    private static bool Set<T>(ref T bits, T bit, bool on) where T : IBinaryInteger<T>
    {
        if ((bits & bit) != T.Zero == on) return false;
        bits ^= bit;
        return true;
    }
}
