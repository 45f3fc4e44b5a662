namespace Game;

// Players can't walk through each other. But somebody who is held fast between a rock and the one who strikes him slips past after a moment.
// Nor does a walker stop at somebody whom another client moves: that one may be somewhere else already. In both cases the walker steps aside.
public partial class SelfController
{
    // In seconds, and in steps. Even who crawls comes this far in the time.
    private const float heldTime = 0.45f, slipTime = 0.6f, progress = 0.4f;

    // In steps a second, where two bodies stand in the same place. Less than a player walks, so nobody is kept from going on.
    private const float mostAside = 2.5f;

    // Two who walk in one line don't know on which side they are.
    private const float inLine = 0.05f;

    private Vector3 heldAt;
    private float heldSince, slipsUntil;

    private void SlipThrough()
    {
        var place = playerObject._position;
        bool isWalking = playerObject.actionID == CharacterObject.ActionID.move;
        if (!isWalking || Vector3.Distance(place, heldAt) > progress) (heldAt, heldSince) = (place, Time.Now);
        if (Time.Now - heldSince > heldTime) slipsUntil = Time.Now + slipTime;
        var body = playerObject.Owner;
        if (body.Layer is MatchLayers.Player or MatchLayers.Slipping) body.Layer = Time.Now < slipsUntil ? MatchLayers.Slipping : MatchLayers.Player;
    }

    /// <summary>Only to the side: nobody gets faster or slower by it.</summary>
    private void StepAside()
    {
        if (playerObject.isDead || playerObject._velocity == Vector3.Zero) return;
        var way = Vectors.Normalize(playerObject._velocity);
        var right = new Vector3(way.Z, 0, -way.X);
        foreach (var one in PlayerManager.instance.playerList.list)
        {
            if (one.value is not { isDead: false, isAboard: false, chara: var other } || other == null || other == playerObject || other.isWeakness) continue;
            var apart = (playerObject._position - other._position) with { Y = 0 };
            float overlap = 1 - apart.Length() / (2 * PlayerObject.bodyRadius);
            if (overlap <= 0) continue;
            float side = Vector3.Dot(apart, right);
            // The player who has the other before him goes to the right, the other one to the left.
            if (float.Abs(side) < inLine) side = -Vector3.Dot(apart, way);
            playerObject._velocity += right * (float.Sign(side) * overlap * mostAside);
        }
    }
}
