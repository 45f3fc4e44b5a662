namespace Engine;

/// <summary>
/// Turns what the player does into events for the objects of the UI. Lives beside an <see cref="EventSystem"/>.
/// </summary>
public class InputModule : Component
{
    private const int Mouse = 0;

    // How many seconds and pixels lie between the two clicks of a double click at most. Two clicks on purpose take longer.
    private const float DoubleClickTime = 0.3f, DoubleClickReach = 10;

    private readonly List<PointerData> pointers = [];
    private readonly List<PointerHit> hits = [];

    // The last click
    private SceneObject? clicked;
    private Vector2 clickPlace;
    private float clickTime = float.NegativeInfinity;

    private EventSystem? System => Owner.Get<EventSystem>();

    /// <summary>One frame of input, in the order in which it came.</summary>
    protected internal virtual void Process()
    {
        if (System is not { } system) return;
        Handlers.Send<IUpdateSelected, int>(system.Selected, 0, static (handler, _) => handler.OnUpdateSelected());

        for (int i = 0; i < pointers.Count; i++) pointers[i].Delta = default;
        var events = Input.Events;
        for (int i = 0; i < events.Count; i++)
        {
            var e = events[i];
            switch (e.Kind)
            {
                case WindowEventKind.KeyDown:
                    SendKey(e.Key, system.Selected);
                    break;
                case WindowEventKind.PointerMove when e.Pointer == Mouse || Find(e.Pointer) is not null:
                    MoveTo(Pointer(e.Pointer), e.Position);
                    break;
                case WindowEventKind.PointerDown:
                    var pressed = Pointer(e.Pointer);
                    // Movement before the press still belongs to the previous state.
                    if (pressed.IsMoving) Move(pressed);
                    MoveTo(pressed, e.Position);
                    Press(pressed, system);
                    break;
                case WindowEventKind.PointerUp when Find(e.Pointer) is { IsDown: true } released:
                    MoveTo(released, e.Position);
                    Move(released);
                    Release(released);
                    if (released.Id != Mouse) Forget(released);
                    break;
                case WindowEventKind.PointerCancel when Find(e.Pointer) is { IsDown: true } cancelled:
                    Cancel(cancelled);
                    break;
                case WindowEventKind.Scroll:
                    var scrolled = Pointer(e.Pointer);
                    MoveTo(scrolled, e.Position);
                    Scroll(scrolled, e.Scroll);
                    break;
            }
        }
        // Objects can move under a resting pointer.
        for (int i = pointers.Count - 1; i >= 0 && i < pointers.Count; i--) Move(pointers[i]);
        Window.Cursor = Find(Mouse) is { } mouse ? CursorOf(mouse) : MouseCursor.Arrow;
    }

    /// <summary>
    /// Drops what every pointer has pressed, drags or rests on, and the selection. Nobody gets a pointer up, a click
    /// or an end of drag; pointers that are still down do nothing until they are pressed again.
    /// </summary>
    public virtual void Deactivate()
    {
        for (int i = pointers.Count - 1; i >= 0 && i < pointers.Count; i--)
        {
            var pointer = pointers[i];
            pointer.IsDown = pointer.IsDragging = pointer.IsEligibleForClick = false;
            pointer.Pressed = pointer.LastPressed = pointer.Dragged = null;
            pointer.CurrentHit = pointer.PressHit = default;
            Hover(pointer, null);
        }
        pointers.RemoveAll(static pointer => pointer.Id != Mouse);
        System?.Select(null);
    }

    protected internal override void OnDisabled() => Deactivate();

    /// <inheritdoc cref="EventSystem.ForgetClick"/>
    internal void ForgetClick(Transform parent)
    {
        if (clicked != null && clicked.Transform.IsUnder(parent)) clicked = null;
    }

    /// <inheritdoc cref="EventSystem.IgnoreClick"/>
    internal void IgnoreClick() => clickTime = float.NegativeInfinity;

    private static void MoveTo(PointerData pointer, Vector2 position)
    {
        pointer.Delta += position - pointer.Position;
        pointer.Position = position;
    }

