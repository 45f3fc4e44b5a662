namespace Game.Content;

/// <summary>Angles stay below 180 degrees: what an enemy sees is a volume without a hollow.</summary>
internal static class EnemyViews
{
    public const int Narrow = 1, Wide = 2, Around = 3;

    public static readonly EnemyViewContainer.Row[] rows =
    [
        new(Narrow, 60),
        new(Wide, 110),
        new(Around, 170),
    ];
}
