namespace Game.Content;

/// <summary>Speeds are ways in a thirtieth of a second: .03 is a walk, .1 as fast as a drifter runs.</summary>
internal static class Enemies
{
    public const int Bee = 1, Rabbit = 2, Snake = 3;

    public static readonly EnemyContainer.Row[] rows =
    [
        new(Bee, "Bee", 1, true, 0.035f, 0.095f, EnemyViews.Wide, EnemyViews.Around, true, 2, isTargetLock: true),
        new(Rabbit, "Rabbit", 2, false, 0.03f, 0.12f),
        new(Snake, "Snake", 3, true, 0.02f, 0.07f, EnemyViews.Narrow, EnemyViews.Wide, true, 3),
    ];
}
