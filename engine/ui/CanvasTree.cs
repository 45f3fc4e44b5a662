namespace Engine;

/// <summary>
/// The graphics of one canvas in draw order, with the effects of groups and masks. Writes their vertices when
/// something has changed.
/// </summary>
internal sealed class CanvasTree
{
    public readonly List<Graphic> Graphics = [];
    public bool IsChanged = true;

    private readonly record struct Above(float Alpha, bool TakesPointers, RectMask? Mask);

    private readonly List<RectMask> masks = [];
    private RectMask? outerMask; // of the canvas around this one
    private readonly CanvasBatcher fill = new();

    // For which the texts have been laid out
    private int glyphVersion;
    private float scaleFactor;

    /// <summary>The canvas got a new drawing, so everything must be written again.</summary>
    public void FillAgain() => fill.IsStale = true;

    public void Walk(Canvas canvas)
    {
        IsChanged = false;
        if (outerMask is not null)
            foreach (var graphic in Graphics) outerMask.Targets.Remove(graphic);
        Graphics.Clear();
        foreach (var mask in masks) mask.Targets.Clear();
        masks.Clear();
        var above = canvas.IsRoot ? new Above(1, true, null) : FoundAbove(canvas.Transform.Parent!, canvas.RootCanvas.Transform);
        outerMask = above.Mask;
        Walk(canvas.Transform, canvas, above);
        fill.IsStale = true;
    }

    public void Update(Canvas canvas, CanvasDrawing drawing)
    {
        // Outer masks come first: inner ones are cut by them.
        for (int i = 0; i < masks.Count; i++)
            if (masks[i] is { Running: true } mask) LifeCycle.Guard(mask, static m => ((RectMask)m).PerformClipping());
        if (glyphVersion != GlyphAtlas.Version || scaleFactor != canvas.ScaleFactor)
        {
            (glyphVersion, scaleFactor) = (GlyphAtlas.Version, canvas.ScaleFactor);
            foreach (var graphic in Graphics)
                if (graphic is Text text) text.SetAllDirty();
        }
        var toCanvas = canvas.Transform.WorldToLocal;
        for (int i = 0; i < Graphics.Count; i++)
            if (Graphics[i].Rebuild(toCanvas)) fill.IsStale = true;
        if (fill.IsStale) fill.Run(canvas, Graphics, drawing);
    }

    // The combined effect of groups and masks from a canvas down to an object.
    private static Above FoundAbove(Transform at, Transform outermost)
    {
        var above = ReferenceEquals(at, outermost) || at.Parent is null ? new Above(1, true, null) : FoundAbove(at.Parent, outermost);
        foreach (var component in at.Owner.Components)
        {
            if (component is CanvasGroup { Running: true } group) above = Within(group, above);
            if (component is RectMask { Running: true } mask) above = above with { Mask = mask };
        }
        return above;
    }

    private static Above Within(CanvasGroup group, Above above)
    {
        if (group.IgnoresParents) above = above with { Alpha = 1, TakesPointers = true };
        return above with { Alpha = above.Alpha * group.Alpha, TakesPointers = above.TakesPointers && group.BlocksRaycasts };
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
                    canvas.Change(); // the groups above it may say something else now
                    return;
                case CanvasGroup { Running: true } group:
                    above = Within(group, above);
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
                graphic.SetMask(above.Mask);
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
