namespace Game;

/// <summary>The characters of the home screen, who stand in a ring. It tells its page that a finger moves them.</summary>
public sealed partial class CharacterSelectList : DynamicList
{
    private PageEvent.IReceiver receiver;

    public override void OnBeginDrag(PointerData data)
    {
        PageEvent.Send(Owner, "OnPointerDown", 0, ref receiver, data);
        base.OnBeginDrag(data);
    }
}
