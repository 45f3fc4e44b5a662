namespace Servers.Matches;

/// <summary>Lets players board the finished raft, and decides when it sails.</summary>
internal sealed class Boarding(Match match)
{
    private double readyAt, sailsAt = double.PositiveInfinity;

    /// <summary>The finished raft becomes a gimmick that one can board. Clients take the place of the last scene from it.</summary>
    public void Open()
    {
        readyAt = match.Now;
        match.Length = Math.Max(match.Length, match.Elapsed + match.Rules.TimeToBoard);
        var spot = match.Stage.Facility;
        for (var row = GimmickContainer.instance.GetTop(); row.isValid; row.Next())
            if (row.type == GimmickType.Raft && row.breakFacilityId == spot.Kind)
            {
                match.Gimmicks.Put(new(match.NewId(), row.container_key, 0, spot.Position, spot.Turn));
                return;
            }
    }

    public void OnBoard(MatchPlayer player, PlayerEscapeState state)
    {
        if (match.Progress != QuestProgress.StandbyEscape) return;
        if (state == PlayerEscapeState.Ready)
        {
            if (!player.CanAct || player.DistanceTo(match.Stage.Facility.Position) > Facility.Reach) return;
            if (player.IsPsychopath)
            {
                match.Refuse(player, SvErr.FacilityNotUsePsychopassUser);
                return;
            }
            match.Gimmicks.Free(player);
            player.Escape = PlayerEscapeState.Ready;
        }
        else if (state == PlayerEscapeState.None && player.Escape == PlayerEscapeState.Ready) player.Escape = PlayerEscapeState.None;
        else return;

        var notice = PlayerMsgPackGen.EscapeGimmickNotice.Get();
        notice.userid = player.Id;
        notice.escape_state = player.Escape;
        match.Clients.SendAbout(player, notice);
    }

    /// <summary>The raft sails when nobody is left who could come on foot, or some time after the first has boarded.</summary>
    public void Tick()
    {
        if (match.Progress != QuestProgress.StandbyEscape) return;
        bool isAnybodyAboard = false, isAnybodyAshore = false;
        foreach (var player in match.Players)
        {
            if (player.IsPsychopath) continue;
            isAnybodyAboard |= player.IsAboard;
            isAnybodyAshore |= player.IsUp;
        }
        if (!isAnybodyAboard) sailsAt = double.PositiveInfinity;
        else
        {
            sailsAt = Math.Min(sailsAt, match.Now + match.Rules.Departure);
            bool isKnown = match.Now >= readyAt + match.Rules.ShortestStay;
            if (isKnown && !isAnybodyAshore || match.Now >= sailsAt) match.Ending.Sail();
        }
    }
}
