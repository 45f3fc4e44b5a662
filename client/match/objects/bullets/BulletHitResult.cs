namespace Game;

public enum BulletHitResult
{
    /// <summary>No hit: the bullet flies on.</summary>
    None,

    /// <summary>The bullet ends and can be used again.</summary>
    ImmediateRemove,

    /// <summary>The bullet ends but stays findable, for the damage notice that will name it.</summary>
    DeferredRemove,
}
