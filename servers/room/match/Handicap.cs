namespace Servers.Matches;

/// <summary>
/// All that makes a match easier for beginners, and for people who have lost their last ones. A player on the levels after a beginner's counts
/// partly as one, so that no match is suddenly much harder than the last. "scripts/matches 60 1 0 1 drifter" plays first matches, with a person
/// who mostly looks around: most of these crews should escape.
/// </summary>
internal sealed class Handicap
{
    // The share of a beginner's advantages that is left on the first level after them, and what each further level takes from it
    private const float FirstAfter = 0.85f, LessEachLevel = 0.05f;

    /// <summary>What a beginner brings to the raft, as a share of what a bot does.</summary>
    private const float BeginnersShare = 0.35f;

    // What each match that a person of the crew has lost in a row adds to the factor on repairs
    private const float RepairsPerLoss = 0.05f;
    private const int MostLosses = 4;

    /// <summary>Factor on the repairs of a crew in which nobody knows the game: bots alone, or with beginners. It brings less than others.</summary>
    private const float RepairsOfNovices = 1.6f;

    /// <summary>The same in the scripted battles, which nearly every crew wins: the raft should sail with less than a minute left.</summary>
    private const float RepairsInScript = 1.4f;

    /// <summary>What a psychopath who is a beginner has on top of the usual health.</summary>
    private const int BeginnersMoreHealth = 40;

    /// <summary>Up to this level a psychopath who is a bot follows a script, and carries no weapon.</summary>
    private const int ScriptedLevel = 2;

    // The psychopath without a weapon has harder hands, and more health than usual.
    private const int UnarmedHands = 20, UnarmedMoreHealth = 75;

    private const float BotsMercyOnBeginners = 2;

    // Nobody loses one of his first matches at a single stroke.
    private static readonly (int, int) skillsAgainstBeginners = (SkillIds.Smoke, SkillIds.Mine);

    private readonly MatchPlayer[] players;

    public Handicap(MatchPlayer[] players, IReadOnlyList<MatchSeat> seats)
    {
        this.players = players;
        float beginners = 0;
        int people = 0, losses = 0;
        foreach (var player in players)
        {
            if (player.IsPsychopath || player.IsBot) continue;
            float learning = LearningOf(player);
            beginners += learning;
            Experienced += 1 - learning;
            people++;
            losses += Math.Min(seats[player.Index].LossesInARow, MostLosses);
        }
        Repairs = (1 + RepairsPerLoss * losses / Math.Max(people, 1)) / (1 - (1 - BeginnersShare) * beginners / Math.Max(players.Length - 1, 1));
        if (Experienced == 0) Repairs *= IsScripted ? RepairsInScript : RepairsOfNovices;
    }

    /// <summary>People among the drifters who know the game.</summary>
    public float Experienced { get; }

    /// <summary>Factor on the points of each repair.</summary>
    public float Repairs { get; }

    /// <summary>A person in one of his first matches.</summary>
    public static bool IsBeginner(MatchPlayer player) => !player.IsBot && player.User.level > 0 && player.User.level <= World.Constants.beginner_max_level;

    public int MoreHealthOf(MatchPlayer player) =>
        IsUnarmed(player) ? UnarmedMoreHealth : player.IsPsychopath && IsBeginner(player) ? BeginnersMoreHealth : 0;

    /// <summary>The damage of a player's bare hands to others.</summary>
    public int HandsOf(MatchPlayer player, MatchRules rules) =>
        IsUnarmed(player) ? UnarmedHands : player.IsPsychopath ? rules.PsychopathHands : rules.Hands.OnPlayers;

    /// <summary>The seconds between two blows of a bot that harm a player. Beginners need time to notice them.</summary>
    public static float BotsMercyOn(MatchPlayer victim, MatchRules rules) =>
        IsBeginner(victim) ? BotsMercyOnBeginners : victim.IsPsychopath ? rules.BotsMercyOnPsychopath : rules.BotsMercy;

    public (int, int) SkillsOfBot(MatchRules rules) =>
        Array.Exists(players, static player => !player.IsPsychopath && IsBeginner(player)) ? skillsAgainstBeginners : rules.BotSkills;

    private bool IsUnarmed(MatchPlayer player) => IsScripted && player.IsPsychopath;

    // Only a bot follows the script. The client that runs it decides by its own player's level. At the start that is the first one.
    private bool IsScripted => Array.Exists(players, static player => player is { IsPsychopath: true, IsBot: true })
        && Array.Find(players, static player => !player.IsBot) is { } host && IsBeginner(host) && host.User.level <= ScriptedLevel;

    private static float LearningOf(MatchPlayer player)
    {
        if (IsBeginner(player)) return 1;
        int levels = player.User.level - World.Constants.beginner_max_level;
        return levels > 0 ? Math.Max(FirstAfter - (levels - 1) * LessEachLevel, 0) : 0;
    }
}
