namespace Servers.Matches;

/// <summary>
/// Tells everybody when the raft sails, and how long the match goes on after its clock has stopped: on the screen that clock never gets more
/// time.
/// </summary>
internal sealed class Countdown(Match match)
{
    private int told;

    public void Tick()
    {
        int seconds = (int)Math.Ceiling(Math.Min(match.Boarding.SailsAt, match.BeganAt + match.Length) - match.Now);
        if (seconds == told) return;
        told = seconds;
        if (GetText(seconds) is not int text) return;
        match.TellAll(text);
        if (match.Progress != QuestProgress.StandbyEscape) return;
        // Who works or fights doesn't look up at the messages.
        foreach (var player in match.Players)
            if (player is { IsUp: true, IsPsychopath: false }) match.Stamps.Remind(player, StampIds.ToTheRaft);
    }

    private int? GetText(int seconds) => match.Progress switch
    {
        QuestProgress.StandbyEscape => seconds switch
        {
            Limits.RaftDeparture => MessageIds.RaftSailsIn15,
            10 => MessageIds.RaftSailsIn10,
            Limits.RaftLastCall => match.Boarding.IsLastCall ? MessageIds.LastCall : MessageIds.RaftSailsIn5,
            _ => null,
        },
        QuestProgress.Raft when match.Elapsed >= match.Rules.Length => seconds switch
        {
            Limits.VictoryTime => MessageIds.MoreTime,
            10 => MessageIds.MoreTime10,
            5 => MessageIds.MoreTime5,
            _ => null,
        },
        _ => null,
    };
}
