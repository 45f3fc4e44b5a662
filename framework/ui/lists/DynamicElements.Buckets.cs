namespace Quoll;

// Finding the elements in a part of the list: it is divided into buckets of equal length, and each knows what reaches into it
public partial class DynamicElements
{
    /// <summary>The buckets run along x.</summary>
    private bool isAxisXBase;

    /// <summary>For each bucket as many slots as it has room for; a slot holds the index of an element and 1, or 0.</summary>
    private uint[] sdData = [];
    private int sdLen, sdCapa, sdCount;
    private float sdSizeInv;

    private void MakeBuckets(Vector2 view, int capacity, float size)
    {
        isAxisXBase = !Vertical || Horizontal && contentSize.X > contentSize.Y;
        int axis = isAxisXBase ? 0 : 1;
        if (size <= 0)
        {
            size = float.MaxValue;
            for (int i = 0; i < elementModels.Length; i++) size = float.Min(size, GetModelElementSize(i)[axis]);
            if (size is <= 0 or float.MaxValue) size = view[axis] / 4;
        }
        sdSizeInv = 1 / size;
        sdCount = (int)float.Ceiling(contentSize[axis] * sdSizeInv) + 1;
        sdCapa = int.Max(sdCapa, capacity > 0 ? capacity : 8);
        while (!FillBuckets()) sdCapa *= 2;
    }

    /// <summary>False when a bucket has no room for all that lies in it.</summary>
    private bool FillBuckets()
    {
        sdLen = sdCapa * sdCount;
        if (sdData.Length < sdLen) sdData = new uint[sdLen];
        else Array.Clear(sdData, 0, sdLen);
        for (int i = 0; i < elements.count; i++)
            if (!FillSD(elements.datas[i].rect, i)) return false;
        return true;
    }

    private bool FillSD(Rect rect, int index)
    {
        var (first, last) = GetSDRange(rect);
        for (int bucket = first; bucket <= last; bucket++)
        {
            int free = Array.IndexOf(sdData, 0u, bucket * sdCapa, sdCapa);
            if (free < 0) return false;
            sdData[free] = (uint)index + 1;
        }
        return true;
    }

    /// <summary>The buckets that a rectangle reaches into. Parts outside the content count for the buckets at its ends.</summary>
    private (int First, int Last) GetSDRange(Rect rect)
    {
        var (min, max) = isAxisXBase ? (rect.XMin, rect.XMax) : (rect.YMin, rect.YMax);
        return (Clamp(min), Clamp(max));

        int Clamp(float at) => (int)float.Clamp(at * sdSizeInv, 0, sdCount - 1);
    }
}
