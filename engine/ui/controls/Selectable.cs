namespace Engine;

/// <summary>How a control shows its state: the last one plays the state of the same name on the object's animator.</summary>
public enum Transition { None, ColorTint, SpriteSwap, Animation }

public enum SelectionState { Normal, Highlighted, Pressed, Disabled }

/// <summary>Colours that lie over a control's graphic in each state.</summary>
public partial record struct StateColors()
{
    [Saved] public Color Normal = Color.White;
    [Saved] public Color Highlighted = new(0.96f, 0.96f, 0.96f);
    [Saved] public Color Pressed = new(0.78f, 0.78f, 0.78f);
    [Saved] public Color Disabled = new(0.78f, 0.78f, 0.78f, 0.5f);
    /// <summary>Seconds from one colour to the next.</summary>
    [Saved] public float FadeTime = 0.1f;
}

/// <summary>Sprites that a control's image shows in its states; none shows its own.</summary>
public partial record struct StateSprites
{
    [Saved] public Sprite? Highlighted, Pressed, Disabled;
}

/// <summary>Base of all controls: knows whether it is pressed, pointed at or off, and shows it.</summary>
public partial class Selectable : UIComponent, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, ISelect, IDeselect
{
    [Saved] private bool interactable = true;
    [Saved] private Graphic? targetGraphic;
    [Saved] private Transition transition = Transition.ColorTint;
    [Saved] private StateColors colors = new();
    [Saved] private StateSprites sprites;

    private readonly List<PointerData> pressing = [], inside = [];
    private bool groupsAllow = true;

    /// <summary>Raised when the control shows a state, so that texts, icons or shadows can follow.</summary>
    public event Action<SelectionState>? StateShown;

    /// <summary>The control's own switch.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value) return;
            interactable = value;
            ShowState(instant: false);
        }
    }

    /// <summary>What shows the state; the graphic on the same object unless set.</summary>
    public Graphic? TargetGraphic
    {
        get => targetGraphic != null ? targetGraphic : Get<Graphic>();
        set
        {
            targetGraphic = value;
            ShowState(instant: true);
        }
    }

    public Transition Transition { get => transition; set { transition = value; ShowState(instant: true); } }
    public StateColors Colors { get => colors; set { colors = value; ShowState(instant: true); } }
    public StateSprites Sprites { get => sprites; set { sprites = value; ShowState(instant: true); } }

    /// <summary>The target graphic as an image.</summary>
    public Image? Image { get => TargetGraphic as Image; set => TargetGraphic = value; }

    public bool IsPressed => HasPressing(onlyInside: false);

    /// <summary>Pressed by a pointer that has not left the control: a release would be a click.</summary>
    protected bool IsPressedInside => HasPressing(onlyInside: true);

    public bool IsHighlighted => inside.Count > 0;

    public SelectionState State =>
        !IsInteractable() ? SelectionState.Disabled
        : LooksPressed ? SelectionState.Pressed
        : IsHighlighted ? SelectionState.Highlighted
        : SelectionState.Normal;

    /// <summary>What the mouse looks like over the control while it can be pressed.</summary>
    [Saved] public MouseCursor Cursor { get; set; } = MouseCursor.Hand;

    /// <summary>Shown as pressed.</summary>
    protected virtual bool LooksPressed => IsPressed;

    /// <summary>Switched on, and so are the canvas groups above.</summary>
    public virtual bool IsInteractable() => interactable && groupsAllow;

    /// <summary>Makes this the object that keys go to.</summary>
    public void Select() => EventSystem.Current?.Select(Owner);

    public virtual void OnPointerDown(PointerData data)
    {
        if (IsInteractable()) Select();
        BeginPress(data);
    }

    public virtual void OnPointerUp(PointerData data)
    {
        pressing.Remove(data);
        ShowState(instant: false);
    }

    public virtual void OnPointerEnter(PointerData data)
    {
        inside.Add(data);
        ShowState(instant: false);
    }

    public virtual void OnPointerExit(PointerData data)
    {
        inside.Remove(data);
        ShowState(instant: false);
    }

    public virtual void OnSelect() { }
    public virtual void OnDeselect() { }

    /// <summary>Shows a state by the control's transition.</summary>
    protected virtual void DoStateTransition(SelectionState state, bool instant)
    {
        if (transition == Transition.Animation && Get<Animator>() is { } animator) animator.Play(state.ToString());
        if (TargetGraphic is not { } graphic) return;
        switch (transition)
        {
            case Transition.ColorTint:
                var color = state switch
                {
                    SelectionState.Highlighted => colors.Highlighted,
                    SelectionState.Pressed => colors.Pressed,
                    SelectionState.Disabled => colors.Disabled,
                    _ => colors.Normal,
                };
                graphic.FadeSlot(color, instant ? 0 : colors.FadeTime);
                break;
            case Transition.SpriteSwap when graphic is Image image:
                image.OverrideSprite = state switch
                {
                    SelectionState.Highlighted => sprites.Highlighted,
                    SelectionState.Pressed => sprites.Pressed,
                    SelectionState.Disabled => sprites.Disabled,
                    _ => null,
                };
                break;
        }
    }

    protected internal override void OnEnabled()
    {
        groupsAllow = CanvasGroup.IsInteractable(Transform);
        ShowState(instant: true);
    }

    protected internal override void OnDisabled()
    {
        pressing.Clear();
        inside.Clear();
        if (transition == Transition.ColorTint && TargetGraphic is { } graphic) graphic.FadeSlot(Color.White, 0);
    }

    protected internal override void OnCanvasGroupChanged() => CheckGroups();
    protected internal override void OnParentChanged() => CheckGroups();

    /// <summary>From now on the pointer presses the control.</summary>
    protected void BeginPress(PointerData data)
    {
        if (!pressing.Contains(data)) pressing.Add(data);
        ShowState(instant: false);
    }

    /// <summary>Shows the present state again. On a canvas that closes, controls keep their look: all of them would go pale before it fades.</summary>
    protected void ShowState(bool instant)
    {
        if (!Running || !instant && IsOnClosedCanvas) return;
        var state = State;
        DoStateTransition(state, instant);
        StateShown?.Invoke(state);
    }

    private bool IsOnClosedCanvas => GetInParents<Canvas>() is { } canvas && canvas.RootCanvas.Get<CanvasGroup>() is { Interactable: false };

    private bool HasPressing(bool onlyInside)
    {
        // The pointers are checked too, because no event is sent when all of them are cancelled.
        foreach (var pointer in pressing)
            if (pointer.IsDown && pointer.Pressed == Owner && (!onlyInside || inside.Contains(pointer))) return true;
        return false;
    }

    private void CheckGroups()
    {
        bool allow = CanvasGroup.IsInteractable(Transform);
        if (allow == groupsAllow) return;
        groupsAllow = allow;
        ShowState(instant: false);
    }
}
