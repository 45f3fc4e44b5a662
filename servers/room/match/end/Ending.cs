namespace Servers.Matches;

/// <summary>Decides when a match ends, and tells everybody how.</summary>
internal sealed partial class Ending(Match match)
{
    private readonly bool[] areSettled = new bool[match.Players.Length];
    private bool isBrokenOff;
    private double lostAt = double.PositiveInfinity;

    public void Tick()
    {
        if (match.Elapsed >= match.Length)
        {
            // Players who are aboard in time escape.
            if (Array.Exists(match.Players, match.Boarding.TakesAlong)) Sail();
            else Fail();
        }
        else if (!Array.Exists(match.Players, HasHope)) GiveLastLook(HasCrewLeft() ? MessageIds.CrewHasLeft : MessageIds.CrewIsDown);
        else if (IsLeftToBots() && match.Raft.IsLost) GiveLastLook(MessageIds.RaftIsLost);
        else
        {
            lostAt = double.PositiveInfinity;
            if (IsForsaken()) BreakOff();
        }
    }

    public void BreakOff()
    {
        isBrokenOff = true;
        Close();
    }

    /// <summary>The raft leaves with those who are aboard.</summary>
    public void Sail()
    {
        foreach (var player in match.Players)
            if (match.Boarding.TakesAlong(player)) player.Escape = PlayerEscapeState.Escape;
        End(QuestProgress.Escape);
    }

    /// <summary>Somebody gives up, alone. The others see him vanish, and another runs the bots.</summary>
    public void Retire(Clients.Client client)
    {
        var player = client.Player;
        player.LeftAt = match.Now;
        match.Clients.Send(client, PacketOwner.Match, Match.ProgressNotice(QuestProgress.Failure));
        match.Clients.Send(client, PacketOwner.Match, ResultNotice(leaver: player));
        Settle(player, Report());
        match.Health.LeaveField(player); // after the result, which shows him as he was
        match.Clients.Leave(client);
        match.Enemies.ShareOut();
        if (!player.IsDead) match.TellAll(player.IsPsychopath ? MessageIds.PsychopathHasLeft : MessageIds.SomebodyHasLeft, player);
    }

    /// <summary>
    /// Everybody reads why the match is over, before it is. The last of the crew sees who has struck him down, and the others that he has
    /// fallen.
    /// </summary>
    private void GiveLastLook(int reason)
    {
        if (double.IsInfinity(lostAt))
        {
            lostAt = match.Now + match.Rules.LastLook;
            match.TellAll(reason);
        }
        if (match.Now >= lostAt || IsForsaken()) Fail();
    }

    /// <summary>A psychopath on the ground has won all the same. He gets up, so that all see the winner.</summary>
    private void Fail()
    {
        foreach (var player in match.Players)
            if (player is { IsPsychopath: true, IsDown: true }) match.Health.GetUp(player, match.Rules.HealthAfterFall);
        End(QuestProgress.Failure);
    }

    private void End(QuestProgress progress)
    {
        AddFinalScores();
        match.Progress = progress;
        // The last scene shows everybody as he is, also who was invisible or disguised.
        foreach (var player in match.Players) match.Buffs.Clear(player);
        match.Briefing.SendPlayers();
        foreach (var client in match.Clients.All)
            if (client.State == Clients.State.Playing) Tell(client);
        Close();
    }

    /// <summary>Tells a client how the match has ended. The progress comes first, because the last scene depends on it.</summary>
    public void Tell(Clients.Client client)
    {
        client.State = Clients.State.Playing;
        match.Clients.Send(client, PacketOwner.Match, Match.ProgressNotice(match.Progress));
        if (match.Progress == QuestProgress.Escape) match.Clients.Send(client, PacketOwner.Player(client.Player.Id), SailNotice());
        match.Clients.Send(client, PacketOwner.Match, ResultNotice());
    }

    private void Close()
    {
        var report = Report();
        foreach (var player in match.Players) Settle(player, report);
        match.Finish();
    }

    private void Settle(MatchPlayer player, proto.IngameResult report)
    {
        if (player.IsBot || areSettled[player.Index]) return;
        areSettled[player.Index] = true;
        match.Host.Settle(report, player.IsPsychopath ? report.psychopath : Array.Find(report.drifter, drifter => drifter.userid == player.Id)!);
    }

    // True for a player who is on his feet or aboard, or will get up by himself.
    private static bool HasHope(MatchPlayer player) =>
        !player.IsPsychopath && !player.IsDead && !player.HasLeft && (!player.IsDown || !player.HasGotUpAlone);

    private bool HasCrewLeft() => Array.TrueForAll(match.Players, static player => player.IsPsychopath || player.HasLeft);

    // The dead can only watch.
    private bool IsLeftToBots() => Array.TrueForAll(match.Players, static player => player.IsBot || player.IsDead || player.HasLeft);

    // True when no person has been in the match for a while. Bots don't play alone.
    private bool IsForsaken() => !match.Clients.All.Exists(match.Clients.IsExpected);

    private PlayerMsgPackGen.StartEscapeGimmickNotice SailNotice()
    {
        var notice = PlayerMsgPackGen.StartEscapeGimmickNotice.Get();
        foreach (var player in match.Players)
            if (player.Escape == PlayerEscapeState.Escape) notice.userid.Add(player.Id);
        return notice;
    }
}