    private void Press(PointerData pointer, EventSystem system)
    {
        Raycast(pointer);
        var target = pointer.CurrentHit.Object;
        pointer.IsDown = pointer.UsesDragThreshold = true;
        pointer.IsDragging = false;
        pointer.Delta = default;
        pointer.PressPosition = pointer.Position;
        pointer.PressHit = pointer.CurrentHit;

        if (system.Selected is { } selected && Handlers.Nearest<ISelect>(target) != selected) system.Select(null);
        Hover(pointer, target);

        var taker = Handlers.Nearest<IPointerDown>(target) ?? Handlers.Nearest<IPointerClick>(target);
        float now = Time.UnscaledNow;
        bool again = taker != null && taker == pointer.LastPressed && now - pointer.ClickTime < DoubleClickTime;
        pointer.ClickCount = again ? pointer.ClickCount + 1 : 1;
        pointer.ClickTime = now;
        pointer.Pressed = pointer.LastPressed = taker;
        pointer.IsEligibleForClick = !IsUncovered(taker, pointer);
        pointer.Dragged = Handlers.Nearest<IDrag>(target);
        Handlers.Send<IPointerDown, PointerData>(taker, pointer, static (handler, data) => handler.OnPointerDown(data));
        Handlers.Send<IPotentialDrag, PointerData>(pointer.Dragged, pointer, static (handler, data) => handler.OnPotentialDrag(data));
    }

    private void Release(PointerData pointer)
    {
        var target = pointer.CurrentHit.Object;
        Handlers.Send<IPointerUp, PointerData>(pointer.Pressed, pointer, static (handler, data) => handler.OnPointerUp(data));
        if (pointer.IsEligibleForClick && pointer.Pressed != null && Handlers.Nearest<IPointerClick>(target) == pointer.Pressed)
        {
            RememberClick(pointer);
            Handlers.Send<IPointerClick, PointerData>(pointer.Pressed, pointer, static (handler, data) => handler.OnPointerClick(data));
        }
        else if (pointer.IsDragging && pointer.Dragged != null)
            Handlers.SendUp<IDrop, PointerData>(target, pointer, static (handler, data) => handler.OnDrop(data));
        pointer.IsDown = pointer.IsEligibleForClick = false;
        pointer.Pressed = null;
        EndDrag(pointer);
    }

    /// <summary>
    /// The second click of a double click, by mouse or by key, must not press what the first one has uncovered, such as a button below a window.
    /// </summary>
    private bool IsUncovered(SceneObject? target, PointerData pointer) =>
        target != clicked && Time.UnscaledNow - clickTime < DoubleClickTime && Vector2.Distance(pointer.Position, clickPlace) < DoubleClickReach;

    private void RememberClick(PointerData pointer)
    {
        // Signs in the world cover nothing. Players click them quickly one after the other.
        if (pointer.Pressed!.GetInParents<Canvas>() is { RootCanvas.Mode: CanvasMode.World }) return;
        (clicked, clickPlace, clickTime) = (pointer.Pressed, pointer.Position, Time.UnscaledNow);
    }

    /// <summary>Cancelled from outside: presses and drags end without a click.</summary>
    private void Cancel(PointerData pointer)
    {
        pointer.IsDown = pointer.IsEligibleForClick = false;
        Handlers.Send<IPointerUp, PointerData>(pointer.Pressed, pointer, static (handler, data) => handler.OnPointerUp(data));
        pointer.Pressed = null;
        EndDrag(pointer);
        if (pointer.Id != Mouse) Forget(pointer);
    }

    private static void EndDrag(PointerData pointer)
    {
        // Sent to deactivated objects too, because others count on every drag having an end.
        if (pointer.IsDragging)
            Handlers.Send<IEndDrag, PointerData>(pointer.Dragged, pointer, static (handler, data) => handler.OnEndDrag(data), sleepingToo: true);
        pointer.IsDragging = false;
        pointer.Dragged = null;
    }

    /// <summary>Handles the pointer's movement.</summary>
    private void Move(PointerData pointer)
    {
        Raycast(pointer);
        Hover(pointer, pointer.CurrentHit.Object);
        if (pointer.IsDown && pointer.IsMoving && pointer.Dragged != null) Drag(pointer);
        pointer.Delta = default;
    }

