namespace Engine;

/// <summary>Shows its children only inside its rectangle. Pointers outside hit nothing of it either.</summary>
public partial class RectMask : UIComponent, IRaycastFilter
{
    internal readonly List<Graphic> Targets = [];
    internal RectMask? Outer;

    private Canvas? host; // the clip rectangle is in its space
    private Rect clip;
    private bool isValid, isChanged;

    public virtual bool IsHit(Vector2 screenPoint, Camera? camera) => !Running || UITransform.ContainsScreenPoint(screenPoint, camera);

    /// <summary>
    /// Runs with every update of the canvas: intersects this rectangle with those of the outer masks, in the
    /// canvas's space, and passes the result to the graphics when it changed.
    /// </summary>
    public virtual void PerformClipping()
    {
        var canvas = host = GetInParents<Canvas>()?.Host;
        if (canvas == null) return;
        var now = UITransform.RectIn(canvas.Transform);
        bool valid = true;
        if (Outer is { } outer && outer != null)
        {
            var around = outer.ClipIn(canvas);
            var min = Vector2.Max(now.Min, around.Min);
            var max = Vector2.Min(now.Max, around.Max);
            valid = outer.isValid && max.X > min.X && max.Y > min.Y;
            now = new Rect(min, Vector2.Max(max - min, Vector2.Zero));
        }
        isChanged |= now != clip || valid != isValid;
        (clip, isValid) = (now, valid);
        var toCanvas = canvas.Transform.WorldToLocal;
        for (int i = 0; i < Targets.Count; i++)
        {
            var graphic = Targets[i];
            if (graphic.Canvas is { } inner && inner.Host != canvas)
            {
                // A canvas inside this one has a space of its own, which may move.
                graphic.SetClipRect(ClipIn(inner.Host), true);
                graphic.Cull(ClipIn(inner.Host), valid, inner.Host.Transform.WorldToLocal);
                continue;
            }
            // One that was switched off meanwhile has missed changes.
            bool isOutdated = isChanged || graphic.Slot.Clip != clip;
            if (isOutdated) graphic.SetClipRect(clip, true);
            if (isOutdated || graphic.HasMoved) graphic.Cull(clip, valid, toCanvas);
        }
        isChanged = false;
    }

    private Rect ClipIn(Canvas space) =>
        host is null || host == space ? clip : UITransform.Bounds2D(clip, host.Transform.LocalToWorld * space.Transform.WorldToLocal);

    /// <summary>Tells the rectangle to the graphics again with the next update, even if it stays the same.</summary>
    public void SetClippingDirty() => isChanged = true;

    protected internal override void OnEnabled()
    {
        isChanged = true;
        Canvas.TreeChanged(Transform);
    }

    protected internal override void OnDisabled() => Canvas.TreeChanged(Transform);
    protected internal override void OnCanvasChanged() => isChanged = true;
    protected internal override void OnParentChanged() => isChanged = true;
}
