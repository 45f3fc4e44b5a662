namespace Game;

/// <summary>Uses what the player holds: at once when it is pressed, and on when it is let go.</summary>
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
        if (PlayerInput.isValid) PlayerInput.instance.OnAtkButtonUp();
    }
}
