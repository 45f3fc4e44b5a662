namespace Servers.Matches;

// Plates that several must stand on, shelters, campfires and distillers
internal sealed partial class Gimmicks
{
    private const float UseReach = 4, GiftDistance = 1.5f;

    private double nextLook;

    /// <summary>Clients send the same request when a player steps on a plate and when he leaves it.</summary>
    public void OnUse(MatchPlayer player, int id, int place)
    {
        if (Find(id) is not { } gimmick || (uint)place >= gimmick.Users.Length) return;
        if (gimmick.Users[place] == player)
        {
            Free(player);
            return;
        }
        // A plate takes everybody, even stunned or fallen. His client may ask for it before his steps have arrived here.
        if (!player.IsHere || !gimmick.IsForSeveral && !(player.CanAct && IsNear(player, gimmick)))
        {
            SendUpdate(gimmick); // the client waits for an answer
            return;
        }
        if (gimmick.Users[place] != null)
        {
            SendUpdate(gimmick);
            match.Tell(player, MessageIds.PlaceIsTaken);
            return;
        }
        Free(player);
        gimmick.Users[place] = player;
        player.Uses = gimmick;
        SendUpdate(gimmick);
        TryOpen(gimmick, player);
    }

    /// <summary>Takes a player off the plate or out of the shelter that he uses.</summary>
    public void Free(MatchPlayer player)
    {
        if (player.Uses is not { } gimmick) return;
        player.Uses = null;
        gimmick.Users[Array.IndexOf(gimmick.Users, player)] = null;
        SendUpdate(gimmick);
    }

    public void WakeUp(MatchPlayer player)
    {
        if (player.Uses is { Type: GimmickType.Rest }) Free(player);
    }

    /// <summary>Lets campfires and distillers start to make food.</summary>
    public void Begin()
    {
        foreach (var gimmick in all)
            if (Facility(gimmick) is { isValid: true, elapsedTime: > 0 } facility) gimmick.NextGift = match.Now + facility.elapsedTime;
    }

    private static FacilityContainer.Access Facility(Gimmick gimmick) => FacilityContainer.instance.Get(gimmick.Row.breakFacilityId);

    private static bool IsNear(MatchPlayer player, Gimmick gimmick) => player.DistanceTo(gimmick.Position) <= UseReach;

    /// <summary>A chest opens once somebody really stands on each of its plates.</summary>
    private void TryOpen(Gimmick gimmick, MatchPlayer last)
    {
        if (!gimmick.IsForSeveral || !Array.TrueForAll(gimmick.Users, user => user != null && IsNear(user, gimmick))) return;
        last.Tally.ChestsOpened++;
        Open(gimmick);
    }

    // Makes nothing new while the last food still lies there.
    private void Give(Gimmick gimmick)
    {
        var facility = Facility(gimmick);
        gimmick.NextGift += facility.elapsedTime; // on time, because clients count down to it
        var place = Stage.Before(gimmick.Position, gimmick.Turn.Y, GiftDistance);
        foreach (var item in match.Ground.All)
            if (item.pos == place) return;
        match.Ground.Add(place, facility.elapsedItemid);
    }

    // A player who is elsewhere uses nothing, whatever his client says.
    private void LookAfterUsers()
    {
        if (match.Now < nextLook) return;
        nextLook = match.Now + 1;
        foreach (var player in match.Players)
        {
            if (player.Uses is not { } gimmick) continue;
            if (!IsNear(player, gimmick)) Free(player);
            else if (gimmick.Type == GimmickType.Rest) match.Bodies.Heal(player, match.Rules.RestPerSecond);
            else TryOpen(gimmick, player);
        }
    }
}
