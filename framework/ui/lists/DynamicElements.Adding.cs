namespace Quoll;

// Filling the list
public partial class DynamicElements
{
    /// <summary>Fills the list with so many elements of one model, each below the last.</summary>
    public void Fill(int count, int modelIndex = 0, float gap = 5)
    {
        ClearElements(16);
        Vector2 totalSize = default;
        for (int i = 0; i < count; i++) AddElement(modelIndex, ref totalSize, new Vector2(1, totalSize.Y + gap));
        ApplyElements(totalSize, instanceCapacity: 32, cacheCapacity: 32);
    }

    /// <summary>Removes all elements. The caller sums up the size of the new ones.</summary>
    public void ClearElements(int capacity)
    {
        if (elements is null)
        {
            elements = new List<Element>(capacity);
            return;
        }
        ReleaseAll();
        elements.Clear();
        elements.Capacity = capacity;
        sdLen = 0;
    }

    /// <summary>Adds an element and returns its index. Without a width it has the size of its model.</summary>
    public int AddElement(int modelIndex, ref Vector2 totalSize, Vector2 position, int id = 0, object obj = null, Vector2 size = default)
    {
        if (size.X == 0) size = GetModelElementSize(modelIndex);
        elements.Add(new Element { rect = new Rect(position, size), modelIndex = modelIndex, id = id, obj = obj });
        totalSize = Vector2.Max(totalSize, position + size);
        return elements.count - 1;
    }

    /// <summary>Adds an element of its model's size and moves the position past it: along x (0), y (1), or the way the list scrolls.</summary>
    public int AddElementPositionMove(int modelIndex, ref Vector2 totalSize, ref Vector2 position, int id = 0, object obj = null, int axis = -1) =>
        AddMoving(modelIndex, ref totalSize, ref position, id, obj, axis, Vector2.Zero);

    /// <summary>
    /// Adds an element that is as much larger than its model as a text needs more room than the one on the model. It
    /// grows in height (1) or in width, and carries the text unless given something else.
    /// </summary>
    public int AddElementStretchTextPositionMove(int modelIndex, ref Vector2 totalSize, ref Vector2 position, TextEx modelText,
        string instanceString, int id = 0, object obj = null, int moveAxis = -1, int stretchAxis = 1)
    {
        var growth = stretchAxis == 1
            ? new Vector2(0, modelText.GetPreferredHeightDifference(instanceString))
            : new Vector2(modelText.GetPreferredWidthDifference(instanceString), 0);
        return AddMoving(modelIndex, ref totalSize, ref position, id, obj ?? instanceString, moveAxis, growth);
    }

    /// <summary>
    /// Lays the elements out. A size of 0 is measured; the other arguments help where many elements lie close together,
    /// or many are in view.
    /// </summary>
    public void ApplyElements(Vector2 totalSize = default, int bucketCapacity = 0, float bucketSize = 0, int instanceCapacity = 16, int cacheCapacity = 16)
    {
        if (elements is null) return;
        instanceDict0 ??= new UIntKeyDictionary<DynamicElementBase>(instanceCapacity);
        instanceDict1 ??= new UIntKeyDictionary<DynamicElementBase>(instanceCapacity);
        cacheDict ??= new IntKeyDictionary<List<DynamicElementBase>>(cacheCapacity);
        instanceDict0.list.Capacity = instanceDict1.list.Capacity = instanceCapacity;
        cacheDict.list.Capacity = cacheCapacity;

        var view = viewportSize;
        if (view.X <= 0 || view.Y <= 0) view = UIUtility.GetRect(UITransform).Size;
        if (view.X <= 0 || view.Y <= 0) return;
        if (totalSize.X == 0 || totalSize.Y == 0)
            for (int i = 0; i < elements.count; i++) totalSize = Vector2.Max(totalSize, elements.datas[i].rect.Max);
        contentSize = totalSize;
        SizeContent(view);
        MakeBuckets(view, bucketCapacity, bucketSize);

        lastCheckSnapPos = nowhere;
        focusPos = default;
        if (!enabledLoop) MovementType = initMovementType;
        needUpdateView = true;
    }

    private int AddMoving(int modelIndex, ref Vector2 totalSize, ref Vector2 position, int id, object obj, int axis, Vector2 growth)
    {
        var size = GetModelElementSize(modelIndex) + growth;
        int index = AddElement(modelIndex, ref totalSize, position, id, obj, size);
        if (axis == -1) axis = Horizontal ? 0 : 1;
        position[axis] += size[axis];
        return index;
    }

    /// <summary>A content in a loop holds enough rounds to fill the view.</summary>
    private void SizeContent(Vector2 view)
    {
        enabledLoop = isLoop && Horizontal != Vertical && contentSize is { X: > 0, Y: > 0 };
        var size = contentSize;
        if (enabledLoop)
        {
            MovementType = MovementType.Unrestricted;
            int axis = Horizontal ? 0 : 1;
            size[axis] *= float.Max(float.Ceiling(view[axis] / size[axis]), 1);
        }
        Content.SizeDelta = size;
    }
}
