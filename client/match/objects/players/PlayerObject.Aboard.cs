namespace Game;

// The object of a player who is aboard is off until the raft leaves. His model stands on deck meanwhile, where all can see him.
public partial class PlayerObject
{
    private Transform deckPlace;
    private bool isAboard;

    /// <summary>Puts the model back under the player's own object.</summary>
    public void LeaveDeck()
    {
        if (deckPlace == null) return;
        deckPlace = null;
        if (model != null) model.Transform.SetParent(_transform, keepWorld: false);
    }

    // Whatever has begun stands still while he is aboard, and would go on ashore.
    protected override void OnDisabled()
    {
        if (hitStop.isValid) hitStop.End();
        throwTimer = 0;
        base.OnDisabled();
    }

    protected override void OnRemove()
    {
        if (deckPlace != null) Destroy(model);
        base.OnRemove();
    }

    private void UpdateDeckPlace(IngameMsgPackGen.PlayerData data)
    {
        var state = data.escape_state;
        // The server also calls a player aboard who has left the match, so that nobody sees him.
        if (state == PlayerEscapeState.Ready && !data.Has(PlayerStateMask.Leave))
        {
            if (deckPlace == null) StandOnDeck();
            return;
        }
        // When the raft leaves, he stays where he is until the closing scene begins.
        if (deckPlace != null && state == PlayerEscapeState.Escape) (_position, _rotation) = (deckPlace.Position, deckPlace.Rotation);
        LeaveDeck();
    }

    private void StandOnDeck()
    {
        var boat = InGameManager.instance?.boatObject;
        if (boat == null || model == null || model == Owner) return;
        // The first place stays free for the player of this client, as long as he may come: further back he wouldn't see himself.
        int first = !isSelf && PlayerManager.instance?.selfPlayer is { isCalledAboard: true } ? 1 : 0;
        deckPlace = Array.Find(boat.deckPlaces[first..], static place => place.ChildCount == 0);
        if (deckPlace == null) return;
        ActIdle();
        model.Transform.SetParent(deckPlace, keepWorld: false);
        model.Transform.LocalRotation = Quaternion.Identity;
    }
}
