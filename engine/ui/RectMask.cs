namespace Engine;

/// <summary>Shows what lies below it only inside its rectangle. Pointers outside hit nothing of it either.</summary>
public partial class RectMask : UIComponent, IRaycastFilter
{
    internal readonly List<Graphic> Targets = [];
    internal RectMask? Outer;

    private Rect clip;
    private bool isValid, isChanged;

    public virtual bool IsHit(Vector2 screenPoint, Camera? camera) => !Running || UITransform.ContainsScreenPoint(screenPoint, camera);

    /// <summary>
    /// Runs with every update of the canvas: finds the rectangle that this mask and those around it leave, in the
    /// canvas's space, and tells it to the graphics when it changed.
    /// </summary>
    public virtual void PerformClipping()
    {
        var canvas = GetInParents<Canvas>()?.Host;
        if (canvas == null) return;
        var now = UITransform.RectIn(canvas.Transform);
        bool valid = true;
        if (Outer is { } outer && outer != null)
        {
            var min = Vector2.Max(now.Min, outer.clip.Min);
            var max = Vector2.Min(now.Max, outer.clip.Max);
            valid = outer.isValid && max.X > min.X && max.Y > min.Y;
            now = new Rect(min, Vector2.Max(max - min, Vector2.Zero));
        }
        isChanged |= now != clip || valid != isValid;
        (clip, isValid) = (now, valid);
        var toCanvas = canvas.Transform.WorldToLocal;
        for (int i = 0; i < Targets.Count; i++)
        {
            var graphic = Targets[i];
            if (isChanged || graphic.Slot.Clip is null) graphic.SetClipRect(clip, true);
            if (isChanged || graphic.HasMoved) graphic.Cull(clip, valid, toCanvas);
        }
        isChanged = false;
    }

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
