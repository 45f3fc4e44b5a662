namespace Servers.Matches;

/// <summary>Lets players board the finished raft, and decides when it sails.</summary>
internal sealed class Boarding(Match match)
{
    // A player who gets off appears in the ring, and his client asks to board as if he had walked up to it.
    private const float GettingOff = 1;

    // The raft sails some time after the first has boarded, or earlier once nobody else can come.
    private double sailsAt = double.PositiveInfinity, sailsEarlyAt = double.PositiveInfinity;

    private double readyAt;

    public double SailsAt => Math.Min(sailsAt, sailsEarlyAt);

    /// <summary>The raft doesn't wait any longer, because nobody else can come.</summary>
    public bool IsLastCall => sailsEarlyAt < sailsAt;

    /// <summary>The finished raft becomes a gimmick that one can board.</summary>
    public void Open()
    {
        readyAt = match.Now;
        match.GoOnUntil(match.Elapsed + match.Rules.TimeToBoard);
        var spot = match.Stage.Raft;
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
            // A client asks once, as its player steps into the ring. He may lie on the ground then, or the room doesn't see him there yet because the
            // network has hung.
            bool isAble = player.CanAct && player.DistanceTo(match.Stage.Raft.Position) <= Raft.Reach;
            player.BoardsLater = player.IsHere && !isAble;
            if (!isAble) return;
            if (player.IsPsychopath)
            {
                match.Refuse(player, SvErr.FacilityNotUsePsychopassUser);
                return;
            }
            if (match.Now - player.GotOffAt < GettingOff || player.IsBot && IsPersonAwaited()) return;
            match.Gimmicks.Free(player);
            player.Escape = PlayerEscapeState.Ready;
        }
        else if (state == PlayerEscapeState.None && player.Escape == PlayerEscapeState.Ready) (player.Escape, player.GotOffAt) = (PlayerEscapeState.None, match.Now);
        else return;

        var notice = PlayerMsgPackGen.EscapeGimmickNotice.Get();
        notice.userid = player.Id;
        notice.escape_state = player.Escape;
        match.Clients.SendAbout(player, notice);
    }

    /// <summary>
    /// The raft sails some time after the first has boarded. It waits that long for a fallen player, too: the others can get off and
    /// help him. Once nobody is left who could come it sails in a few seconds.
    /// </summary>
    public void Tick()
    {
        if (match.Progress != QuestProgress.StandbyEscape) return;
        foreach (var player in match.Players)
            if (player is { BoardsLater: true, CanAct: true } && match.Raft.IsInRing(player)) OnBoard(player, PlayerEscapeState.Ready);
        bool isAnybodyAboard = false, isAnybodyAshore = false;
        foreach (var player in match.Players)
        {
            if (player.IsPsychopath) continue;
            isAnybodyAboard |= player.IsAboard;
            isAnybodyAshore |= player.IsHere;
        }
        sailsAt = isAnybodyAboard ? Math.Min(sailsAt, match.Now + match.Rules.Departure) : double.PositiveInfinity;
        if (!isAnybodyAboard || isAnybodyAshore) Wait();
        else if (double.IsInfinity(sailsEarlyAt)) sailsEarlyAt = match.Now + match.Rules.LastCall;
        if (match.Now >= SailsAt) match.Ending.Sail();
    }

    /// <summary>
    /// Players in the ring before the raft are aboard, too, when it sails. One may have got off, run back, and now waits to be taken along.
    /// </summary>
    public bool TakesAlong(MatchPlayer player)
    {
        if (player.IsAboard) return true;
        return match.Progress == QuestProgress.StandbyEscape && !player.IsPsychopath && player.CanAct && match.Raft.IsInRing(player);
    }

    /// <summary>The raft sails soon after the first has boarded. So bots let people go first who may still come, but don't wait for ever.</summary>
    private bool IsPersonAwaited() => match.Now < readyAt + match.Rules.BotsWait
        && Array.Exists(match.Players, static player => player is { IsPsychopath: false, IsBot: false, IsHere: true, IsAway: false });

    private void Wait()
    {
        if (IsLastCall) match.TellAll(MessageIds.RaftWaitsAgain);
        sailsEarlyAt = double.PositiveInfinity;
    }
}
