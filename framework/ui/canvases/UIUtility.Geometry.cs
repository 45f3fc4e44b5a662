namespace Quoll;

// Rectangles, and where they lie in other spaces
public static partial class UIUtility
{
    /// <summary>
    /// Left, bottom, right and top of a whole sprite in a rectangle: without the empty edge that packing cut off, and in its
    /// own shape if wanted.
    /// </summary>
    public static Vector4 GetDrawingDimensions(bool shouldPreserveAspect, Sprite sprite, Vector2 pivot, Rect rect)
    {
        if (sprite == null) return new Vector4(rect.XMin, rect.YMin, rect.XMax, rect.YMax);
        var padding = sprite.Padding;
        var size = sprite.Rect.Size + new Vector2(padding.X + padding.Z, padding.Y + padding.W);
        if (size.X <= 0 || size.Y <= 0) return new Vector4(rect.XMin, rect.YMin, rect.XMax, rect.YMax);
        if (shouldPreserveAspect && rect is { Width: > 0, Height: > 0 })
        {
            float aspect = size.X / size.Y;
            var fitted = aspect > rect.Width / rect.Height
                ? new Vector2(rect.Width, rect.Width / aspect)
                : new Vector2(rect.Height * aspect, rect.Height);
            rect = new Rect(rect.Min + pivot * (rect.Size - fitted), fitted);
        }
        float width = float.Round(size.X), height = float.Round(size.Y);
        return new Vector4(
            rect.X + rect.Width * (padding.X / width), rect.Y + rect.Height * (padding.Y / height),
            rect.X + rect.Width * ((width - padding.Z) / width), rect.Y + rect.Height * ((height - padding.W) / height));
    }

    /// <summary>Adds the rectangle of a whole sprite to a mesh.</summary>
    public static void AddSimpleSprite(UIMeshBuilder mesh, bool preserveAspect, Sprite sprite, Vector2 pivot, Rect rect, Color32 color)
    {
        var d = GetDrawingDimensions(preserveAspect, sprite, pivot, rect);
        mesh.AddQuad(Rect.FromCorners(d.X, d.Y, d.Z, d.W), color, sprite == null ? Vector4.Zero : sprite.OuterUV);
    }

    /// <summary>What the active rectangles from a transform down take up in the space of another. Empty when there are none.</summary>
    public static Bounds CalculateRelativeRectTransformBounds(Transform root, Transform child)
    {
        var rects = Temporary.rectTransformList;
        child.Owner.GetAllInChildren(rects);
        var toRoot = root.WorldToLocal;
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var rect in rects)
        {
            rect.GetWorldCorners(Temporary.corners);
            foreach (var corner in Temporary.corners)
            {
                var point = Vector3.Transform(corner, toRoot);
                min = Vector3.Min(min, point);
                max = Vector3.Max(max, point);
            }
        }
        bool isEmpty = rects.Count == 0;
        rects.Clear();
        return isEmpty ? default : Bounds.FromCorners(min, max);
    }

    /// <summary>A rectangle in the space of another transform, from its lower left to its upper right corner.</summary>
    public static Rect GetTransformRect(UITransform srcTransform, Transform spaceTransform)
    {
        if (srcTransform == null || spaceTransform == null) return default;
        var rect = srcTransform.Rect;
        var toSpace = srcTransform.LocalToWorld * spaceTransform.WorldToLocal;
        Vector2 min = Vector2.Transform(rect.Min, toSpace), max = Vector2.Transform(rect.Max, toSpace);
        return new Rect(min, max - min);
    }

    /// <summary>The outermost canvas at or above an object, or null.</summary>
    public static Canvas GetParentCanvas(Component child)
    {
        var canvases = Temporary.canvasList;
        child.Owner.GetAllInParents(canvases);
        var found = canvases.Count > 0 ? canvases[^1] : null;
        canvases.Clear();
        return found;
    }

    /// <summary>An active rectangle without a size is read again once everything has been laid out.</summary>
    public static Rect GetRect(UITransform t)
    {
        if (t == null) return default;
        if (HasSize(t.Rect)) return t.Rect;
        if (!t.Owner.Active) return default;
        Canvas.UpdateAll();
        return HasSize(t.Rect) ? t.Rect : default;
    }

    private static bool HasSize(Rect rect) => rect.Width > 0 || rect.Height > 0;
}
