namespace Game;

/// <summary>Keys of the table of enemy views: how widely they see.</summary>
public static class EnemyViewIds
{
    public const int Narrow = 1, Wide = 2, Around = 3;
}
