namespace Servers.Matches;

/// <summary>
/// The numbers of a match that stand in no table. Times are in seconds, distances in steps of about a metre, shares from 0 to 1.
/// Weapons, buffs, capsules, skills, loot and the points of materials are tables.
/// </summary>
/// <remarks>
/// <para><b>Aims.</b> With a person as a drifter 65 to 80 % of the crews escape, with one as the psychopath 45 to 60 %, on each island 55 to 75 %.
/// The winning side has the best score, and a good loser half as much. "scripts/matches 300" measures it; below 150 matches 10 % is chance.
/// That person is quick: players who brought half as much won half of their matches.</para>
/// <para><b>What turns it:</b> the points in the table of facilities and an island's RepairWorth, the psychopath's health here, and RepairsOfNovices in
/// Handicap for crews without a person. 4 % more points, or 20 less health, let about 10 % more crews escape.</para>
/// </remarks>
public sealed record MatchRules
{
    public static readonly MatchRules Default = new();

    // The match
    public int Length { get; init; } = Limits.MatchLength;
    public float LongestLoading { get; init; } = 60;        // then the match begins without those who still load
    public float LongestAbsence { get; init; } = 60;        // the match ends once no person has been there for this time
    public float StatusInterval { get; init; } = 0.1f;      // between two packets with all places

    // Health
    public int DrifterHealth { get; init; } = 120;
    public int PsychopathHealth { get; init; } = 265;
    public int PsychopathHealthPerPerson { get; init; } = 60; // for each person in the crew beyond the first: people play better than bots
    public float WalkSpeed { get; init; } = 3;
    public float SpeedPerLevel { get; init; } = 0.05f;      // for each level of a character's speed above 2, or less below it
    public float CrawlSpeed { get; init; } = 1;             // on the ground, or poisoned
    public int ExtraPockets { get; init; } = Limits.ExtraPockets; // on top of the character's own

    // Falling
    public float DownTime { get; init; } = World.Constants.player_dead_time_from_weakness; // a fallen player then dies
    public float RescueTime { get; init; } = World.Constants.player_recover_time_from_weakness;
    public float RescueGrace { get; init; } = 0.4f;         // seconds that may be missing when somebody lets go
    public float AloneUpTime { get; init; } = Limits.GetsUpAfter; // after his first fall a player gets up without help
    public float HealthAfterFall { get; init; } = 0.5f;
    public float HealthAfterDefeat { get; init; } = 0.35f;  // of a bot who is the psychopath, so that it pays to strike him down
    public float SafeAtFirst { get; init; } = Limits.SafeAtFirst; // nobody can hurt a player who has just got up without help, or has just come back

    // Blows
    public (int OnGimmicks, int OnPlayers) Hands { get; init; } = (4, 8);
    public int PsychopathHands { get; init; } = 14;         // on players, as much as a knife: others may take all weapons before him
    public float PersonAsPsychopath { get; init; } = 1.25f; // times the damage of his blows to players and the raft: several bots fight better than a person alone
    public float Mercy { get; init; } = 1;                  // between two wounds by the same player, to a player or to the raft
    public float BotsMercy { get; init; } = 1.4f;           // the same for blows of bots, which never tire
    public float BotsMercyOnPsychopath { get; init; } = 1.8f; // two of them strike at once, and he should have time to run
    public float RightTool { get; init; } = 1.5f;           // an axe on wood, a hammer on stone and machines, a knife on enemies
    public float OnRaft { get; init; } = 0.5f;              // share of a weapon's attack that a blow on the raft takes
    public float AxeOnRaft { get; init; } = 0.75f;
    public int AnyOnRaft { get; init; } = 8;                // what every blow on the raft takes on top of that

    // Seconds between two blows, as long as the players' motions take, and how long a motion stops when it hits anything but an enemy
    public float HandSwing { get; init; } = 0.45f;
    public float KnifeSwing { get; init; } = 0.35f;
    public float HeavySwing { get; init; } = 0.51f;         // hammer and axe
    public float BowSwing { get; init; } = 0.55f;
    public float HandStop { get; init; } = 0.07f;
    public float WeaponStop { get; init; } = 0.1f;

    // Food and rest
    public float EatInterval { get; init; } = 1;
    public int RestPerSecond { get; init; } = 8;            // health that a shelter gives

