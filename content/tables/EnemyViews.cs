namespace Game.Content;

/// <summary>Angles stay below 180 degrees: what an enemy sees is a volume without a hollow.</summary>
internal static class EnemyViews
{
    public static readonly EnemyViewContainer.Row[] Rows =
    [
        new(EnemyViewIds.Narrow, 60),
        new(EnemyViewIds.Wide, 110),
        new(EnemyViewIds.Around, 170),
    ];
}
