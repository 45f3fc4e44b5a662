namespace Game;

// Gimmicks on their way from their templates to their places. The server may change its mind until they are there.
public partial class GimmickManager
{
    // Eight copies a frame while the stage is set up
    private const float copyWeight = 0.125f;

    private readonly IntKeyDictionary<Arrival> loading = new();
    private AssetLoader loader;
    private bool isLoadingPlaces;

    /// <summary>Where the gimmicks of the stage may stand.</summary>
    public GimmickLocationContainer locationContainer { get; private set; }

    private readonly record struct Place(Vector3 position, Vector3 eulerAngles, bool? visible = null);

    /// <summary>Switched off: holds new gimmicks until they have their places.</summary>
    private Transform arrivals;

    /// <summary>Trees, rocks and wrecks that have gone, until one of their kind returns.</summary>
    private SpareObjects<int> spare;

    /// <summary>A gimmick that is still loading, and the last that the server has said of it.</summary>
    private sealed class Arrival(int gimmickKey)
    {
        public readonly int gimmickKey = gimmickKey;

        public FieldMsgPackGen.UpdateGimmickNotice notice { get; private set; }

        /// <summary>On the server's clock; 0 if the server has told none.</summary>
        public double endTime;

        public void Keep(FieldMsgPackGen.UpdateGimmickNotice news)
        {
            // The notice goes back to its pool.
            notice ??= new FieldMsgPackGen.UpdateGimmickNotice { access_userid = new List<int>() };
            notice.uniqid = news.uniqid;
            notice.endurance = news.endurance;
            notice.rest_access = news.rest_access;
            notice.access_userid.Clear();
            foreach (int userId in news.access_userid) notice.access_userid.Add(userId);
        }
    }

    /// <summary>Sets up the gimmicks that stand there from the start, and ends when all do.</summary>
    public IEnumerator InitializeStage(int stageId, RoomManager.StartDataCL startData)
    {
        var table = loader.Load<GimmickLocationContainer>(new AssetPath("xor/one/gimmick_location", stageId), AssetLoadFlag.Numeric | AssetLoadFlag.UseBundle);
        isLoadingPlaces = true;
        while (table.isLoading) yield return null;
        isLoadingPlaces = false;
        locationContainer = table.GetAsset<GimmickLocationContainer>();
        foreach (var location in startData.gimmickLocations) CreateGimmick(location.gimmickid, location.gimmickContainerKey, location.locatonKey);
        LoadAhead();
        while (loading.list.count > 0) yield return null;
        // The gimmicks of the start packet are solid at once. Later ones wait until no player stands in them.
        foreach (var one in gimmicks.list)
            if (one.value.gimmickObject is var shown && shown != null && shown.changedTriggerFlag) shown.Activate();
    }

    /// <summary>False when there is one with this id.</summary>
    public bool CreateGimmick(int id, int gimmickKey, int locationKey) => Begin(id, gimmickKey, () =>
    {
        var location = locationContainer == null ? default : locationContainer.Get(gimmickKey).Get(locationKey);
        return new Place(
            new Vector3(location.x_position, location.y_position, location.z_position),
            new Vector3(location.x_rotation, location.y_rotation, location.z_rotation));
    });

    public bool CreateGimmick(int id, int gimmickKey, float x, float y, float z, float eulerX, float eulerY, float eulerZ, bool visible) =>
        Begin(id, gimmickKey, () => new Place(new Vector3(x, y, z), new Vector3(eulerX, eulerY, eulerZ), visible));

    /// <summary>Takes over an object that stands in the tutorial's stage.</summary>
    public void CreateTutorialGimmick(SceneObject obj, int id, int gimmickKey, Vector3 position, Vector3 eulerAngles) =>
        __CreateGimmick(obj, id, gimmickKey, new Place(position, eulerAngles));

    /// <summary>How many of a kind there are, with those that are still on their way.</summary>
    public int Count(int gimmickKey) => gimmicks.list.Count(static (one, key) => one.value.gimmickContainerKey == key, gimmickKey)
        + loading.list.Count(static (one, key) => one.value.gimmickKey == key, gimmickKey);

    private bool Begin(int id, int gimmickKey, Func<Place> findPlace)
    {
        if (IsExists(id) || loading.ContainsKey(id)) return false;
        var arrival = new Arrival(gimmickKey);
        loading.Add(id, arrival);
        Run(Create(arrival, id, gimmickKey, findPlace));
        return true;
    }

    /// <summary>Loads all kinds now: to load one in the middle of the match would hold it up.</summary>
    private void LoadAhead()
    {
        for (var row = GimmickContainer.instance.GetTop(); row.isValid; row.Next())
        {
            loader.Load<SceneObject>(GetPath(row));
            Gimmick.LoadEffects(row);
        }
    }

    private static AssetPath GetPath(GimmickContainer.Access row)
    {
        AsciiString path = default;
        row.templatePath(ref path);
        return new AssetPath(in path);
    }

    private IEnumerator Create(Arrival arrival, int id, int gimmickKey, Func<Place> findPlace)
    {
        var row = GimmickContainer.instance.Get(gimmickKey);
        var copy = spare.Take(gimmickKey);
        if (copy == null && row.isValid)
        {
            var template = loader.LoadAndInstantiate<SceneObject>(GetPath(row), arrivals, weight: copyWeight);
            while (template.isLoading) yield return null;
            copy = template.instantiatedObject;
        }
        // The server may send one before the stage's places are there.
        while (isLoadingPlaces) yield return null;

        bool isWanted = loading.TryGetValue(id, out var latest) && latest == arrival;
        if (isWanted) loading.Remove(id);
        if (copy == null) yield break;
        if (!isWanted)
        {
            Destroy(copy);
            yield break;
        }
        copy.ActiveSelf = true;
        copy.Transform.SetParent(_transform, keepWorld: false);
        __CreateGimmick(copy, id, gimmickKey, findPlace());
        if (arrival.endTime > 0) copy.Get<GimmickObject>().SetEndTime(arrival.endTime);
        if (arrival.notice is { } notice) UpdateGimmickParameter(notice);
    }

    /// <summary>Takes the object of a gimmick that has gone. False for one that nobody needs again.</summary>
    public bool TryKeep(GimmickObject gone)
    {
        // Gimmicks of the tutorial belong to its stage.
        if (gone.Transform.Parent != _transform || !gone.isSource) return false;
        spare.Keep(gone.gimmick.gimmickContainerKey, gone.Owner);
        return true;
    }

    private void __CreateGimmick(SceneObject obj, int id, int gimmickKey, Place place)
    {
        var gimmickObject = obj.Get<GimmickObject>();
        var row = GimmickContainer.instance.Get(gimmickKey);
        obj.Transform.Position = place.position;
        obj.Transform.Euler = place.eulerAngles;
        if (place.visible is { } visible) gimmickObject.SetVisible(visible);

        var gimmick = Gimmick.Create(id, gimmickObject, row);
        if (gimmick is null) return;
        gimmicks.Add(id, gimmick, overwrite: false);
        if (row.isIgnoreReturnHomeNav) AddIgnoredOnReturn(obj);
        if (Exists(eventReceiver)) eventReceiver.OnCreateGimmick(id, gimmick);
    }

    private void AddIgnoredOnReturn(SceneObject obj)
    {
        var found = new System.Collections.Generic.List<NavigationModifier>();
        obj.GetAllInChildren(found);
        foreach (var modifier in found) comListIgnoreNavReturnHome.Add(modifier);
    }
}
