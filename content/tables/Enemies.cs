namespace Game.Content;

/// <summary>
/// The enemies' speeds and senses. A speed is the distance in a thirtieth of a second: .03 is a walk, .1 as fast as a drifter
/// runs.
/// </summary>
internal static class Enemies
{
    public static readonly EnemyContainer.Row[] Rows =
    [
        new(EnemyIds.Bee, "Bee", 1, true, 0.035f, 0.095f, isValidAttack: true, attackInterval: 4, isTargetLock: true),
        new(EnemyIds.Rabbit, "Rabbit", 2, false, 0.03f, 0.12f, EnemyViewIds.Ahead), // who comes from behind can catch it
        new(EnemyIds.Snake, "Snake", 3, true, 0.02f, 0.07f, isValidAttack: true, attackInterval: 3),
    ];
}
