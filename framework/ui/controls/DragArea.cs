namespace Quoll;

/// <summary>
/// Something to be dragged: itself, another object or a copy of that. Tells the page above of the start, and of an end
/// over no <see cref="DropArea"/>. One thing is dragged at a time.
/// </summary>
public partial class DragArea : Component, IBeginDrag, IDrag, IEndDrag
{
    /// <summary>The area that is being dragged.</summary>
    public static DragArea current;

    /// <summary>Parent of dragged objects, for areas that name none.</summary>
    public static UITransform defaultDragObjParent;

    [Saved] public string dragStartEventName;
    [Saved] public string dropOutsideEventName;
    [Saved] public int eventID;

    /// <summary>The dragged object. Unset, it is the area's own, or none if objects can be dropped here too.</summary>
    [Saved] public SceneObject dragObj;

    [Saved] public UITransform dragObjParent;
    [Saved] public bool isDragObjCopy;

    /// <summary>Lets pointers through the dragged object, so that they find the drop area under it.</summary>
    [Saved] public bool isAddCanvasGroup = true;

    /// <summary>The object's middle follows the pointer, this far away from it.</summary>
    [Saved] public bool isDragObjFixed;
    [Saved] public Vector2 dragFixedSize;

    /// <summary>The object that follows the pointer at the moment: the dragged object or its copy.</summary>
    public SceneObject draggingObj;

    private PointerData pointer;
    private UITransform parentRectTransform;
    private Vector2 dragStartPos, dragPressPos;
    private Vector3 originalDragObjPos, originalDragObjScale;
    private Transform originalDragObjParent;
    private int originalDragObjIndex;
    private CanvasGroup draggingCanvasGroup;
    private bool oldCanvasGroupBlocksRaycasts;
    private PageEvent.IReceiver eventReceiver;
    private DropArea _dropArea;

    public DropArea dropArea
    {
        get
        {
            if (_dropArea == null) _dropArea = Get<DropArea>();
            return _dropArea;
        }
    }

    // When all pointers are cancelled, no end of the drag is reported.
    private bool isPointerDragging => pointer is { IsDragging: true } && pointer.Dragged == Owner;

    public static void ResetDraggingCurrent()
    {
        if (current != null) current.ResetDraggingObject();
    }

    /// <summary>
    /// Moves the dragged object of one area to another for good. 1 when that was done, 0 when the other one holds something
    /// already; below 0 when there are no two areas.
    /// </summary>
    public static int TransferDragObj(DragArea src_drag_area, DragArea dst_drag_area)
    {
        if (src_drag_area == null) return -3;
        if (dst_drag_area == null) return -2;
        if (src_drag_area == dst_drag_area) return -1;
        if (dst_drag_area.dragObj != null) return 0;
        var moved = src_drag_area.draggingObj;
        src_drag_area.ResetCanvasGroup();
        src_drag_area.draggingObj = src_drag_area.dragObj = null;
        dst_drag_area.dragObj = moved;
        if (moved == null) return 1;
        moved.Transform.SetParent(dst_drag_area.Transform, keepWorld: false);
        moved.Transform.LocalPosition = Vector3.Zero;
        return 1;
    }

    public void OnBeginDrag(PointerData data)
    {
        if (current != null)
        {
            if (current.isPointerDragging) return;
            current.ResetDraggingObject();
        }
        if (!CreateDraggingObject()) return;
        current = this;
        pointer = data;
        if (isDragObjFixed && draggingObj.Transform is UITransform rect)
            dragPressPos = dragStartPos + rect.Rect.Center + dragFixedSize;
        else parentRectTransform.ScreenToLocal(data.PressPosition, data.PressCamera, out dragPressPos);
        SendEvent(dragStartEventName, data);
    }

    public void OnDrag(PointerData data)
    {
        if (current != this || draggingObj == null) return;
        if (parentRectTransform.ScreenToLocal(data.Position, data.PressCamera, out var point))
            draggingObj.Transform.LocalPosition = new Vector3(point - dragPressPos + dragStartPos, 0);
    }

    public void OnEndDrag(PointerData data)
    {
        if (current != this) return;
        ResetDraggingObject();
        if (!string.IsNullOrEmpty(dropOutsideEventName) && !IsOverDropArea(data)) SendEvent(dropOutsideEventName, data);
    }

    /// <summary>Ends the drag: the object goes back to its place, a copy is destroyed.</summary>
    public void ResetDraggingObject()
    {
        if (current == this) current = null;
        if (draggingObj != null)
        {
            ResetCanvasGroup();
            if (draggingObj == dragObj) ResetDragObjectState();
            else Destroy(draggingObj);
        }
        draggingObj = null;
        draggingCanvasGroup = null;
        originalDragObjParent = null;
        pointer = null;
    }

    protected override void OnRemove() => ResetDraggingObject();

    private void SendEvent(string name, PointerData data) => PageEvent.Send(Owner, name, eventID, ref eventReceiver, data);

    private static bool IsOverDropArea(PointerData data)
    {
        var hits = Temporary.raycastList;
        EventSystem.Current.RaycastAll(data, hits);
        bool isOver = hits.Exists(static hit => hit.Object.GetInParents<DropArea>() != null);
        hits.Clear();
        return isOver;
    }

    private bool CreateDraggingObject()
    {
        if (dragObj == null)
        {
            if (dropArea != null) return false;
            dragObj = Owner;
        }
        var source = dragObj.Transform;
        (originalDragObjPos, originalDragObjScale) = (source.LocalPosition, source.LocalScale);
        (originalDragObjParent, originalDragObjIndex) = (source.Parent, source.SiblingIndex);
        parentRectTransform = FindDragParent();
        if (parentRectTransform == null) return false;

        draggingObj = isDragObjCopy ? Copy(dragObj, source.Parent) : dragObj;
        if (isAddCanvasGroup)
        {
            draggingCanvasGroup = draggingObj.GetOrAdd<CanvasGroup>();
            oldCanvasGroupBlocksRaycasts = draggingCanvasGroup.BlocksRaycasts;
            draggingCanvasGroup.BlocksRaycasts = false;
        }
        var place = parentRectTransform.ToLocal(source.Position);
        dragStartPos = new Vector2(place.X, place.Y);
        var moved = draggingObj.Transform;
        moved.SetParent(parentRectTransform, keepWorld: false);
        moved.SetAsLast();
        moved.LocalScale = Vector3.One;
        moved.LocalPosition = new Vector3(dragStartPos, 0);
        return true;
    }

    private UITransform FindDragParent() =>
        dragObjParent != null ? dragObjParent
        : defaultDragObjParent != null ? defaultDragObjParent
        : (dragObj == Owner ? Transform.Parent : Transform) as UITransform;

    private void ResetDragObjectState()
    {
        var moved = draggingObj.Transform;
        moved.SetParent(originalDragObjParent, keepWorld: false);
        moved.SiblingIndex = originalDragObjIndex;
        moved.LocalPosition = originalDragObjPos;
        moved.LocalScale = originalDragObjScale;
    }

    private void ResetCanvasGroup()
    {
        if (draggingCanvasGroup != null) draggingCanvasGroup.BlocksRaycasts = oldCanvasGroupBlocksRaycasts;
        draggingCanvasGroup = null;
    }
}
