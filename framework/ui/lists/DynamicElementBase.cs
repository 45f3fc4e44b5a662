namespace Quoll;

/// <summary>An element of <see cref="DynamicElements"/>, as a model and as an instance of it.</summary>
public class DynamicElementBase : QuollComponent
{
    public UITransform rectTransform => (UITransform)Transform;

    /// <summary>Its rectangle on the list's content, counted from the upper left corner with y downwards.</summary>
    public Rect elementRect
    {
        get
        {
            var rect = UIUtility.GetRect(rectTransform);
            return new Rect(rect.X, -rect.Y, rect.Width, rect.Height);
        }
        set
        {
            var pivot = rectTransform.Pivot;
            rectTransform.SizeDelta = value.Size;
            rectTransform.LocalPosition = new Vector3(value.X + value.Width * pivot.X, -value.Y - value.Height * (1 - pivot.Y), 0);
        }
    }

    /// <summary>Places the instance for an element that came into view. In a loop the offset leads to the right round.</summary>
    public virtual void Setup(DynamicElements list, int elementIndex, Vector2 offset)
    {
        rectTransform.LocalScale = Vector3.One;
        var rect = list.elements.datas[elementIndex].rect;
        elementRect = new Rect(rect.Min + offset, rect.Size);
    }

    /// <summary>Shows the element.</summary>
    public virtual void Refresh(DynamicElements list, int elementIndex, ref DynamicElements.Element element) { }

    /// <summary>The element has left the view.</summary>
    public virtual void Release(DynamicElements list, int elementIndex) { }

    /// <summary>
    /// Writes a text that stretches its element, so that it keeps the distance from the edges that it has on the model.
    /// Without a text it is the one that the element carries.
    /// </summary>
    public void UpdateStretchText(TextEx instanceText, TextEx modelText, DynamicElements list, in DynamicElements.Element element, string text = null)
    {
        var model = list.elementModels[element.modelIndex];
        instanceText.UITransform.SizeDelta = modelText.UITransform.SizeDelta + rectTransform.SizeDelta - model.rectTransform.SizeDelta;
        instanceText.Content = text ?? element.obj as string;
    }
}
