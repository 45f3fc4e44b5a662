namespace Quoll;

// Moving to an item, and coming to rest at one
public partial class DynamicList
{
    private FocusInfo focusInfo;
    private bool isFocusing;

    /// <summary>The target of the last animation, where the list rests.</summary>
    private Vector3 lastSnapPoint;

    /// <summary>Touch pads scroll by parts of a notch. For a list that snaps, these add up here to whole notches.</summary>
    private Vector2 scrolled;

    /// <summary>
    /// Brings an item to the start of the view, at once or in <see cref="focusTime"/>. During an initialisation this waits
    /// for its end. A running animation only goes on a frame and keeps its target.
    /// </summary>
    public void FocusIndex(int index, bool isImmediate)
    {
        if (isInitializeUpdate)
        {
            initializeFocusIndex = index;
            return;
        }
        if (listInfo.realItemCount == 0) return;
        if (!isLoop) index = int.Clamp(index, 0, listInfo.realItemCount - 1);
        var target = -GetContentItemPosition(index, !isLoop);
        if (isImmediate)
        {
            EndFocus();
            Content.LocalPosition = lastSnapPoint = target;
        }
        else if (isFocusing) AdvanceFocus();
        else StartFocus(isLoop ? GetNearest(target) : target, focusTime);
    }

    public override void EndFocus()
    {
        if (!isFocusing) return;
        isFocusing = false;
        MovementType = focusInfo.oldMovementType;
    }

    /// <summary>Each notch moves a list that snaps by one cell. After less than half a cell it would snap back.</summary>
    public override void OnScroll(PointerData data)
    {
        if (!isSnap || isInitializeUpdate || listInfo.realItemCount == 0)
        {
            base.OnScroll(data);
            return;
        }
        scrolled += ScrollWay(data);
        var notches = new Vector2(float.Truncate(scrolled.X), float.Truncate(scrolled.Y));
        if (notches == Vector2.Zero) return;
        scrolled -= notches;

        var place = isFocusing ? focusInfo.targetPos : Content.LocalPosition;
        var target = new Vector2(place.X, place.Y) - notches * listInfo.cellSize;
        var room = listInfo.scrollableSize;
        if (!isLoop) target = new Vector2(float.Clamp(target.X, -room.X, 0), float.Clamp(target.Y, 0, room.Y));
        EndFocus();
        lastSnapPoint = new Vector3(target, 0);
        StartFocus(lastSnapPoint, snapTime);
        ShowScrollbars();
    }

    public override void SuspendFocus() => focusInfo.isSuspend = true;

    /// <summary>A loop shows each item again and again. Takes the shortest way to one.</summary>
    private Vector3 GetNearest(Vector3 target)
    {
        var round = new Vector2(listInfo.realColumn, listInfo.realRow) * listInfo.cellSize;
        var way = Content.LocalPosition - target;
        if (Horizontal) target.X += round.X * float.Round(way.X / round.X);
        else target.Y += round.Y * float.Round(way.Y / round.Y);
        return target;
    }

    private void StartFocus(Vector3 target, float seconds)
    {
        isFocusing = true;
        focusInfo = new FocusInfo
        {
            startPos = Content.LocalPosition,
            targetPos = target,
            endTime = seconds,
            oldMovementType = MovementType,
        };
        StopMovement();
    }

    private void AdvanceFocus()
    {
        float part = focusInfo.TimeCount();
        Content.LocalPosition = focusInfo.IsEnd ? focusInfo.targetPos : Vector3.Lerp(focusInfo.startPos, focusInfo.targetPos, part);
        if (focusInfo.IsEnd) EndFocus();
    }

    /// <summary>One frame. False when nothing may move, because a finger holds an animation.</summary>
    private bool UpdateFocus()
    {
        if (!isFocusing)
        {
            CheckSnap();
            return true;
        }
        if (focusInfo.isSuspend && isDragging) return false;
        focusInfo.isSuspend = false;
        AdvanceFocus();
        return true;
    }

    private void CheckSnap()
    {
        var place = Content.LocalPosition;
        if (!isSnap || isDragging || place == lastSnapPoint) return;
        float speed = Velocity.LengthSquared(), slow = scrollStopThreshold * sqrScreenRate;
        if (snapType != SnapType.Cell && speed > slow) return;

        Vector2 half = listInfo.cellSize / 2, room = listInfo.scrollableSize;
        bool isPushed = snapType == SnapType.Forward || snapType == SnapType.Cell && speed >= slow;
        if (isPushed && room.X != 0 && Leads(Velocity.X, Velocity.Y)) place.X += half.X * float.Sign(Velocity.X);
        if (isPushed && room.Y != 0 && Leads(Velocity.Y, Velocity.X)) place.Y += half.Y * float.Sign(Velocity.Y);

        var probe = new Vector3(room.X == 0 ? 0 : half.X - place.X, room.Y == 0 ? 0 : -half.Y - place.Y, 0);
        int index = GetContentItemIndex(probe);
        var target = -GetContentItemPosition(isLoop ? index : int.Max(index, 0), !isLoop);
        // The ends are no multiple of a cell.
        if (!isLoop && room.X > 0 && place.X <= 0.01f - room.X) target.X = -room.X;
        if (!isLoop && room.Y > 0 && place.Y >= room.Y - 0.01f) target.Y = room.Y;

        lastSnapPoint = target;
        StartFocus(target, snapTime);
        MovementType = MovementType.Unrestricted;
    }

    private bool Leads(float speed, float other) => float.Abs(speed) > float.Abs(other) * float.Min(scrollDirectionRatio, 1);
}
