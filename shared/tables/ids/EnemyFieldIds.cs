namespace Game;

/// <summary>Keys of the table of enemy fields: where enemies live.</summary>
public static class EnemyFieldIds
{
    public const int Hive = 1, Burrow = 2, Nest = 3;
}
