namespace Game;

/// <summary>The kinds of nodes for enemies. Trees are stored with them.</summary>
public static class EnemyTaskIds
{
    public const int Walk = 1001, Run = 1002, Attack = 1003, DamageStart = 1004, DamageWait = 1005, Dead = 1006;
}