    // When a broken gimmick comes back. Nobody may stand near it.
    public float WoodBack { get; init; } = 40;
    public float StoneBack { get; init; } = 50;
    public float MachineBack { get; init; } = 60;
    public float CrateBack { get; init; } = 90;
    public float BackDistance { get; init; } = 3;
    public int Parcel { get; init; } = ItemIds.Parcel;      // the item that washes ashore

    // What traps do: an efficacy for each kind of gimmick
    public (int Gimmick, int Efficacy)[] Traps { get; init; } =
    [
        (GimmickIds.Mine, EfficacyIds.MineHit), (GimmickIds.Snare, EfficacyIds.SnareHit),
        (GimmickIds.FalseTreasure, EfficacyIds.SnareHit), (GimmickIds.PowderKeg, EfficacyIds.KegHit),
    ];

    // The raft. Its points stand in the table of facilities.
    public float RaftShare { get; init; } = 1;              // of the points in that table
    public int RaftLocks { get; init; } = 4;                // finished parts that nobody can break again
    public float RepairLostPerPerson { get; init; } = 0.05f; // share that each repair loses for each person in the crew beyond the first; without one it gains as much
    public float RepairLuck { get; init; } = 0.14f;         // in each match all repairs count more or less by up to this share
    public float Departure { get; init; } = Limits.RaftDeparture; // after the first is aboard
    public float LastCall { get; init; } = Limits.RaftLastCall; // after nobody is left who could come
    public float BotsWait { get; init; } = 45;              // how long bots let people board first
    public float TimeToBoard { get; init; } = Limits.RaftDeparture; // at least, however late the raft is finished

    public float VictoryTime { get; init; } = Limits.VictoryTime; // more for the raft once the psychopath is dead
    public float LastLook { get; init; } = 4;               // after nobody of the crew can get up any more, or only bots play and the raft is lost
    public int MostCarried { get; init; } = 200;            // points for the raft: more than bots ever carry at once
    public int MostRepairedPerSecond { get; init; } = 8;    // and more than they ever bring for long

    // Crews that have too few points at that time get more for a while. Most have 0.55 to 0.7 of all by then.
    public (float At, float IfBelow, float Share, float Length) RaftBonus { get; init; } = (150, 0.55f, 0.3f, 30);

    // The psychopath gets one of these pairs at random.
    public (int, int)[] Skills { get; init; } =
        [(SkillIds.Mine, SkillIds.Smoke), (SkillIds.Disguise, SkillIds.LastBreath), (SkillIds.SecondSight, SkillIds.Reaper)];
    public (int, int) BotSkills { get; init; } = (SkillIds.Smoke, SkillIds.Reaper);
    public int Reaper { get; init; } = SkillIds.Reaper;     // can be used once, after this time
    public float ReaperReady { get; init; } = 180;
    public float ReaperLater { get; init; } = 40;           // later by up to this, at random, so that nobody knows the moment
    public float ReaperReach { get; init; } = 2;

    // Weather
    public float WeatherShift { get; init; } = 10;          // all weather of a match comes earlier or later by up to this
    public float SquallSpeed { get; init; } = 0.9f;
    public int LightningDamage { get; init; } = 25;
    public float LightningInterval { get; init; } = 4;
    public float LightningReach { get; init; } = 1.5f;

    // Enemies. They wound, only people bring anybody down.
    public EnemyRules[] Enemies { get; init; } =
    [
        new(EnemyIds.Bee, 16, 5),
        new(EnemyIds.Rabbit, 8, 0, Leaves: ItemIds.Herb),
        new(EnemyIds.Snake, 28, 8, Venom: EfficacyIds.SnakeBite, Leaves: ItemIds.Fungus),
    ];
    public int EnemiesStopAt { get; init; } = 60;           // health: half of what a drifter has

    // The money for a match, on top of the fixed sum
    public float MoneyPerPoint { get; init; } = 0.1f;

    /// <summary>Seconds until a broken gimmick of this material is back; 0 for what doesn't come back.</summary>
    public float BackAfter(ItemMaterialType material) => material switch
    {
        ItemMaterialType.Wood => WoodBack,
        ItemMaterialType.Stone => StoneBack,
        ItemMaterialType.Machine => MachineBack,
        ItemMaterialType.Question => CrateBack,
        _ => 0,
    };

    /// <summary>An enemy's venom is an efficacy, its drop an item.</summary>
    public sealed record EnemyRules(int Kind, int Health, int Bite, int Venom = 0, int Leaves = 0);
}
