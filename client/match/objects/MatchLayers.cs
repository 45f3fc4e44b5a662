namespace Game;

/// <summary>The physics layers of a match and which of them know of each other.</summary>
public static class MatchLayers
{
    /// <summary>Floors, for rays from above. Nothing collides with them, because characters keep their height.</summary>
    public const int Floor = 11, Ground = 12;

    public const int Player = 10;
    public const int Dead = 13;

    /// <summary>Players of this client while they walk through others who hold them up</summary>
    public const int Slipping = 14;

    /// <summary>Blows and arrows of players, and those of everybody else</summary>
    public const int PlayerAttack = 16, EnemyAttack = 17;

    /// <summary>Characters that another client moves</summary>
    public const int Synced = 20;

    /// <summary>Buttons that hang in the world; for rays only.</summary>
    public const int Touch = 21;

    /// <summary>Where lightning strikes; for rays only.</summary>
    public const int LightningRod = 23;

    public const int Item = 25;

    /// <summary>Areas that tell a player that something is near.</summary>
    public const int Notify = 26;

    public const int GroundMask = 1 << Ground;

    public static void Apply()
    {
        var matrix = Physics.LayerMatrix;
        foreach (int layer in (ReadOnlySpan<int>)[Floor, Ground, Dead, Touch, LightningRod])
            for (int other = 0; other < 32; other++) matrix[layer, other] = false;

        foreach (int attack in (ReadOnlySpan<int>)[PlayerAttack, EnemyAttack])
            foreach (int other in (ReadOnlySpan<int>)[PlayerAttack, EnemyAttack, Item, Notify]) matrix[attack, other] = false;
        matrix[Item, Notify] = matrix[Item, Item] = matrix[Notify, Notify] = false;

        matrix[Slipping, Player] = matrix[Slipping, Slipping] = matrix[Slipping, Synced] = false;

        // Characters that another client moves can't be blocked, because there they may be somewhere else already.
        matrix[Synced, Synced] = matrix[Synced, Player] = false;
    }
}
