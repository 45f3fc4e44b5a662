namespace Game;

// The other players: who has left, lost the connection or fallen, and who is aboard the raft.
public partial class InGameTop
{
    private float sailsAt = float.PositiveInfinity;

    /// <summary>The server says when the raft leaves before its time.</summary>
    private float sailsEarlyAt = float.PositiveInfinity;

    private string departureText;

    /// <summary>The count-down until the raft sails, in seconds; -1 while none is shown.</summary>
    public int shownDeparture { get; private set; } = -1;

    private void UpdatePresence(PlayerManager.PlayerInfo player)
    {
        bool isAway = player.data.Has(PlayerStateMask.Leave);
        if (isAway == player.isAway) return;
        player.isAway = isAway;
        ui_stampList.ShowPlayer(player);
        if (!isPageStart || player.isDead || GetMemberName(player.id) is not { } name) return;
        bool hasLeft = player.data.escape_state != PlayerEscapeState.None;
        ShowPresence(!isAway ? "CrewBack" : hasLeft ? "CrewLeft" : "CrewCutOff", name);
    }

    /// <summary>Everybody hears of a death, but not who is to blame.</summary>
    private void ShowFallen(PlayerManager.PlayerInfo player)
    {
        ui_stampList.ShowPlayer(player);
        if (isPageStart && !InGameManager.instance.isSendRetire && GetMemberName(player.id) is { } name) ShowPresence("CrewFallen", name);
    }

    private void ShowPresence(string message, string name)
    {
        txt_Presence.Content = GetString(message, name);
        tw_NoticePresenceTween.PlayTweens();
    }

    /// <summary>The server doesn't say when the raft sails at the latest, so it is computed from the players aboard.</summary>
    private void UpdateDeparture()
    {
        if (InGameManager.instance.questProgress != QuestProgress.StandbyEscape) ShowDeparture(-1);
        else if (IsAnybodyAboard())
        {
            // A player who returns doesn't know since when somebody is aboard.
            sailsAt = float.Min(sailsAt, isPageStart ? Time.Now + Limits.RaftDeparture : Time.Now);
            const float roundingError = 0.01f; // the count would begin with 16
            ShowDeparture(int.Max((int)MathF.Ceiling(float.Min(sailsAt, sailsEarlyAt) - Time.Now - roundingError), 0));
        }
        else
        {
            sailsAt = float.PositiveInfinity;
            // With so little time left the crew must hurry, even if nobody is aboard yet.
            ShowDeparture(ingametopRemainTime <= Limits.RaftDeparture ? ingametopRemainTime : -1);
        }
    }

    private static string GetDepartureText(bool isNow) => self switch
    {
        { isCalledAboard: true } player when player.chara != null && !player.chara.isWeakness =>
            DeliveryMark.Surrounds(player.chara._position) ? isNow ? "RaftTakesNow" : "RaftTakes" : isNow ? "RaftCallsNow" : "RaftCalls",
        _ when isNow => "RaftSailsNow",
        { isDead: false, data.type: PlayerType.Psychopath } => "RaftSailsPsychopath",
        { isDead: false, isAboard: true } => FindFallenMate() is null ? "RaftSailsWithYou" : "RaftLeavesMate",
        _ => "RaftSails",
    };

    /// <summary>The name of somebody who lies so near to the raft that a player aboard could still help him up; null if there is none.</summary>
    private static string FindFallenMate()
    {
        const float wayToHelp = 12;
        if (self is not { chara: var player } || player == null) return null;
        foreach (var one in PlayerManager.instance.playerList.list)
            if (one.value is { isDead: false, chara: var fallen } && fallen != null && fallen.isWeakness
                && Vector3.Distance(fallen._position, player._position) < wayToHelp) return GetMemberName(one.value.id);
        return null;
    }

    /// <summary>The raft sails in a few seconds, because nobody else can come; or it waits after all.</summary>
    private void CallLast(bool sails)
    {
        sailsEarlyAt = sails ? Time.Now + Limits.RaftLastCall : float.PositiveInfinity;
        tw_NoticeCompleteRepair.FinishImmediate(isEventsReset: true); // it promises more time
        if (!sails) tw_NoticeEndTween.FinishImmediate(isEventsReset: true);
    }

    private static bool IsAnybodyAboard()
    {
        if (!PlayerManager.isValid) return false;
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
            if (players.datas[i].value is { isAway: false, data.escape_state: PlayerEscapeState.Ready }) return true;
        return false;
    }

    /// <param name="seconds">-1 while the raft waits.</param>
    private void ShowDeparture(int seconds)
    {
        // The clock of the match may be the shorter one.
        if (ingametopRemainTime >= 0) seconds = int.Min(seconds, ingametopRemainTime);
        string text = seconds < 0 ? null : GetDepartureText(isNow: seconds <= 1);
        if (seconds == shownDeparture && text == departureText) return;
        if (seconds < 0) departureCloseTween.PlayTweens();
        else if (shownDeparture < 0) departureOpenTween.PlayTweens();
        (shownDeparture, departureText) = (seconds, text);
        if (seconds >= 0) txt_Departure.Content = GetString(text, seconds.ToString(), FindFallenMate());
    }
}
