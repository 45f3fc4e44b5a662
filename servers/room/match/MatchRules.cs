namespace Servers.Matches;

/// <summary>
/// What tunes a match and stands in no table. Times are in seconds, ways in steps of about a metre, shares in parts of one.
/// Weapons, buffs, capsules, skills, loot and the points of materials are tables.
/// </summary>
public sealed record MatchRules
{
    public static readonly MatchRules Default = new();

    // The match
    public int Length { get; init; } = 300;
    public float LongestLoading { get; init; } = 60;        // then the match begins, and the slow ones come in later
    public float LongestAbsence { get; init; } = 60;        // of all people at once; then there is nobody to play for
    public float StatusInterval { get; init; } = 0.1f;      // between two looks at where everybody is

    // Bodies
    public int DrifterHealth { get; init; } = 120;
    public int PsychopathHealth { get; init; } = 180;
    public int PsychopathHealthPerPerson { get; init; } = 60; // for each person, not bot, in the crew beyond the first: people can run from him
    public float WalkSpeed { get; init; } = 3;
    public float SpeedPerLevel { get; init; } = 0.05f;      // more or less for each step of a character's speed from 2
    public float CrawlSpeed { get; init; } = 1;             // on the ground, or poisoned
    public int ExtraPockets { get; init; } = 2;             // on top of the character's own

    // Falling
    public float DownTime { get; init; } = World.Constants.player_dead_time_from_weakness; // then dead
    public float RescueTime { get; init; } = World.Constants.player_recover_time_from_weakness;
    public float AloneUpTime { get; init; } = 20;           // the first fall of everybody: up again without help
    public float HealthAfterFall { get; init; } = 0.5f;

    // Blows
    public (int OnGimmicks, int OnPlayers) Hands { get; init; } = (4, 8);
    public float Mercy { get; init; } = 1;                  // nobody is hurt by the same player more often, nor is the raft
    public float RightTool { get; init; } = 1.5f;           // an axe on wood, a hammer on stone and machines, a knife on enemies
    public float OnFacility { get; init; } = 0.5f;          // share of a weapon's attack that a blow on the raft takes
    public float AxeOnFacility { get; init; } = 0.75f;

    // How soon one blow can follow another in the motions of players, and how long these stop when they hit anything but an enemy
    public float HandSwing { get; init; } = 0.45f;
    public float KnifeSwing { get; init; } = 0.35f;
    public float HeavySwing { get; init; } = 0.51f;         // hammer and axe
    public float BowSwing { get; init; } = 0.55f;
    public float HandStop { get; init; } = 0.07f;
    public float WeaponStop { get; init; } = 0.1f;

    // Food is eaten by itself
    public float EatInterval { get; init; } = 1;
    public int RestPerSecond { get; init; } = 8;            // health that a shelter gives

    // Broken things are back after a while, once nobody stands near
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
    public float FacilityShare { get; init; } = 1;          // of those points that it takes
    public int FacilityLocks { get; init; } = 4;            // parts that are lashed when finished and can't be broken again
    public float RepairLostPerPerson { get; init; } = 0.08f; // of everybody's repairs, for each person in the crew beyond the first
    public float Departure { get; init; } = Limits.RaftDeparture; // after the first is aboard
    public (float At, float IfBelow, float Share, float Length) FacilityBonus { get; init; } = (150, 0.3f, 0.25f, 30); // for crews that are behind

    // What the psychopath can do: one of these pairs, by chance
    public (int, int)[] Skills { get; init; } =
        [(SkillIds.Mine, SkillIds.Smoke), (SkillIds.Disguise, SkillIds.LastBreath), (SkillIds.SecondSight, SkillIds.Reaper)];
    public (int, int) BotSkills { get; init; } = (SkillIds.Smoke, SkillIds.Reaper);
    public int Reaper { get; init; } = SkillIds.Reaper;     // works once, and not before
    public float ReaperReady { get; init; } = 180;
    public float ReaperLater { get; init; } = 40;           // up to so much, by chance: nobody can set his watch by it
    public float ReaperReach { get; init; } = 2;

    // Weather
    public float WeatherShift { get; init; } = 10;          // a match has all its weather earlier or later by up to this
    public float SquallSpeed { get; init; } = 0.9f;
    public int LightningDamage { get; init; } = 25;
    public float LightningInterval { get; init; } = 4;
    public float LightningReach { get; init; } = 1.5f;

    // Enemies. They wound, only people bring anybody down.
    public EnemyRules[] Enemies { get; init; } =
    [
        new(EnemyIds.Bee, 16, 8, 2),
        new(EnemyIds.Rabbit, 8, 0, 1, Leaves: ItemIds.Herb),
        new(EnemyIds.Snake, 28, 12, 3, Venom: EfficacyIds.SnakeBite, Leaves: ItemIds.Toadstool),
    ];
    public int EnemiesStopAt { get; init; } = 30;           // health

    // What money a match brings beside the fixed sum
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
    public sealed record EnemyRules(int Kind, int Health, int Bite, float BiteInterval, int Venom = 0, int Leaves = 0);
}
