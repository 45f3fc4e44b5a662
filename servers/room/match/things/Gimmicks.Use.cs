namespace Servers.Matches;

// Plates that several must stand on, shelters, campfires and distillers
internal sealed partial class Gimmicks
{
    private const float UseReach = 4, GiftDistance = 1.5f, HintDistance = 2.5f;

    private double nextLook;

    /// <summary>Clients send the same request when a player steps on a plate and when he leaves it.</summary>
    public void OnUse(MatchPlayer player, int id, int place)
    {
        if (Find(id) is not { } gimmick || (uint)place >= gimmick.Users.Length) return;
        if (gimmick.Users[place] == player)
        {
            if (gimmick.IsForSeveral) Free(player); // out of a shelter there is a request of its own: a double click must not get him up again
            return;
        }
        // A plate bears everybody, even stunned or fallen. Nobody lies down while he helps somebody up.
        bool isAble = gimmick.IsForSeveral ? player.IsHere : player.CanAct && player.Rescues == null;
        if (!isAble || player.DistanceTo(gimmick.Position) > UseReach)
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
        if (!gimmick.IsForSeveral || gimmick.FreePlaces > 0) return;
        player.Tally.ChestsOpened++;
        // Everybody finds a share at his feet. From one heap the quickest would take it all.
        Open(gimmick, Array.ConvertAll(gimmick.Users, static user => user!.Position));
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

    // Makes nothing new while the last food still lies there.
    private void Give(Gimmick gimmick)
    {
        var facility = Facility(gimmick);
        gimmick.NextGift += facility.elapsedTime;
        var place = Stage.Before(gimmick.Position, gimmick.Turn.Y, GiftDistance);
        foreach (var item in match.Items.All)
            if (item.pos == place) return;
        match.Items.Add(place, facility.elapsedItemid);
    }

    // Heals players in shelters. A player who has walked away no longer uses anything, whatever his client says.
    private void LookAfterUsers()
    {
        if (match.Now < nextLook) return;
        nextLook = match.Now + 1;
        foreach (var player in match.Players)
        {
            if (player.IsUp && all.Exists(near => near.Kind == GimmickIds.Crate && player.DistanceTo(near.Position) < HintDistance)) match.Hints.OnMeetCrate(player);
            if (player.Uses is not { } gimmick) continue;
            if (player.DistanceTo(gimmick.Position) > UseReach) Free(player);
            else if (gimmick.Type == GimmickType.Rest) match.Health.Heal(player, match.Rules.RestPerSecond);
        }
    }
}
