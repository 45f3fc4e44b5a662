namespace Game.Content;

/// <summary>What enemies see. Angles must be below 180 degrees, because a field of view is a convex collider.</summary>
internal static class EnemyViews
{
    public static readonly EnemyViewContainer.Row[] Rows =
    [
        new(EnemyViewIds.Ahead, 110),
    ];
}
