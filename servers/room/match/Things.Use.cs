namespace Servers.Matches;

// Plates that several must stand on, shelters, campfires and distillers
internal sealed partial class Things
{
    private const float UseReach = 4, GiftDistance = 1.5f;

    private double nextLook;

    /// <summary>The same request goes in and out: clients send it when a player steps on a plate and when he leaves it.</summary>
    public void OnUse(MatchPlayer player, int id, int place)
    {
        if (Find(id) is not { } thing || (uint)place >= thing.Users.Length) return;
        if (thing.Users[place] == player)
        {
            Free(player);
            return;
        }
        if (!player.CanAct || player.DistanceTo(thing.Position) > UseReach) return;
        if (thing.Users[place] != null)
        {
            SendUpdate(thing);
            match.Refuse(player, SvErr.ItemUseFailed);
            return;
        }
        Free(player);
        thing.Users[place] = player;
        player.Uses = thing;
        SendUpdate(thing);
        if (!thing.IsForSeveral || thing.FreePlaces > 0) return;
        player.Tally.ChestsOpened++;
        Open(thing);
    }

    /// <summary>He gets up from his rest or steps off a plate.</summary>
    public void Free(MatchPlayer player)
    {
        if (player.Uses is not { } thing) return;
        player.Uses = null;
        thing.Users[Array.IndexOf(thing.Users, player)] = null;
        SendUpdate(thing);
    }

    public void WakeUp(MatchPlayer player)
    {
        if (player.Uses is { Type: GimmickType.Rest }) Free(player);
    }

    /// <summary>Campfires and distillers start to make food.</summary>
    public void Begin()
    {
        foreach (var thing in all)
            if (Facility(thing) is { isValid: true, elapsedTime: > 0 } facility) thing.NextGift = match.Now + facility.elapsedTime;
    }

    private static FacilityContainer.Access Facility(Thing thing) => FacilityContainer.instance.Get(thing.Row.breakFacilityId);

    // Nothing new while the last still lies there
    private void Give(Thing thing)
    {
        var facility = Facility(thing);
        thing.NextGift = match.Now + facility.elapsedTime;
        var place = Stage.Before(thing.Position, thing.Turn.Y, GiftDistance);
        foreach (var item in match.Ground.All)
            if (item.pos == place) return;
        match.Ground.Add(place, facility.elapsedItemid);
    }

    // Rest heals, and who walks off has ended it, whatever his client says.
    private void LookAfterUsers()
    {
        if (match.Now < nextLook) return;
        nextLook = match.Now + 1;
        foreach (var player in match.Players)
        {
            if (player.Uses is not { } thing) continue;
            if (player.DistanceTo(thing.Position) > UseReach) Free(player);
            else if (thing.Type == GimmickType.Rest) match.Bodies.Heal(player, match.Rules.RestPerSecond);
        }
    }
}
