namespace Engine;

/// <summary>A control that can be clicked.</summary>
public partial class Button : Selectable, IPointerClick
{
    [Saved] private UIEvent clicked = new();

    public UIEvent Clicked => clicked;

    protected override bool LooksPressed => IsPressedInside;

    public virtual void OnPointerClick(PointerData data) => OnClick();

    /// <summary>Tells the listeners when the button is active and interactable.</summary>
    protected virtual void OnClick()
    {
        if (Running && IsInteractable()) clicked.Invoke();
    }
}
