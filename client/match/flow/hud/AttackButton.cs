namespace Game;

/// <summary>Uses the item in the player's hand. It tells both press and release, because some items work while held.</summary>
public partial class AttackButton : ButtonEx
{
    private bool isHeld;

    public override void OnPointerDown(PointerData data)
    {
        base.OnPointerDown(data);
        if (isHeld || !IsInteractable() || !PlayerInput.isValid) return;
        isHeld = true;
        PlayerInput.instance.OnAtkButtonDown();
    }

    public override void OnPointerUp(PointerData data)
    {
        LetGo();
        base.OnPointerUp(data);
    }

    protected override void OnDisabled()
    {
        LetGo();
        base.OnDisabled();
    }

    private void LetGo()
    {
        if (!isHeld) return;
        isHeld = false;
        PlayerInput.instance?.OnAtkButtonUp();
    }
}
