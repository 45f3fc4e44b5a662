using Gimmick = Game.Content.Gimmicks;
using Facility = Game.Content.Facilities;

namespace Game.Content.Stages;

/// <summary>
/// The first stage: 60 by 40, the sea beyond z 19, the raft on its shore and the camp beside it. Wood grows in the middle,
/// stone lies to the sides, and machine parts only in the far corners.
/// </summary>
internal static class MangroveCove
{
    public const int Id = 1;
    public const string Name = "Mangrove Cove";

    /// <summary>Kind, number, stage, then the place and the turn.</summary>
    public static readonly GimmickLocationContainer.Row[] gimmicks =
    [
        new(Gimmick.Palm, 1, Id, -25.5f, 0, 13.5f, 0, 345),
        new(Gimmick.Palm, 2, Id, -25, 0, 10.5f, 0, 240),
        new(Gimmick.Palm, 3, Id, -22, 0, 11.5f, 0, 75),
        new(Gimmick.Palm, 4, Id, -18.5f, 0, 14, 0, 60),
        new(Gimmick.Palm, 5, Id, -15, 0, 14, 0, 165),
        new(Gimmick.Palm, 6, Id, -11, 0, 15.5f, 0, 135),
        new(Gimmick.Palm, 7, Id, 8, 0, 12.5f, 0, 75),
        new(Gimmick.Palm, 8, Id, 9, 0, 10.5f, 0, 240),
        new(Gimmick.Palm, 9, Id, 10.5f, 0, 13, 0, 75),
        new(Gimmick.Palm, 10, Id, 13.5f, 0, 12, 0, 30),
        new(Gimmick.Palm, 11, Id, 15.5f, 0, 14, 0, 45),
        new(Gimmick.Palm, 12, Id, 17, 0, 15, 0, 180),
        new(Gimmick.Palm, 13, Id, 21, 0, 12, 0, 225),
        new(Gimmick.Palm, 14, Id, 27.5f, 0, 10.5f, 0, 90),

        new(Gimmick.Tree, 1, Id, -22.5f, 0, -4.5f, 0, 135),
        new(Gimmick.Tree, 2, Id, -18, 0, -1.5f, 0, 60),
        new(Gimmick.Tree, 3, Id, -16, 0, -12.5f, 0, 15),
        new(Gimmick.Tree, 4, Id, -14, 0, -1, 0, 225),
        new(Gimmick.Tree, 5, Id, -11.5f, 0, 1.5f, 0, 150),
        new(Gimmick.Tree, 6, Id, -9, 0, -10, 0, 15),
        new(Gimmick.Tree, 7, Id, -8.5f, 0, 0.5f, 0, 285),
        new(Gimmick.Tree, 8, Id, -8, 0, 3.5f, 0, 300),
        new(Gimmick.Tree, 9, Id, -3.5f, 0, -13.5f, 0, 180),
        new(Gimmick.Tree, 10, Id, 0, 0, -18, 0, 30),
        new(Gimmick.Tree, 11, Id, 4, 0, -12, 0, 330),
        new(Gimmick.Tree, 12, Id, 4.5f, 0, -9.5f, 0, 285),
        new(Gimmick.Tree, 13, Id, 5.5f, 0, -16.5f, 0, 330),
        new(Gimmick.Tree, 14, Id, 6, 0, 3, 0, 75),
        new(Gimmick.Tree, 15, Id, 8.5f, 0, -17.5f, 0, 300),
        new(Gimmick.Tree, 16, Id, 9, 0, 2.5f, 0, 105),
        new(Gimmick.Tree, 17, Id, 10.5f, 0, -9, 0, 285),
        new(Gimmick.Tree, 18, Id, 11, 0, 5.5f, 0, 180),
        new(Gimmick.Tree, 19, Id, 13, 0, -10.5f, 0, 285),
        new(Gimmick.Tree, 20, Id, 14, 0, 4, 0, 90),
        new(Gimmick.Tree, 21, Id, 15.5f, 0, -0.5f, 0, 225),
        new(Gimmick.Tree, 22, Id, 17.5f, 0, 4.5f, 0, 75),
        new(Gimmick.Tree, 23, Id, 19.5f, 0, -2.5f, 0, 270),
        new(Gimmick.Tree, 24, Id, 20, 0, 1.5f, 0, 90),

        new(Gimmick.Rock, 1, Id, -27.5f, 0, -4.5f, 0, 15),
        new(Gimmick.Rock, 2, Id, -27, 0, 2.5f, 0, 180),
        new(Gimmick.Rock, 3, Id, -23, 0, 7, 0, 240),
        new(Gimmick.Rock, 4, Id, -19.5f, 0, 0.5f, 0, 75),
        new(Gimmick.Rock, 5, Id, -18.5f, 0, -10, 0, 180),
        new(Gimmick.Rock, 6, Id, -18.5f, 0, 2.5f, 0, 165),
        new(Gimmick.Rock, 7, Id, -16.5f, 0, 1, 0, 45),
        new(Gimmick.Rock, 8, Id, -12, 0, -12, 0, 60),
        new(Gimmick.Rock, 9, Id, -10, 0, -15.5f, 0, 105),
        new(Gimmick.Rock, 10, Id, -6.5f, 0, -15, 0, 345),
        new(Gimmick.Rock, 11, Id, -6, 0, -11, 0, 90),
        new(Gimmick.Rock, 12, Id, -4, 0, -18, 0, 15),
        new(Gimmick.Rock, 13, Id, 12, 0, -14.5f, 0, 255),
        new(Gimmick.Rock, 14, Id, 15.5f, 0, -19, 0, 315),
        new(Gimmick.Rock, 15, Id, 16.5f, 0, -12, 0, 15),
        new(Gimmick.Rock, 16, Id, 21, 0, -14.5f, 0, 315),
        new(Gimmick.Rock, 17, Id, 22.5f, 0, -18.5f, 0, 150),
        new(Gimmick.Rock, 18, Id, 24, 0, -13, 0, 45),

        new(Gimmick.Wreck, 1, Id, -26, 0, -12.5f, 0, 180),
        new(Gimmick.Wreck, 2, Id, -23, 0, -15.5f, 0, 285),
        new(Gimmick.Wreck, 3, Id, -20, 0, -15.5f, 0, 210),
        new(Gimmick.Wreck, 4, Id, 13, 0, -17.5f, 0, 255),
        new(Gimmick.Wreck, 5, Id, 22.5f, 0, 3.5f, 0, 300),
        new(Gimmick.Wreck, 6, Id, 24, 0, 10.5f, 0, 135),
        new(Gimmick.Wreck, 7, Id, 26, 0, 6.5f, 0, 300),
        new(Gimmick.Wreck, 8, Id, 26.5f, 0, 3, 0, 195),

        new(Gimmick.Snare, 1, Id, -23, 0, -12, 0, 135),
        new(Gimmick.Snare, 2, Id, -18, 0, -14, 0, 270),
        new(Gimmick.Snare, 3, Id, -13.5f, 0, -8.5f, 0, 105),
        new(Gimmick.Snare, 4, Id, -11.5f, 0, -2, 0, 195),
        new(Gimmick.Snare, 5, Id, 8.5f, 0, 5, 0, 180),
        new(Gimmick.Snare, 6, Id, 19, 0, -8.5f, 0, 315),

        new(Gimmick.Crate, 1, Id, -26, 0, -2.5f, 0, 165),
        new(Gimmick.Crate, 2, Id, -24.5f, 0, 3.5f, 0, 210),
        new(Gimmick.Crate, 3, Id, -19.5f, 0, 11.5f, 0, 240),
        new(Gimmick.Crate, 4, Id, -14.5f, 0, -11, 0, 210),
        new(Gimmick.Crate, 5, Id, -3, 0, 2.5f, 0, 75),
        new(Gimmick.Crate, 6, Id, 22.5f, 0, 1, 0, 0),
        new(Gimmick.Crate, 7, Id, 25.5f, 0, 0.5f, 0, 0),
        new(Gimmick.Crate, 8, Id, 26, 0, -2, 0, 285),
        new(Gimmick.Crate, 9, Id, 26.5f, 0, -16, 0, 225),
        new(Gimmick.Crate, 10, Id, 26.5f, 0, -5, 0, 210),

        new(Gimmick.CrateForTwo, 1, Id, -26, 0, 6, 0, 105),
        new(Gimmick.CrateForTwo, 2, Id, -15, 0, -18.5f, 0, 210),
        new(Gimmick.CrateForTwo, 3, Id, -14.5f, 0, -15, 0, 285),

        new(Gimmick.Shelter, 1, Id, -22, 0, 2, 0, 210),
        new(Gimmick.Shelter, 2, Id, -14.5f, 0, 5, 0, 75),

        new(Gimmick.Campfire, 1, Id, -3, 0, 13.5f),
        new(Gimmick.Distiller, 1, Id, 5.5f, 0, 15, 0, 345),
        new(Gimmick.Idol, 1, Id, 0, 0, -16.5f),
    ];

