namespace Game;

/// <summary>Keys of the table of enemies.</summary>
public static class EnemyIds
{
    public const int Bee = 1, Rabbit = 2, Snake = 3;
}
