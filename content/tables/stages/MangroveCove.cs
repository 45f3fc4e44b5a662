namespace Game.Content.Stages;

using Gimmick = Game.Content.Gimmicks;
using Facility = Game.Content.Facilities;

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
        new(Gimmick.Palm, 1, Id, -21, 0, 11.5f, 0, 210),
        new(Gimmick.Palm, 2, Id, -20.5f, 0, 8, 0, 210),
        new(Gimmick.Palm, 3, Id, -17, 0, 12, 0, 315),
        new(Gimmick.Palm, 4, Id, -15.5f, 0, 8.5f, 0, 180),
        new(Gimmick.Palm, 5, Id, -14, 0, 14, 0, 150),
        new(Gimmick.Palm, 6, Id, -13.5f, 0, 11, 0, 180),
        new(Gimmick.Palm, 7, Id, -10, 0, 11.5f, 0, 225),
        new(Gimmick.Palm, 8, Id, 6.5f, 0, 12, 0, 180),
        new(Gimmick.Palm, 9, Id, 10, 0, 14.5f),
        new(Gimmick.Palm, 10, Id, 10.5f, 0, 11, 0, 90),
        new(Gimmick.Palm, 11, Id, 15, 0, 10, 0, 255),
        new(Gimmick.Palm, 12, Id, 15.5f, 0, 8, 0, 105),
        new(Gimmick.Palm, 13, Id, 17.5f, 0, 8, 0, 105),
        new(Gimmick.Palm, 14, Id, 20.5f, 0, 9.5f, 0, 30),

        new(Gimmick.Tree, 1, Id, -21.5f, 0, 5.5f, 0, 240),
        new(Gimmick.Tree, 2, Id, -18, 0, 6.5f, 0, 120),
        new(Gimmick.Tree, 3, Id, -15, 0, -0.5f, 0, 75),
        new(Gimmick.Tree, 4, Id, -14, 0, 3, 0, 345),
        new(Gimmick.Tree, 5, Id, -14, 0, 7, 0, 30),
        new(Gimmick.Tree, 6, Id, -11.5f, 0, -5, 0, 255),
        new(Gimmick.Tree, 7, Id, -10, 0, 1, 0, 120),
        new(Gimmick.Tree, 8, Id, -10, 0, 3.5f, 0, 240),
        new(Gimmick.Tree, 9, Id, -8, 0, -2, 0, 90),
        new(Gimmick.Tree, 10, Id, -7.5f, 0, 3.5f, 0, 270),
        new(Gimmick.Tree, 11, Id, -7, 0, -5.5f, 0, 165),
        new(Gimmick.Tree, 12, Id, -5.5f, 0, 0, 0, 15),
        new(Gimmick.Tree, 13, Id, -4, 0, -3.5f, 0, 225),
        new(Gimmick.Tree, 14, Id, 2.5f, 0, -4.5f, 0, 255),
        new(Gimmick.Tree, 15, Id, 3.5f, 0, 1, 0, 285),
        new(Gimmick.Tree, 16, Id, 4.5f, 0, -7, 0, 150),
        new(Gimmick.Tree, 17, Id, 6, 0, -3.5f, 0, 210),
        new(Gimmick.Tree, 18, Id, 6, 0, 3, 0, 120),
        new(Gimmick.Tree, 19, Id, 10.5f, 0, 0.5f, 0, 45),
        new(Gimmick.Tree, 20, Id, 11, 0, -4, 0, 135),
        new(Gimmick.Tree, 21, Id, 15, 0, -2.5f, 0, 15),
        new(Gimmick.Tree, 22, Id, 17, 0, -5.5f),
        new(Gimmick.Tree, 23, Id, 18.5f, 0, -1.5f, 0, 60),
        new(Gimmick.Tree, 24, Id, 19, 0, 1.5f, 0, 180),
        new(Gimmick.Tree, 25, Id, 20.5f, 0, -4, 0, 210),

        new(Gimmick.Rock, 1, Id, -26, 0, -0.5f, 0, 315),
        new(Gimmick.Rock, 2, Id, -25, 0, -4, 0, 45),
        new(Gimmick.Rock, 3, Id, -22, 0, -6, 0, 105),
        new(Gimmick.Rock, 4, Id, -18.5f, 0, -4.5f, 0, 255),
        new(Gimmick.Rock, 5, Id, -17.5f, 0, -0.5f, 0, 60),
        new(Gimmick.Rock, 6, Id, -6.5f, 0, -15.5f, 0, 300),
        new(Gimmick.Rock, 7, Id, -6, 0, -8.5f, 0, 45),
        new(Gimmick.Rock, 8, Id, -3, 0, -15, 0, 285),
        new(Gimmick.Rock, 9, Id, -2, 0, -11, 0, 300),
        new(Gimmick.Rock, 10, Id, 3.5f, 0, -10.5f, 0, 60),
        new(Gimmick.Rock, 11, Id, 7.5f, 0, -8, 0, 105),
        new(Gimmick.Rock, 12, Id, 10, 0, -13, 0, 60),
        new(Gimmick.Rock, 13, Id, 12.5f, 0, -11, 0, 240),
        new(Gimmick.Rock, 14, Id, 17, 0, -11.5f, 0, 45),
        new(Gimmick.Rock, 15, Id, 17.5f, 0, 11.5f, 0, 195),
        new(Gimmick.Rock, 16, Id, 19.5f, 0, -13.5f, 0, 45),
        new(Gimmick.Rock, 17, Id, 20, 0, -8, 0, 105),
        new(Gimmick.Rock, 18, Id, 24, 0, -10.5f, 0, 255),

        new(Gimmick.Wreck, 1, Id, -21.5f, 0, -14.5f, 0, 15),
        new(Gimmick.Wreck, 2, Id, -17.5f, 0, -11.5f, 0, 150),
        new(Gimmick.Wreck, 3, Id, -13, 0, -13, 0, 30),
        new(Gimmick.Wreck, 4, Id, -9.5f, 0, -12, 0, 15),
        new(Gimmick.Wreck, 5, Id, 7.5f, 0, -12, 0, 300),
        new(Gimmick.Wreck, 6, Id, 9.5f, 0, -15.5f, 0, 90),
        new(Gimmick.Wreck, 7, Id, 21.5f, 0, -0.5f, 0, 135),
        new(Gimmick.Wreck, 8, Id, 24.5f, 0, 0.5f, 0, 315),
        new(Gimmick.Wreck, 9, Id, 25.5f, 0, 5.5f, 0, 105),

        new(Gimmick.Snare, 1, Id, -19.5f, 0, -13.5f, 0, 210),
        new(Gimmick.Snare, 2, Id, -12.5f, 0, -2, 0, 345),
        new(Gimmick.Snare, 3, Id, -11, 0, 7, 0, 165),
        new(Gimmick.Snare, 4, Id, 7.5f, 0, -2, 0, 330),
        new(Gimmick.Snare, 5, Id, 12, 0, 3, 0, 120),
        new(Gimmick.Snare, 6, Id, 19, 0, -6, 0, 270),

        new(Gimmick.Crate, 1, Id, -27.5f, 0, -2.5f, 0, 75),
        new(Gimmick.Crate, 2, Id, -19, 0, -15.5f, 0, 315),
        new(Gimmick.Crate, 3, Id, -18.5f, 0, 9.5f, 0, 150),
        new(Gimmick.Crate, 4, Id, -10, 0, -3, 0, 240),
        new(Gimmick.Crate, 5, Id, -3, 0, -7.5f, 0, 30),
        new(Gimmick.Crate, 6, Id, 8, 0, 1.5f, 0, 345),
        new(Gimmick.Crate, 7, Id, 12, 0, -16.5f, 0, 120),
        new(Gimmick.Crate, 8, Id, 20, 0, 11.5f, 0, 75),
        new(Gimmick.Crate, 9, Id, 22.5f, 0, -14, 0, 165),
        new(Gimmick.Crate, 10, Id, 24.5f, 0, -2, 0, 345),

        new(Gimmick.CrateForTwo, 1, Id, -24.4f, 0, 3.6f, 0, 90),
        new(Gimmick.CrateForTwo, 2, Id, 5.6f, 0, -15.4f, 0, 190),
        new(Gimmick.CrateForTwo, 3, Id, 24.6f, 0, -5.4f, 0, 270),

        new(Gimmick.Shelter, 1, Id, -17.5f, 0, 2.6f, 0, 200),
        new(Gimmick.Shelter, 2, Id, 16.4f, 0, 2.2f, 0, 150),
        new(Gimmick.Campfire, 1, Id, -3.2f, 0, 13.2f),
        new(Gimmick.Distiller, 1, Id, 5.2f, 0, 14.2f, 0, 345),
    ];

    public static readonly FacilityLocationContainer.Row[] facilities =
    [
        new(Facility.Raft, 1, Id, 1, 0, 0, 18, 0, 180),
        new(Facility.Stores, 1, Id, 1, -6.5f, 0, 13.4f, 0, 60),
        new(Facility.Camp, 1, Id, 1, -8.8f, 0, 14.6f, 0, 120),

        new(Facility.Landing, 1, Id, 1, 0, 0, 8),
        new(Facility.Landing, 2, Id, 2, -2, 0, 9.4f, 0, 30),
        new(Facility.Landing, 3, Id, 3, 2, 0, 9.4f, 0, 330),
        new(Facility.Landing, 4, Id, 4, -1.7f, 0, 6.4f, 0, 60),
        new(Facility.Landing, 5, Id, 5, 1.7f, 0, 6.4f, 0, 300),
    ];

    public static readonly EnemyLocationContainer.Row[] enemies =
    [
        new(1, Id, EnemyFields.Hive, -10.5f, 0, -8.5f),
        new(2, Id, EnemyFields.Hive, 11, 0, -8.2f),
        new(3, Id, EnemyFields.Burrow, -9, 0, 5.5f),
        new(4, Id, EnemyFields.Burrow, 8.8f, 0, 5.2f),
        new(5, Id, EnemyFields.Nest, -23.5f, 0, -8.5f),
        new(6, Id, EnemyFields.Nest, 21.5f, 0, -10.2f),
        new(7, Id, EnemyFields.Hive, 19.5f, 0, 7.8f),
        new(8, Id, EnemyFields.Nest, -3.6f, 0, -12.6f),
    ];
}
