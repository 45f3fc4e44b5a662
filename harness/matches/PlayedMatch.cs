using System.Text;
using System.Text.Json.Serialization;

namespace Harness;

/// <summary>The result of one match, a line of the table.</summary>
public sealed class PlayedMatch
{
    public int Seed { get; set; }

    /// <summary>The island.</summary>
    public int Stage { get; set; }

    /// <summary>The person was the psychopath.</summary>
    public bool IsPsychopath { get; set; }

    /// <summary>How it ended; null when it had no result.</summary>
    public QuestProgress? End { get; set; }

    /// <summary>In seconds.</summary>
    public int Length { get; set; }

    /// <summary>Percent of the repair.</summary>
    public int Raft { get; set; }

    public Part[] Players { get; set; } = [];

    /// <summary>Logged errors.</summary>
    public List<string> Errors { get; set; } = [];

    /// <summary>Bots that trembled, stood still for too long, or ran to and fro.</summary>
    public List<string> Oddities { get; set; } = [];

    public List<Fall> Falls { get; set; } = [];

    /// <summary>How items and capsules were used, by their names and owners.</summary>
    public Dictionary<string, Usage> Usages { get; set; } = [];

    /// <summary>
    /// Strange behaviour of bots, such as working beside a fight: for each kind the seconds that all bots spent on it.
    /// </summary>
    public Dictionary<string, int> Habits { get; set; } = [];

    // Pieces that were brought to the raft
    public int Wood { get; set; }
    public int Stone { get; set; }
    public int Machine { get; set; }

    /// <summary>Somebody went down, or died.</summary>
    public sealed record Fall(int Second, float X, float Z, bool IsPsychopath, bool IsDeath, string Cause);

    /// <summary>
    /// How often an item was picked up, eaten or used up, and struck somebody; and for how many seconds a weapon was held.
    /// </summary>
    public sealed class Usage
    {
        public int Taken { get; set; }
        public int Eaten { get; set; }
        public int Held { get; set; }
        public int Hits { get; set; }
    }

    /// <summary>A bot of the crew, the person, the psychopath.</summary>
    public static readonly string[] Owners = ["/crew", "/person", "/psychopath"];

    /// <summary>What a player has done.</summary>
    public sealed record Part(string Name, bool IsPsychopath, bool HasEscaped, int DiedAt, int Repaired, int Falls, int Blows, int RaftDamage, int Rescues, int Score);

    [JsonIgnore]
    public bool IsFlawless => End is not null && Errors.Count == 0 && Oddities.Count == 0;

    /// <summary>Counts an item under its true name, which only the psychopath sees.</summary>
    public Usage Count(int item, PlayerManager.PlayerInfo by) => Count(ItemContainer.instance.Get(item).GetItemNameBySpecificRole(PlayerType.Psychopath), by);
    public Usage CountCapsule(int capsule, PlayerManager.PlayerInfo by) => Count(CapsuleContainer.instance.Get(capsule).name, by);

    public static string NameOf(int userId) => userId == PlayerManager.instance.selfPlayer?.id ? "You" : PlayerManager.instance.GetPlayer(userId)?.data.name ?? "";

    public static string Heading => $"{"seed",5} {"island",6} {"outcome",-8} {"time",4} {"raft",5} {"away",4} {"dead",4}  who did what";

    public override string ToString()
    {
        var crew = Players.Where(static player => !player.IsPsychopath).ToArray();
        string outcome = End switch { QuestProgress.Escape => "escaped", null => "NONE", _ => "lost" };
        int escaped = crew.Count(static player => player.HasEscaped), dead = crew.Count(static player => player.DiedAt > 0);
        var line = new StringBuilder($"{Seed,5} {Stage,6} {outcome,-8} {Length / 60}:{Length % 60:00} {Raft,4}% {escaped,4} {dead,4}  ");
        line.AppendJoin(", ", Players.Select(Describe));
        foreach (string text in Oddities) line.Append($"\n        {text}");
        foreach (string text in Errors) line.Append($"\n        error: {text.Split('\n')[0]}");
        return line.ToString();
    }

    private Usage Count(string name, PlayerManager.PlayerInfo by)
    {
        name += Owners[by.data.type == PlayerType.Psychopath ? 2 : by.botCtrl == null ? 1 : 0];
        return Usages.TryGetValue(name, out var usage) ? usage : Usages[name] = new();
    }

    private static string Describe(Part player)
    {
        var text = new StringBuilder(player.Name);
        if (player.IsPsychopath) text.Append('*');
        if (player.Repaired > 0) text.Append($" +{player.Repaired}");
        if (player.RaftDamage > 0) text.Append($" -{player.RaftDamage}");
        if (player.Blows > 0) text.Append($" hits {player.Blows}");
        if (player.Falls > 0) text.Append($" fells {player.Falls}");
        if (player.Rescues > 0) text.Append($" helps {player.Rescues}");
        if (player.DiedAt > 0) text.Append($" dies {player.DiedAt / 60}:{player.DiedAt % 60:00}");
        text.Append($" = {player.Score}");
        return text.ToString();
    }
}
