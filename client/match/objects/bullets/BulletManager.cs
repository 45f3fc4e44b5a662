namespace Game;

/// <summary>Makes the bullets of the match and uses them again.</summary>
public partial class BulletManager : ComponentSingleton<BulletManager>
{
    /// <summary>Fires what a motion's event describes.</summary>
    public void CreateBullet(ProceduralEventData.EventInfo info, int userID, ActionObject shooter, Action<BulletObject> onComplete) { }

    /// <summary>Fires a bullet by the name of its data.</summary>
    public void CreateBullet(string name, Vector3 position, Quaternion rotation, int uniqID, int userID, ActionObject shooter,
        Action<BulletObject> onComplete) { }

    public BulletObject CreateBullet(BulletData data, Vector3 position, Quaternion rotation, int uniqID, int userID, IBulletProcessor processor,
        Action<BulletObject> onComplete) => null;

    /// <summary>A bullet that flies, or has hit a player and waits for the damage notice.</summary>
    public BulletObject Get(int uniqID) => null;

    public void Remove(int uniqID) { }

    public void OnDelete(BulletObject bullet) { }
}
