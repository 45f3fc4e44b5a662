namespace Game;

/// <summary>A flying shot. It asks its shooter whether what it touches counts as hit.</summary>
public partial class BulletObject : Component
{
    public int uniqID { get; private set; }

    /// <summary>Who shot.</summary>
    public int userID { get; private set; }

    public BulletControllerBase controller { get; private set; }
    public BulletData data { get; private set; }

    public virtual void Initialize(BulletData data, Vector3 position, Quaternion rotation, int uniqID, int userID, IBulletProcessor processor,
        Action<BulletObject> onComplete) { }

    /// <param name="removeNow">The bullet can be used again at once.</param>
    public virtual void OnEnd(bool removeNow) { }
}
