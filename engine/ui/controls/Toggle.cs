/*
 * Holds an on/off state and fades a mark to match it. Clicks and IsOn go through Set, which stores
 * the value, fades the mark over 0.1 seconds and then raises the event. Enabling the control or
 * assigning a mark shows the state at once.
 */
namespace Engine;

/// <summary>A switch with a mark that shows whether it is on.</summary>
public partial class Toggle : Selectable, IPointerClick
{
    [Saved] private bool isOn;
    [Saved] private Graphic? mark;
    [Saved] private UIEvent<bool> valueChanged = new();

    public UIEvent<bool> ValueChanged => valueChanged;

    /// <summary>Shown while on.</summary>
    public Graphic? Mark { get => mark == null ? null : mark; set { mark = value; ShowMark(instant: true); } }

    public bool IsOn { get => isOn; set => Set(value, tell: true); }

    public void SetWithoutNotice(bool value) => Set(value, tell: false);

    public virtual void OnPointerClick(PointerData data)
    {
        if (Running && IsInteractable()) IsOn = !IsOn;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowMark(instant: true);
    }

    private void Set(bool value, bool tell)
    {
        // An unchanged value ends here, so a listener that sets the same value again causes no
        // endless loop.
        if (isOn == value) return;
        isOn = value;
        ShowMark(instant: false);
        if (tell) valueChanged.Invoke(isOn);
    }

    private void ShowMark(bool instant)
    {
        if (mark != null) mark.FadeSlot(isOn ? Color.White : Color.White.WithAlpha(0), instant ? 0 : 0.1f);
    }
}