    public static readonly FacilityLocationContainer.Row[] facilities =
    [
        new(Facility.Raft, 1, Id, 1, 0, 0, 18, 0, 180),
        new(Facility.Stores, 1, Id, 1, -5, 0, 11.5f, 0, 60),
        new(Facility.Camp, 1, Id, 1, -7, 0, 13, 0, 120),

        new(Facility.Landing, 1, Id, 1, 0, 0, 8),
        new(Facility.Landing, 2, Id, 2, -2, 0, 9, 0, 30),
        new(Facility.Landing, 3, Id, 3, 2, 0, 9, 0, 330),
        new(Facility.Landing, 4, Id, 4, -1.5f, 0, 6.5f, 0, 60),
        new(Facility.Landing, 5, Id, 5, 1.5f, 0, 6.5f, 0, 300),
    ];

    public static readonly EnemyLocationContainer.Row[] enemies =
    [
        new(1, Id, EnemyFields.Hive, -13, 0, -5),
        new(2, Id, EnemyFields.Hive, 14, 0, -1),
        new(3, Id, EnemyFields.Burrow, -9, 0, 5),
        new(4, Id, EnemyFields.Burrow, 8, 0, 5),
        new(5, Id, EnemyFields.Nest, -24, 0, -12),
        new(6, Id, EnemyFields.Nest, 22, 0, -14),
    ];
}
