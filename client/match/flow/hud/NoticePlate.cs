namespace Game;

/// <summary>The translucent plate of a notice. Marks of the compass below it would shine through its words.</summary>
public partial class NoticePlate : UIComponent
{
    public bool Covers(UITransform mark) =>
        ActiveAndEnabled && CanvasGroup.AlphaAt(Transform) > 0 && UITransform.Rect.Overlaps(UIUtility.GetTransformRect(mark, Transform));
}
