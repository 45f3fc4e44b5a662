namespace Quoll;

/// <summary>
/// What both lists share: they know when a finger or a scrollbar holds them, and pass on the page events of the buttons in
/// their cells.
/// </summary>
public abstract class DynamicScroll : ScrollRectEx, IPointerDown, IPointerUp, PageEvent.IReceiver
{
    protected bool isDragging;

    private PointerData holding;
    private PageEvent.IReceiver pageEventReceiver;

    /// <summary>Ends a running focus animation.</summary>
    public abstract void EndFocus();

    /// <summary>Holds a running focus animation until the drag ends.</summary>
    public virtual void SuspendFocus() { }

    public void StartDrag(bool isDetachFocus)
    {
        isDragging = true;
        if (isDetachFocus) EndFocus();
        else SuspendFocus();
    }

    public void EndDrag() => isDragging = false;

    public void OnPointerDownScrollBar() => StartDrag(true);
    public void OnPointerUpScrollBar() => EndDrag();

    public virtual void OnReceive(PageEvent ev)
    {
        EndDrag();
        PageEvent.Resend(Owner, ev, ref pageEventReceiver);
    }

    public override void OnPotentialDrag(PointerData data)
    {
        base.OnPotentialDrag(data);
        holding = data;
        StartDrag(false);
    }

    public override void OnBeginDrag(PointerData data)
    {
        base.OnBeginDrag(data);
        StartDrag(true);
    }

    public override void OnEndDrag(PointerData data)
    {
        base.OnEndDrag(data);
        EndDrag();
    }

    public virtual void OnPointerDown(PointerData data) => StartDrag(true);
    public virtual void OnPointerUp(PointerData data) => EndDrag();

    protected void CheckHolding()
    {
        // The end of a press on a button in a cell is reported only to the button.
        if (holding is { IsDown: false })
        {
            holding = null;
            EndDrag();
        }
        // Also while a bar itself is dragged.
        if (isDragging) ShowScrollbars();
    }

    protected void ListenToBars()
    {
        Listen(VerticalBar);
        Listen(HorizontalBar);
    }

    private void Listen(Scrollbar bar)
    {
        if (bar is not ScrollbarEx known || bar == null) return;
        known.OnPointerDownCallback.Clear();
        known.OnPointerDownCallback.Add(OnPointerDownScrollBar);
        known.OnPointerUpCallback.Clear();
        known.OnPointerUpCallback.Add(OnPointerUpScrollBar);
    }
}
