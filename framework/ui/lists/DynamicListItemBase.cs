namespace Quoll;

/// <summary>A cell of a <see cref="DynamicList"/>. Override <see cref="UpdateItem"/> to show an item, calling the base first.</summary>
public class DynamicListItemBase : QuollComponent
{
    public UITransform rectTransform => (UITransform)Transform;

    /// <summary>The item it shows, and its place in the grid.</summary>
    public int nowIndex { get; private set; }
    public int xIndex { get; private set; }
    public int yIndex { get; private set; }

    public virtual void SetActive(bool active)
    {
        if (Owner.ActiveSelf != active) Owner.ActiveSelf = active;
    }

    /// <summary>Becomes the cell of another item.</summary>
    public virtual void UpdateItem(int index, int xIndex, int yIndex) => BaseUpdate(index, xIndex, yIndex);

    public void BaseUpdate(int index, int xIndex, int yIndex)
    {
        SetIndex(index, xIndex, yIndex);
        UpdatePosition(xIndex, yIndex);
    }

    public void SetIndex(int index, int xIndex, int yIndex)
    {
        if (index != nowIndex) ButtonEx.LetGo(Transform); // the press was meant for the item that this cell showed before
        nowIndex = index;
        this.xIndex = xIndex;
        this.yIndex = yIndex;
    }

    /// <summary>Cells start in the content's upper left corner, with their pivots in their middles.</summary>
    public void UpdatePosition(int xIndex, int yIndex)
    {
        Vector2 size = rectTransform.Rect.Size, half = rectTransform.SizeDelta / 2;
        rectTransform.LocalPosition = new Vector3(size.X * xIndex + half.X, -size.Y * yIndex - half.Y, 0);
    }
}
