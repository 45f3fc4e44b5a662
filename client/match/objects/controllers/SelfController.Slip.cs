namespace Game;

// Players can't walk through each other. But somebody who is held fast between a rock and the one who strikes him slips past after a moment.
public partial class SelfController
{
    // In seconds, and in steps a second
    private const float heldTime = 0.25f, slipTime = 0.6f, slowest = 0.5f;

    private Vector3 lastPlace;
    private float heldSince, slipsUntil;

    private void SlipThrough()
    {
        var place = playerObject._position;
        bool isHeld = playerObject.actionID == CharacterObject.ActionID.move && Vector3.Distance(place, lastPlace) < slowest * Time.Delta;
        lastPlace = place;
        if (!isHeld) heldSince = Time.Now;
        if (Time.Now - heldSince > heldTime) slipsUntil = Time.Now + slipTime;
        var body = playerObject.Owner;
        if (body.Layer is MatchLayers.Player or MatchLayers.Slipping) body.Layer = Time.Now < slipsUntil ? MatchLayers.Slipping : MatchLayers.Player;
    }
}
