namespace Game;

/// <summary>A kind of bullet: how it looks, how big it is, how it flies.</summary>
public partial class BulletData : DataAsset
{
    /// <summary>The visible part, copied under the bullet.</summary>
    [Saved] public SceneObject model;

    // The capsule that hits
    [Saved] public float radius;
    [Saved] public float height;
    [Saved] public Vector3 colliderOffset;

    /// <summary>Seconds of flight.</summary>
    [Saved] public float life = 1;

    /// <summary>The first hit ends the flight.</summary>
    [Saved] public bool isHitDestroy = true;

    /// <summary>Units a second.</summary>
    [Saved] public float speed = 1;

    /// <summary>Factor of the speed over the life from 0 to 1.</summary>
    [Saved] public Curve speedAnim = Curve.Constant(1);

    /// <summary>Stored with the data, but without effect: there is only one kind so far.</summary>
    [Saved] public BulletType type;

    public enum BulletType { Nomal }
}
