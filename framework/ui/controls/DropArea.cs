namespace Quoll;

/// <summary>A place where things can be dropped. Tells the page above of drops, and of objects dragged over it.</summary>
public partial class DropArea : Component, IDrop, IPointerEnter, IPointerExit
{
    /// <summary>The area whose event is being delivered.</summary>
    public static DropArea current;

    [Saved] public string dropEventName, pointerEnterEventName, pointerExitEventName;
    [Saved] public int eventID;

    /// <summary>Dropped objects then belong to the <see cref="DragArea"/> beside this component.</summary>
    [Saved] public bool autoTransferDragObj;

    private PageEvent.IReceiver eventReceiver;
    private DragArea _dragArea;

    public DragArea dragArea
    {
        get
        {
            if (_dragArea == null) _dragArea = Get<DragArea>();
            return _dragArea;
        }
    }

    public void OnDrop(PointerData data)
    {
        // Drops without a dragged object, or onto the same area, are ignored.
        if (autoTransferDragObj && DragArea.TransferDragObj(DragArea.current, dragArea) is -1 or -3) return;
        SendEvent(dropEventName, data);
    }

    public void OnPointerEnter(PointerData data) => SendEvent(pointerEnterEventName, data);
    public void OnPointerExit(PointerData data) => SendEvent(pointerExitEventName, data);

    private void SendEvent(string name, PointerData data)
    {
        if (DragArea.current == null || data.Dragged == null || data.Dragged != DragArea.current.Owner) return;
        var outer = current;
        current = this;
        try
        {
            PageEvent.Send(Owner, name, eventID, ref eventReceiver, data);
        }
        finally
        {
            current = outer;
        }
    }
}
