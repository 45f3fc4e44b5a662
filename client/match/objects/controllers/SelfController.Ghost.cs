namespace Game;

public partial class SelfController
{
    /// <summary>The corpse stays, the player goes on as a ghost.</summary>
    public void OnDeadDirectionEnd() { }

    public Transform GetDeadBodyTransform() => null;
    public void HideDeadBody() { }
}
