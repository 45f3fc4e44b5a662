namespace Engine;

/// <summary>
/// What lies below one canvas in draw order, with what groups and masks do to it. Turns it into vertices when
/// something has changed.
/// </summary>
internal sealed class CanvasTree
{
    public readonly List<Graphic> Graphics = [];
    public bool IsChanged = true;

    private readonly record struct Above(float Alpha, bool TakesPointers, RectMask? Mask);

    private readonly List<RectMask> masks = [];
    private readonly CanvasBatcher fill = new();
    private int glyphVersion;

    /// <summary>The canvas draws into something new.</summary>
    public void FillAgain() => fill.IsStale = true;

    public void Walk(Canvas canvas)
    {
        IsChanged = false;
        Graphics.Clear();
        foreach (var mask in masks) mask.Targets.Clear();
        masks.Clear();
        Walk(canvas.Transform, canvas, new Above(1, true, null));
        fill.IsStale = true;
    }

    public void Update(Canvas canvas, CanvasDrawing drawing)
    {
        // Outer masks come first: inner ones are cut by them.
        for (int i = 0; i < masks.Count; i++)
            if (masks[i] is { Running: true } mask) LifeCycle.Guard(mask, static m => ((RectMask)m).PerformClipping());
        if (glyphVersion != GlyphAtlas.Version)
        {
            glyphVersion = GlyphAtlas.Version;
            foreach (var graphic in Graphics)
                if (graphic is Text text) text.SetAllDirty();
        }
        var toCanvas = canvas.Transform.WorldToLocal;
        for (int i = 0; i < Graphics.Count; i++)
            if (Graphics[i].Rebuild(toCanvas)) fill.IsStale = true;
        if (fill.IsStale) fill.Run(canvas, Graphics, drawing);
    }

    private void Walk(Transform at, Canvas host, Above above)
    {
        var owner = at.Owner;
        if (!owner.Active) return;
        var components = owner.Components;
        RectMask? mask = null;
        for (int i = 1; i < components.Count; i++)
        {
            switch (components[i])
            {
                case Canvas canvas when canvas != host && (!canvas.Running || canvas.OverrideSorting):
                    return;
                case CanvasGroup { Running: true } group:
                    if (group.IgnoresParents) above = above with { Alpha = 1, TakesPointers = true };
                    above = above with { Alpha = above.Alpha * group.Alpha, TakesPointers = above.TakesPointers && group.BlocksRaycasts };
                    break;
                case RectMask { Running: true } found:
                    mask = found;
                    break;
            }
        }
        for (int i = 1; i < components.Count; i++)
            if (components[i] is Graphic { Running: true, Doomed: false } graphic)
            {
                Graphics.Add(graphic);
                graphic.Slot.GroupAlpha = above.Alpha;
                graphic.Slot.TakesPointers = above.TakesPointers;
                graphic.SetMask(graphic.Maskable ? above.Mask : null);
            }
        if (mask is not null)
        {
            mask.Outer = above.Mask;
            masks.Add(mask);
            above = above with { Mask = mask };
        }
        for (int i = 0; i < at.ChildCount; i++) Walk(at.Child(i), host, above);
    }
}
