using static Game.GlobalEventParameterType;
using static Game.GlobalEventType;

namespace Servers.Matches;

/// <summary>
/// The timetable of a match on one island: when weather, enemies and parcels come, and which tools lie there at the start. Clients
/// don't know it. They are told of each event when it happens.
/// </summary>
public sealed record StagePlan(int Stage)
{
    /// <summary>Seconds after the start at which the enemies of each den wake, in the order of the location table.</summary>
    public float[] EnemiesAt { get; init; } = [];

    /// <summary>Weapons near the camp, fewer than there are players.</summary>
    public (int Item, float X, float Z)[] Tools { get; init; } = [];

    /// <summary>Remote places where a parcel may wash ashore, and the times.</summary>
    public (float X, float Z)[] Shores { get; init; } = [];
    public float[] ParcelsAt { get; init; } = [60, 120, 180, 240];

    public Weather[] Weathers { get; init; } = [];

    /// <summary>
    /// Multiplies the points that a piece adds to the raft. Each piece adds whole points, rounded up, so a small step here changes
    /// much or nothing.
    /// </summary>
    public float RepairWorth { get; init; } = 1;

    /// <summary>Places with a lightning rod. No lightning strikes within their reach.</summary>
    public (float X, float Z, float Reach)[] LightningRods { get; init; } = [];

    public static readonly StagePlan[] All =
    [
        new(StageIds.MangroveCove)
        {
            EnemiesAt = [20, 20, 10, 10, 45, 45, 150, 180],
            Tools = [(ItemIds.Axe, -4.2f, 9.6f), (ItemIds.Hammer, 4.4f, 10.2f), (ItemIds.Knife, -6.4f, 7.4f), (ItemIds.Knife, 5.2f, 6.4f)],
            Shores = [(-28, -5), (30, -9), (14, 17), (-1, -18)],
            Weathers = [new(Fog, 160, 168, 24, OffCompass)],
            RepairWorth = 0.84f,
        },
        new(StageIds.LanternCrook)
        {
            EnemiesAt = [25, 25, 15, 15, 5, 60, 120, 120, 170],
            Tools = [(ItemIds.Hammer, -4.6f, -4.8f), (ItemIds.Bow, 7.4f, -4.6f), (ItemIds.Knife, 8.6f, -1.4f), (ItemIds.Axe, -2.4f, -5.8f)],
            Shores = [(-28.5f, -6), (28, 9.5f), (8, -16.5f), (-13.5f, 17)],
            Weathers = [new(Trunade, 62, 70, 20), new(HeavyRain, 132, 140, 35, Explosion), new(Fog, 215, 222, 22, OffCompass)],
            RepairWorth = 0.57f,
            LightningRods = [(-17, 17, 7), (26.6f, -6.6f, 7)],
        },
    ];

    /// <summary>A weather, when it is announced and when it comes. Clients are told its effects.</summary>
    public sealed record Weather(GlobalEventType Type, float WarnAt, float At, float Length, params GlobalEventParameterType[] With);
}