    private void Drag(PointerData pointer)
    {
        if (!pointer.IsDragging)
        {
            float threshold = pointer.UsesDragThreshold ? System?.DragThreshold ?? 0 : 0;
            if (Vector2.DistanceSquared(pointer.PressPosition, pointer.Position) < threshold * threshold) return;
            pointer.IsDragging = true;
            Handlers.Send<IBeginDrag, PointerData>(pointer.Dragged, pointer, static (handler, data) => handler.OnBeginDrag(data));
        }
        if (pointer.Pressed != pointer.Dragged)
        {
            Handlers.Send<IPointerUp, PointerData>(pointer.Pressed, pointer, static (handler, data) => handler.OnPointerUp(data));
            pointer.IsEligibleForClick = false;
            pointer.Pressed = null;
        }
        if (pointer.IsDragging)
            Handlers.Send<IDrag, PointerData>(pointer.Dragged, pointer, static (handler, data) => handler.OnDrag(data));
    }

    /// <summary>The cursor of the control that a click would press. While the mouse is held down, only the control that it has pressed counts.</summary>
    private static MouseCursor CursorOf(PointerData mouse)
    {
        var target = mouse.IsDragging ? mouse.Dragged : Handlers.Nearest<IPointerDown>(mouse.CurrentHit.Object);
        bool isFree = !Input.KeyHeld(Key.RightMouse) && (!mouse.IsDown || target == mouse.Pressed);
        return isFree && target?.Get<Selectable>() is { Running: true } control && control.IsInteractable() ? control.Cursor : MouseCursor.Arrow;
    }

    private static void SendKey(Key key, SceneObject? selected)
    {
        var way = key switch
        {
            Key.Left => -Vector2.UnitX,
            Key.Right => Vector2.UnitX,
            Key.Down => -Vector2.UnitY,
            Key.Up => Vector2.UnitY,
            _ => default,
        };
        if (way != default) Handlers.Send<IMove, Vector2>(selected, way, static (handler, way) => handler.OnMove(way));
        else if (key == Key.Enter) Handlers.Send<ISubmit, int>(selected, 0, static (handler, _) => handler.OnSubmit());
        else if (key == Key.Escape) Handlers.Send<ICancel, int>(selected, 0, static (handler, _) => handler.OnCancel());
    }

    private void Scroll(PointerData pointer, Vector2 notches)
    {
        Raycast(pointer);
        pointer.ScrollDelta = notches;
        Handlers.SendUp<IScroll, PointerData>(pointer.CurrentHit.Object, pointer, static (handler, data) => handler.OnScroll(data));
        pointer.ScrollDelta = default;
    }

    private void Raycast(PointerData pointer)
    {
        if (System is not { } system) return;
        system.RaycastAll(pointer, hits);
        pointer.CurrentHit = default;
        foreach (var hit in hits)
        {
            if (hit.Object == null) continue;
            pointer.CurrentHit = hit;
            break;
        }
        hits.Clear();
    }

    /// <summary>Tells exit to all that the pointer has left and enter to all it has reached, from the inside out.</summary>
    private static void Hover(PointerData pointer, SceneObject? target)
    {
        if (pointer.Entered == target && (target != null || pointer.Hovered.Count == 0)) return;
        var hovered = pointer.Hovered;
        pointer.Entered = target;
        for (int i = 0; i < hovered.Count; i++)
        {
            var left = hovered[i];
            if (left != null && target != null && target.Transform.IsUnder(left.Transform)) continue;
            hovered.RemoveAt(i--);
            Handlers.Send<IPointerExit, PointerData>(left, pointer, static (handler, data) => handler.OnPointerExit(data));
        }
        int place = 0;
        for (Transform? at = target?.Transform; at is not null && !hovered.Contains(at.Owner); at = at.Parent)
        {
            hovered.Insert(place++, at.Owner);
            Handlers.Send<IPointerEnter, PointerData>(at.Owner, pointer, static (handler, data) => handler.OnPointerEnter(data));
        }
    }

    private PointerData Pointer(int id)
    {
        if (Find(id) is { } known) return known;
        var pointer = new PointerData(id);
        pointers.Add(pointer);
        return pointer;
    }

    private PointerData? Find(int id)
    {
        foreach (var pointer in pointers)
            if (pointer.Id == id) return pointer;
        return null;
    }

    private void Forget(PointerData pointer)
    {
        Hover(pointer, null);
        pointers.Remove(pointer);
    }
}
