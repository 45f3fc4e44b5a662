/*
 * Bullet data are loaded by name and kept in a dictionary, and bullets that are done go to a store
 * of spares sorted by their data. A shot takes a spare of its kind if there is one and otherwise
 * makes a new object. Shots by event or by name end in Fire, which also sets the layer; the
 * overload that takes the data itself leaves the layer alone. A bullet stays in the list of used
 * ones until BulletObject.OnEnd hands it back through OnDelete.
 */
namespace Game;

/// <summary>Makes the bullets of the match and uses them again.</summary>
public partial class BulletManager : ComponentSingleton<BulletManager>
{
    // Arrows that wait for the first archers
    private const int preparedArrows = 4;

    /// <summary>
    /// Also holds bullets that have ended with DeferredRemove: they are inactive, but Get must find
    /// them until Remove is called.
    /// </summary>
    private readonly List<BulletObject> useBullets = new(8);
    private readonly Dictionary<string, BulletData> datas = new();
    private AssetLoader loader;
    private SpareObjects<BulletData> spare;

    /// <summary>Fires what a motion's event describes, from a place seen from the shooter.</summary>
    public void CreateBullet(ProceduralEventData.EventInfo info, int userID, ActionObject shooter, Action<BulletObject> onComplete)
    {
        var place = new Vector3(info.GetFloatParamSafe(0), info.GetFloatParamSafe(1), info.GetFloatParamSafe(2));
        var turn = Rotation3.Euler(new Vector3(info.GetFloatParamSafe(3), info.GetFloatParamSafe(4), info.GetFloatParamSafe(5)));
        var from = shooter.Transform;
        // The turn comes second in the product, so its angles count from where the shooter looks.
        CreateBullet(info.GetStringParamSafe(0), from.ToWorld(place), from.Rotation * turn, info.GetIntParamSafe(0),
            userID, shooter, onComplete);
    }

    /// <summary>Fires a bullet by the name of its data; the first of a name has to wait for them.</summary>
    public void CreateBullet(string name, Vector3 position, Quaternion rotation, int uniqID, int userID, ActionObject shooter,
        Action<BulletObject> onComplete)
    {
        // With known data, onComplete runs before this call returns. Otherwise it runs in a later
        // frame, or not at all if loading fails.
        if (datas.TryGetValue(name, out var data)) Fire(data, position, rotation, uniqID, userID, shooter, onComplete);
        else Run(LoadAndFire(name, position, rotation, uniqID, userID, shooter, onComplete));
    }

    public BulletObject CreateBullet(BulletData data, Vector3 position, Quaternion rotation, int uniqID, int userID, IBulletProcessor processor,
        Action<BulletObject> onComplete)
    {
        var bullet = spare.Take(data) is var kept && kept != null ? kept.Get<BulletObject>() : Make();
        // Listed before onComplete runs, so that the callback can already find or remove the
        // bullet.
        useBullets.Add(bullet);
        bullet.Initialize(data, position, rotation, uniqID, userID, processor);
        onComplete?.Invoke(bullet);
        return bullet;
    }

    /// <summary>A bullet that flies, or has hit a player and waits for the damage notice; null for none.</summary>
    public BulletObject Get(int uniqID) => useBullets.Find(static (bullet, id) => bullet.uniqID == id, uniqID);

    public void Remove(int uniqID)
    {
        var bullet = Get(uniqID);
        // For a bullet that has already ended, this skips the shooter's OnDeleteBullet and only
        // takes it back.
        if (bullet != null) bullet.OnEnd(removeNow: true);
    }

    /// <summary>Takes a bullet back.</summary>
    public void OnDelete(BulletObject bullet)
    {
        // A second call for the same bullet finds it gone from the list. Kept twice, one object
        // would serve two shots at once.
        if (useBullets.Remove(bullet)) spare.Keep(bullet.data, bullet.Owner);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        loader = Add<AssetLoader>();
        spare = new SpareObjects<BulletData>(_transform);
        Run(PrepareArrows());
    }

    private IEnumerator PrepareArrows()
    {
        yield return Run(Load(PlayerObject.arrowBulletName));
        if (!datas.TryGetValue(PlayerObject.arrowBulletName, out var arrow)) yield break;
        for (int i = 0; i < preparedArrows; i++)
        {
            var bullet = Make();
            // Gives the spare its model now, so that Show has nothing to do at the first shot.
            bullet.MakeReady(arrow);
            spare.Keep(arrow, bullet.Owner);
        }
    }

    private IEnumerator LoadAndFire(string name, Vector3 position, Quaternion rotation, int uniqID, int userID, ActionObject shooter,
        Action<BulletObject> onComplete)
    {
        yield return Run(Load(name));
        if (datas.TryGetValue(name, out var data)) Fire(data, position, rotation, uniqID, userID, shooter, onComplete);
    }

    private IEnumerator Load(string name)
    {
        var handle = loader.Load<BulletData>(new AssetPath("xor/one/bullet/" + name));
        while (handle.isLoading) yield return null;
        var data = handle.GetAsset<BulletData>();
        // A failed load leaves no entry, so the next shot of that name tries again.
        if (data != null) datas[name] = data;
    }

    private void Fire(BulletData data, Vector3 position, Quaternion rotation, int uniqID, int userID, ActionObject shooter,
        Action<BulletObject> onComplete)
    {
        var bullet = CreateBullet(data, position, rotation, uniqID, userID, shooter, onComplete);
        // Set at each shot, because a spare keeps the layer of its last shooter, who may have been
        // on the other side.
        bullet.Owner.Layer = shooter is PlayerObject ? MatchLayers.PlayerAttack : MatchLayers.EnemyAttack;
    }

    private BulletObject Make()
    {
        var made = new SceneObject("Bullet");
        made.Transform.SetParent(_transform, keepWorld: false);
        return made.Add<BulletObject>();
    }
}
