/*
 * Holds the placement data of one stage as a single StagePlaces value, without logic of its own.
 * StagePlaces.All takes the value in, and GimmickRows, FacilityRows and EnemyRows flatten its
 * nested lists into location rows with a height of 0. Numbers come from the order of the lists:
 * gimmicks and facilities count from 1 again within each kind, while enemies count through their
 * one list. Occupied gathers the gimmick and facility points, but not the enemy fields.
 */
namespace Game.Content.Stages;

/// <summary>
/// The first island: round, with the raft on its north shore and the camp beside it. Wood grows in the middle, stone lies to the
/// sides, and machine parts only in the far corners. Its weather: StagePlan.cs.
/// </summary>
internal static class MangroveCove
{
    /// <summary>
    /// Order is part of the data. The second palm, (-20.5, 8, 210), becomes Palm number 2 at x
    /// -20.5 and z 8, turned by 210 degrees; an entry put in before it would make it number 3, so
    /// append unless the numbers may shift. List a kind once, since a second group of it would
    /// start again at 1 and repeat numbers. Enemies count across fields: the Hive at (19.5, 7.8) is
    /// number 7, though it is the third Hive. They have no turn.
    /// </summary>
    public static readonly StagePlaces Places = new(StageIds.MangroveCove, "Mangrove Cove")
    {
        Gimmicks =
        [
            (GimmickIds.Palm,
            [
                (-21, 11.5f, 210), (-20.5f, 8, 210), (-17, 12, 315), (-15.5f, 8.5f, 180), (-14, 14, 150), (-13.5f, 11, 180),
                (-10, 11.5f, 225), (6.5f, 12, 180), (10, 14.5f, 0), (10.5f, 11, 90), (15, 10, 255), (15.5f, 8, 105), (17.5f, 8, 105),
                (20.5f, 9.5f, 30),
            ]),
            (GimmickIds.Tree,
            [
                (-21.5f, 5.5f, 240), (-18, 6.5f, 120), (-14, 7, 30), (-10, 1, 120), (-10, 3.5f, 240), (-8, -2, 90),
                (-7.5f, 3.5f, 270), (-7, -5.5f, 165), (-5.5f, 0, 15), (-4, -3.5f, 225), (2.5f, -4.5f, 255), (3.5f, 1, 285),
                (4.5f, -7, 150), (6, -3.5f, 210), (6, 3, 120), (10.5f, 0.5f, 45), (18.5f, -1.5f, 60), (19, 1.5f, 180),
                (20.5f, -4, 210),
            ]),
            (GimmickIds.Rock,
            [
                (-26, -0.5f, 315), (-25, -4, 45), (-22, -6, 105), (-18.5f, -4.5f, 255), (-17.5f, -0.5f, 60),
                (-15, -0.5f, 75), (-14, 3, 345), (-11.5f, -5, 255), (-6.5f, -15.5f, 300), (-6, -8.5f, 45), (-3, -15, 285),
                (-2, -11, 300), (3.5f, -10.5f, 60), (7.5f, -8, 105), (10, -13, 60), (11, -4, 135), (12.5f, -11, 240),
                (15, -2.5f, 15), (17, -11.5f, 45), (17, -5.5f, 0), (17.5f, 11.5f, 195), (19.5f, -13.5f, 45), (20, -8, 105),
                (24, -10.5f, 255),
            ]),
            (GimmickIds.Wreck,
            [
                (-21.5f, -14.5f, 15), (-17.5f, -11.5f, 150), (-13, -13, 30), (-9.5f, -12, 15), (7.5f, -12, 300), (9.5f, -15.5f, 90),
                (21.5f, -0.5f, 135), (24.5f, 0.5f, 315), (25.5f, 5.5f, 105),
            ]),
            (GimmickIds.Snare, [(-19.5f, -13.5f, 210), (-12.5f, -2, 345), (-11, 7, 165), (7.5f, -2, 330), (12, 3, 120), (19, -6, 270)]),
            (GimmickIds.Crate,
            [
                (-27.5f, -2.5f, 75), (-19, -15.5f, 315), (-18.5f, 9.5f, 150), (-10, -3, 240), (-3, -7.5f, 30), (8, 1.5f, 345),
                (12, -16.5f, 120), (20, 11.5f, 75), (22.5f, -14, 165), (24.5f, -2, 345),
            ]),
            (GimmickIds.CrateForTwo, [(-24.4f, 3.6f, 10), (5.6f, -15.4f, 190), (24.6f, -5.4f, 350)]),
            (GimmickIds.Shelter, [(-17.5f, 2.6f, 200), (16.4f, 2.2f, 150)]),
            (GimmickIds.Campfire, [(-4.6f, 15.3f, 180)]),
            (GimmickIds.Distiller, [(5.2f, 14.2f, 210)]),
        ],
        Facilities =
        [
            (FacilityIds.Raft, [(0, 18, 180)]),
            (FacilityIds.Stores, [(-6.5f, 13.4f, 60)]),
            (FacilityIds.Camp, [(-8.8f, 14.6f, 120)]),
            (FacilityIds.Landing, [(0, 8, 0), (-2, 9.4f, 30), (2, 9.4f, 330), (-1.7f, 6.4f, 60), (1.7f, 6.4f, 300)]),
        ],
        Enemies =
        [
            (EnemyFieldIds.Hive, -10.5f, -8.5f),
            (EnemyFieldIds.Hive, 11, -8.2f),
            (EnemyFieldIds.Burrow, -9, 5.5f),
            (EnemyFieldIds.Burrow, 8.8f, 5.2f),
            (EnemyFieldIds.Nest, -23.5f, -8.5f),
            (EnemyFieldIds.Nest, 21.5f, -10.2f),
            (EnemyFieldIds.Hive, 19.5f, 7.8f),
            (EnemyFieldIds.Nest, -3.6f, -12.6f),
        ],
    };
}
