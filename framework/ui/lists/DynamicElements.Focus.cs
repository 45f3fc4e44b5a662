/*
 * Scrolls the list to an element, a rectangle or a corner position, and reports to the snap
 * listener where it rests. The SetFocus overloads narrow down to a corner position for focusPos;
 * Rest then advances that interpolator and moves Content until it is done, when EndFocus restores
 * the movement type outside a loop. Snap checks wait while it runs.
 */
namespace Quoll;

// Moving to an element, and what happens when the list rests
public partial class DynamicElements
{
    private static readonly Vector2 nowhere = new(float.MinValue);

    /// <summary>The way of the view's corner.</summary>
    private Vector2Interpolator focusPos;

    private Vector2 lastCheckSnapPos = nowhere;

    /// <summary>Brings an element into view, moved from its middle by a part of its size.</summary>
    public void SetFocus(int elementIndex, float time, Vector2 offsetRatio) =>
        SetFocus(elements is not null && elementIndex >= 0 && elementIndex < elements.count ? elements.datas[elementIndex].rect : default, time, offsetRatio);

    public void SetFocus(Rect rect, float time, Vector2 offsetRatio) => SetFocus(rect.Center, rect.Size, time, offsetRatio);

    public void SetFocus(Vector2 center, Vector2 size, float time, Vector2 offsetRatio)
    {
        Vector2 view = viewportSize, wanted = center - size * offsetRatio, position = default;
        for (int axis = 0; axis < 2; axis++)
        {
            if (!(axis == 0 ? Horizontal : Vertical)) continue;
            float at = wanted[axis], start = center[axis] - size[axis] / 2, end = start + size[axis];
            bool startsAfter = at > start, endsBefore = at + view[axis] < end;
            // An element cut off at one edge only is aligned to that edge; one that overhangs both
            // keeps the wanted place. With a view of 300 and an element from 450 to 550, a wanted
            // 500 becomes 450, and a wanted 100 becomes 550 - 300 = 250.
            if (startsAfter && !endsBefore) at = start;
            else if (endsBefore && !startsAfter) at = end - view[axis];
            // The lower bound is applied last, so content shorter than the view ends at 0, not
            // below it.
            if (!enabledLoop) at = float.Max(float.Min(at, contentSize[axis] - view[axis]), 0);
            position[axis] = at;
        }
        SetFocus(position, time);
    }

    /// <summary>Moves the view's upper left corner to a place.</summary>
    public void SetFocus(Vector2 viewPosition, float time)
    {
        StopMovement();
        MovementType = MovementType.Unrestricted;
        focusPos.Initialize(elementViewPosition, viewPosition, time);
    }

    public override void EndFocus()
    {
        focusPos = default;
        if (!enabledLoop) MovementType = initMovementType;
    }

    /// <summary>Called in every frame in which the list is neither held nor moving fast.</summary>
    private void Rest()
    {
        // Must precede StopMovement, because CheckSnap uses the leftover Velocity to decide
        // whether to pull the view inside the content.
        if (!focusPos.isInterpolating && EngineObject.Exists(elementSnapCheckListener)) CheckSnap();
        if (Velocity != Vector2.Zero) StopMovement();
        if (!focusPos.Update(Time.UnscaledDelta)) return;
        Content.LocalPosition = new Vector3(-focusPos.value.X, focusPos.value.Y, 0);
        if (!focusPos.isInterpolating) EndFocus();
        needUpdateView = true;
    }

    private void CheckSnap()
    {
        var view = elementViewRect;
        if (Velocity != Vector2.Zero && !enabledLoop)
        {
            int axis = Horizontal ? 0 : 1;
            var inside = view.Min;
            inside[axis] = float.Max(float.Min(inside[axis], contentSize[axis] - view.Size[axis]), 0);
            view = new Rect(inside, view.Size);
            Content.LocalPosition = new Vector3(-inside.X, inside.Y, 0);
        }
        var place = new Vector2(float.Round(view.X), float.Round(view.Y));
        if (place == lastCheckSnapPos) return;
        // Stored before the call, so that a listener that calls ApplyElements keeps its reset to
        // nowhere.
        lastCheckSnapPos = place;
        elementSnapCheckListener.SnapCheckDynamicElements(this);
    }
}
