namespace Game;

/// <summary>Sends its event when it is pressed, and another when it is released too early. It fills up while held.</summary>
public partial class HoldButton : LongDownableButton
{
    [Saved] public string cancelEventName = "";
    [Saved] public int cancelEventID;

    private bool hold;

    public override void OnPointerDown(PointerData data) { }
    public override void OnPointerUp(PointerData data) { }
    public override void OnPointerClick(PointerData data) { }
}
