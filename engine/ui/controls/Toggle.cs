namespace Engine;

/// <summary>A switch with a mark that shows whether it is on.</summary>
public partial class Toggle : Selectable, IPointerClick
{
    [Saved] private bool isOn;
    [Saved] private Graphic? mark;
    [Saved] private ToggleGroup? group;
    [Saved] private UIEvent<bool> valueChanged = new();

    public UIEvent<bool> ValueChanged => valueChanged;

    /// <summary>Shown while on.</summary>
    public Graphic? Mark { get => mark == null ? null : mark; set { mark = value; ShowMark(instant: true); } }

    public ToggleGroup? Group
    {
        get => group == null ? null : group;
        set
        {
            if (group != null) group.Leave(this);
            group = value;
            if (Running && group != null) group.Join(this);
        }
    }

    public bool IsOn { get => isOn; set => Set(value, tell: true); }

    public void SetWithoutNotice(bool value) => Set(value, tell: false);

    public virtual void OnPointerClick(PointerData data)
    {
        if (Running && IsInteractable()) IsOn = !IsOn;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (group != null) group.Join(this);
        ShowMark(instant: true);
    }

    protected internal override void OnDisabled()
    {
        if (group != null) group.Leave(this);
        base.OnDisabled();
    }

    private void Set(bool value, bool tell)
    {
        if (isOn == value) return;
        // The active toggle of a group can't be switched off, unless the group allows it.
        if (!value && Running && group != null && !group.MayBeAllOff && !group.AnyOnBut(this)) return;
        isOn = value;
        if (value && Running && group != null) group.SwitchOffAllBut(this, tell);
        ShowMark(instant: false);
        if (tell) valueChanged.Invoke(isOn);
    }

    private void ShowMark(bool instant)
    {
        if (mark != null) mark.FadeSlot(isOn ? Color.White : Color.White.WithAlpha(0), instant ? 0 : 0.1f);
    }
}
