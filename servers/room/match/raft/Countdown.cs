/*
 * While the raft can be boarded, turns the time left in the match into messages to all, and stamps
 * for those on their feet, at a few chosen seconds.
 */
namespace Servers.Matches;

/// <summary>Tells everybody when the raft sails.</summary>
internal sealed class Countdown(Match match)
{
    /// <summary>
    /// The second handled last, with or without a text, so several ticks within it tell only once.
    /// </summary>
    private int told;

    public void Tick()
    {
        if (match.Progress != QuestProgress.StandbyEscape) return;
        // Rounded up: 9.2 seconds left count as 10.
        int seconds = (int)Math.Ceiling(match.EndsAt - match.Now);
        if (seconds == told) return;
        told = seconds;
        if (GetText(seconds) is not int text) return;
        match.TellAll(text);
        // Players who work or fight don't look up at the messages.
        foreach (var player in match.Players)
            if (player is { IsUp: true, IsPsychopath: false }) match.Stamps.Remind(player, StampIds.ToTheRaft);
    }

    /// <summary>
    /// Only exact seconds match, so one that no tick falls into is passed over.
    /// </summary>
    private int? GetText(int seconds) => seconds switch
    {
        Limits.RaftDeparture => MessageIds.RaftSailsIn15,
        10 => MessageIds.RaftSailsIn10,
        Limits.RaftLastCall => match.Boarding.IsLastCall ? MessageIds.LastCall : MessageIds.RaftSailsIn5,
        _ => null,
    };
}
