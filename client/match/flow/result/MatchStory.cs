using MonitorPlayerData = Game.InGamePlayerMonitorItem.MonitorPlayerData;

namespace Game;

/// <summary>Writes one line about a match: how close it was, or who was left behind.</summary>
public sealed class MatchStory(Func<string, string> texts)
{
    private const int minute = 60;

    // Percent of the raft from which those who were left behind read how little was missing, and the psychopath how close it was
    private const int almostDone = 85, almostLost = 95;

    /// <param name="missingPoints">What the raft still needed.</param>
    /// <param name="logPoints">What a log of the reader's is worth.</param>
    /// <param name="remainTime">Seconds on the clock as the raft left.</param>
    public string Tell(MonitorPlayerData[] players, MonitorPlayerData self, int percent, int missingPoints, int logPoints, int remainTime)
    {
        var crew = Array.FindAll(players, static player => player is { isPsychopath: false });
        var leftBehind = Array.FindAll(crew, static player => !player.isEscaped);
        int sailed = crew.Length - leftBehind.Length;
        bool isBeaten = Array.Exists(players, static player => player is { isPsychopath: true, isDead: true });
        if (sailed == 0) return percent >= 100 ? texts("NobodyAboard") : self.isPsychopath ? TellStop(percent, isBeaten) : TellMissing(percent, missingPoints, logPoints, isBeaten);
        if (self.isPsychopath) return Format("OthersSailed", Number(sailed), Clock(remainTime));
        if (!self.isEscaped) return texts("SailedWithoutYou");
        if (leftBehind.Length == 0) return Format("AllSailed", Clock(remainTime));
        string line = sailed == 1 ? Format("YouAloneSailed", Clock(remainTime)) : Format("SomeSailed", Number(sailed), Clock(remainTime));
        return line + " " + Format("DidNotMakeIt", Names(leftBehind));
    }

    private string TellMissing(int percent, int missingPoints, int logPoints, bool isBeaten)
    {
        if (percent < almostDone || logPoints <= 0) return Format(isBeaten ? "BeatenButRaftDone" : "RaftDone", percent.ToString());
        int logs = int.Max((missingPoints + logPoints - 1) / logPoints, 1);
        return (isBeaten ? texts("Beaten") : Format("RaftDone", percent.ToString())) + " " + (logs == 1 ? texts("OneMoreLog") : Format("MoreLogs", Number(logs)));
    }

    private string TellStop(int percent, bool isBeaten) =>
        Format(isBeaten ? "BeatenButRaftStopped" : "RaftStopped", percent.ToString()) + (percent < almostLost ? "" : " " + texts("ThatWasClose"));

    private string Clock(int seconds) =>
        seconds >= minute ? $"{seconds / minute}:{seconds % minute:00}" : seconds > 1 ? Format("Seconds", seconds.ToString()) : texts(seconds == 1 ? "OneSecond" : "NoSecond");

    /// <summary>As a word, up to ten.</summary>
    private string Number(int number) => texts("Numbers").Split(' ') is var words && number <= words.Length ? words[number - 1] : number.ToString();

    private string Names(MonitorPlayerData[] players)
    {
        string[] names = Array.ConvertAll(players, static player => TextMarkup.Escape(player.userName));
        return names.Length == 1 ? names[0] : Format("And", string.Join(", ", names[..^1]), names[^1]);
    }

    private string Format(string text, params object[] values) => string.Format(texts(text), values);
}
