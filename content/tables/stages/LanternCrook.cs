/*
 * Lists by hand where things stand on this island, as one StagePlaces object. For the stages in
 * StagePlaces.All, MasterData writes the gimmick, facility and enemy rows of such an object into
 * tables of their own. The coast is not part of it: MasterData takes the outlines from
 * StageBuilder by the scene. A change to the shape of the island therefore moves nothing here, and
 * the places near the shore have to be checked by hand.
 */
namespace Game.Content.Stages;

/// <summary>The second island: a hook round a bay, with the raft at its inner end. Little wood, much stone and iron. Its weather: StagePlan.cs.</summary>
internal static class LanternCrook
{
    /// <summary>
    /// Gimmicks and facilities are grouped: an id, then all its places, each with two coordinates
    /// and a third number from 0 to 345. Enemies are flat instead, one entry for each place with
    /// the id repeated and no third number, so Nest and Hive each appear four times. The
    /// coordinates run from -27.5 to 28 and from -17 to 16.5. Nothing is relative to anything else:
    /// the five Landing places lie 5.3 to 7.1 from the Raft along the second coordinate, and stay
    /// where they are if only the Raft is moved.
    /// </summary>
    public static readonly StagePlaces Places = new(StageIds.LanternCrook, "Lantern Crook")
    {
        Gimmicks =
        [
            (GimmickIds.Palm,
            [
                (-16.5f, 10, 225), (-14, 2, 315), (-14, 5, 150), (-14, 14.5f, 120), (-11.5f, 1, 150), (-11.5f, 8.5f, 120),
                (-10, -1.5f, 135), (-9.5f, 4.5f, 300), (-6.5f, 2, 240), (7.5f, -2, 180), (9, 1.5f, 45), (11, -1.5f, 300),
                (12, 3, 135), (14, 0.5f, 210), (14, 5.5f, 240), (15, 14, 135), (16, 8, 225), (16.5f, 3.5f, 330),
            ]),
            (GimmickIds.Tree,
            [
                (-22.5f, 8.5f, 120), (-19, 9, 330), (-18, 12.5f, 45), (-17.5f, 5, 270), (-17, -2, 15), (-16, -5, 90),
                (-13.5f, -3, 270), (9.5f, -4.5f, 75), (17.5f, -6.5f, 285), (17.5f, -1.5f, 165), (21, -1.5f, 165),
            ]),
            (GimmickIds.Rock,
            [
                (-27, -1, 210), (-25.5f, -4.5f, 30), (-25, 2, 30), (-22.5f, -12.5f, 45), (-20.5f, -15.5f, 165), (-20.5f, -1, 90),
                (-16.5f, -15.5f, 195), (-12.5f, -13, 75), (-12, -4.5f, 255), (-7, -11, 195), (-6.6f, -5.4f, 45), (-3.5f, -11.5f, 135),
                (-3, -8.5f, 90), (-2.5f, -16, 150), (1.5f, -12, 315), (4, -16, 150), (6, -5.5f, 165), (8, -11, 225),
                (10, -16.5f, 15), (11, -11, 180), (12, -4.5f, 285), (15, -12.5f, 285), (19, -8, 120), (21.5f, -4, 0), (23, -11, 345),
                (23.5f, -7.5f, 255),
            ]),
            (GimmickIds.Wreck,
            [
                (-27.5f, -3.5f, 315), (-24, -2.5f, 345), (-10, -17, 225), (-5, -16, 285), (6.5f, -16, 225), (12, -13, 315),
                (13, -16.5f, 300), (17, 11, 60), (18, 7, 285), (26, 10, 30), (26, 13, 345), (28, 5, 315),
            ]),
            (GimmickIds.Snare,
            [
                (-23.5f, -6, 255), (-12, 3, 90), (-11.5f, -11, 150), (-4, -14, 30), (16, 6, 345), (17.5f, -10.5f, 45), (20, 14, 30),
                (24.5f, -2.5f, 330),
            ]),
            (GimmickIds.Crate,
            [
                (-26.5f, -9.5f, 195), (-23, 11.5f, 60), (-11.5f, -1, 285), (-6, -13, 255), (3, -13.5f, 315), (12.5f, -1, 210),
                (17.5f, 16.5f, 165), (24.5f, -13, 225), (25, 14.5f, 30),
            ]),
            (GimmickIds.CrateForTwo, [(-20.6f, 14.4f, 200), (-18.6f, -11.8f, 10), (5.4f, -12.6f, 0), (22.2f, 15.6f, 180)]),
            (GimmickIds.Shelter, [(-25.6f, 4.4f, 60), (14.6f, -4.2f, 0)]),
            (GimmickIds.Campfire, [(-3.3f, 0.7f, 180)]),
            (GimmickIds.Distiller, [(7, 0, 210)]),
            (GimmickIds.Driftwood,
            [
                (-27.5f, 6, 225), (-26.5f, -11.5f, 345), (-26.5f, 11, 135), (-25.5f, -8, 135), (-13, 10.5f, 285), (-12.5f, -17, 300),
                (-7.5f, -16.5f, 60), (-0.5f, -16.5f, 225), (15.5f, 16, 195), (17.5f, -16, 30), (26, -12, 165), (26.5f, 7.5f, 30),
                (27, -1.5f, 225), (28, 3, 0),
            ]),
        ],
        Facilities =
        [
            (FacilityIds.Raft, [(1.5f, 2.4f, 180)]),
            (FacilityIds.Stores, [(-5.4f, -1, 40)]),
            (FacilityIds.Camp, [(-7.6f, -0.2f, 140)]),
            (FacilityIds.Landing, [(1.5f, -2.9f, 0), (-0.9f, -3.2f, 30), (3.7f, -3.2f, 330), (0.4f, -4.7f, 60), (2.7f, -4.7f, 300)]),
        ],
        Enemies =
        [
            (EnemyFieldIds.Nest, -9.5f, -12.6f),
            (EnemyFieldIds.Nest, 9.5f, -12.4f),
            (EnemyFieldIds.Hive, -25, 9.5f),
            (EnemyFieldIds.Hive, 26.6f, 1.6f),
            (EnemyFieldIds.Burrow, 10.6f, 0.8f),
            (EnemyFieldIds.Nest, 20.5f, -13.4f),
            (EnemyFieldIds.Hive, 17.2f, 14.6f),
            (EnemyFieldIds.Nest, -24.5f, -11.6f),
            (EnemyFieldIds.Hive, -12.4f, 13),
        ],
    };
}
