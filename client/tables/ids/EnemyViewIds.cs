namespace Game;

/// <summary>Keys of the table of enemy views: how widely they see.</summary>
public static class EnemyViewIds
{
    public const int Ahead = 1;
}
