namespace Game.Content;

internal static class EnemyFields
{
    public static readonly EnemyFieldContainer.Row[] Rows =
    [
        //                   appears, of how many, roams, watches, moving, chases
        new(EnemyFieldIds.Hive, 1, EnemyIds.Bee, 14, 1, 4, 5, false, 9), // bees guard their hive, and follow nobody across the island
        new(EnemyFieldIds.Burrow, 2, EnemyIds.Rabbit, 14, 1, 5, 4, true, 6),
        new(EnemyFieldIds.Nest, 3, EnemyIds.Snake, 14, 1, 3, 4, false, 6),
    ];
}
