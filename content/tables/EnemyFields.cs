namespace Game.Content;

internal static class EnemyFields
{
    public const int Hive = 1, Burrow = 2, Nest = 3;

    public static readonly EnemyFieldContainer.Row[] rows =
    [
        //                   appears, of how many, roams, watches, moving, chases
        new(Hive, 1, Enemies.Bee, 14, 1, 4, 5, true, 9),
        new(Burrow, 2, Enemies.Rabbit, 14, 1, 5, 4, true, 6),
        new(Nest, 3, Enemies.Snake, 14, 1, 3, 4, false, 6),
    ];
}
