namespace Game;

/// <summary>
/// The island that the player builds up. Each of its areas shows trees, a building site or a building, and
/// some of the player's characters stand about. This file is about trees and buildings; the others are about the people and the camera.
/// </summary>
public sealed partial class MyIsland : ComponentSingleton<MyIsland>
{
    public const string STR_ISLAND_ASSET_PATH = "xor/one/island_model/{0}";

    /// <summary>Stands for a building site where levels are compared.</summary>
    public const int SETUP_BUILDING_TMP_LV = 999;

    /// <summary>Where the areas lie. Their numbers are the places in this array.</summary>
    [Saved] public Transform[] placementPoints = [];

    [Saved] public AssetLoader loader;

    private readonly IntKeyDictionary<PlacementObj> loadObjects = new();

    /// <summary>What each area is to show; null until the island has been laid out.</summary>
    private PlacementInfo[] placementInfo;

    /// <summary>Loads and changes under way.</summary>
    private int directionCounter;

    public bool isDirection => directionCounter > 0;

    private static OutGameSettings.MyIslandSetting Settings => OutGameSettings.instance?.myislandSetting;
    private static string BUILD_EFF_NAME => Settings?.buildEffectName ?? "";
    private static string START_BUILD_OBJ_NAME => Settings?.startBuildObjName ?? "";
    private static string TREE_OBJ_NAME => Settings?.treeObjName ?? "";

    /// <summary>Gives a building its level. The next <see cref="Setup"/> shows how it changes.</summary>
    public void Placement(AreaItem type, int lv) => _Placement(type, lv, isBuilding: false, isDirection: true);

    /// <summary>Puts a building site where the building will stand, as <see cref="Placement"/> does for levels.</summary>
    public void StartBuild(AreaItem type) => _Placement(type, 0, isBuilding: true, isDirection: true);

    /// <summary>Loads the changed areas. Done when <see cref="isDirection"/> is false again.</summary>
    public void Setup() => Run(_Setup());

    protected override void OnStart() => Run(_Setup());

    private IEnumerator _Setup()
    {
        if (placementPoints.Length == 0 || !InstantiateManager.isValid) yield break;
        directionCounter++;
        EffectManager.instance?.LoadAhead(BUILD_EFF_NAME);
        LoadSetting();
        yield return LoadIslandObject();
        directionCounter--;
    }

    /// <summary>Lays the island out as the player has built it. Later only what he does changes it.</summary>
    private void LoadSetting()
    {
        if (placementInfo is not null) return;
        ResetModelList();
        placementInfo = new PlacementInfo[placementPoints.Length];
        for (int i = 0; i < placementInfo.Length; i++)
        {
            placementInfo[i] = new PlacementInfo { areaIndex = i, placementAsset = GetPath(TREE_OBJ_NAME) };
            loadObjects.Add(i, new PlacementObj());
        }
        foreach (var item in Enum.GetValues<AreaItem>())
        {
            int level = GetLevel(item);
            bool isBuilding = level == SETUP_BUILDING_TMP_LV;
            _Placement(item, isBuilding ? 1 : level, isBuilding, isDirection: false);
        }
    }

    /// <summary>The highest level whose reward the player has taken, or that of a building site.</summary>
    private static int GetLevel(AreaItem item)
    {
        int level = 0;
        var missions = UserManager.instance?.islandMission;
        for (int i = 0; i < missions?.count; i++)
        {
            var mission = missions.datas[i];
            var row = RenovationMissionContainer.instance.Get(mission.renovationid);
            if (!row.isValid || row.obj_type != item) continue;
            level = int.Max(level, mission.state switch
            {
                RenovationMissionState.UnderRenovation or RenovationMissionState.Complete => SETUP_BUILDING_TMP_LV,
                RenovationMissionState.RewardReceived => row.obj_lv,
                _ => 0,
            });
        }
        return level;
    }

    private void _Placement(AreaItem type, int lv, bool isBuilding, bool isDirection)
    {
        if (placementPoints.Length == 0 || placementInfo is null || !InstantiateManager.isValid) return;
        var row = IslandModelContainer.instance.Get((int)type + lv);
        if (!row.isValid) return;
        var info = Array.Find(placementInfo, info => info.areaIndex == row.areaIndex);
        if (info is null) return;
        info.placementAsset = GetPath(isBuilding ? START_BUILD_OBJ_NAME : GetObjectAssetName(row));
        info.isDirection = isDirection;
        peoplePlacementInfo.Add(row.areaIndex, new PeoplePlacementData { lv = lv, isBuilding = isBuilding }, overwrite: true);
    }

    private IEnumerator LoadIslandObject()
    {
        foreach (var info in placementInfo)
        {
            if (!loadObjects.TryGetValue(info.areaIndex, out var shown) || shown.assetName == info.placementAsset) continue;
            yield return _LoadAsset(info.placementAsset, info.areaIndex, placementPoints[info.areaIndex], shown, info.isDirection);
            info.isDirection = false;
        }
    }

    private IEnumerator _LoadAsset(string assetName, int areaIndex, Transform parent, PlacementObj shown, bool isDirection)
    {
        if (assetName == "")
        {
            if (shown.go == null) yield break;
            RemovePeople(areaIndex);
            DestroyNow(shown.go);
            (shown.go, shown.assetName) = (null, "");
            yield break;
        }
        var load = loader.Load<SceneObject>(new AssetPath(assetName));
        while (load.isLoading) yield return null;
        var template = load.GetAsset<SceneObject>();
        if (template == null) yield break;
        directionCounter++;
        InstantiateManager.Request(this, template, () =>
        {
            var made = InstantiateManager.current.instantiatedSceneObject;
            made.Transform.LocalPosition = Vector3.Zero;
            var before = shown.go;
            (shown.go, shown.assetName) = (made, assetName);
            if (isDirection)
            {
                made.ActiveSelf = false;
                Run(Direction(before, made, parent, areaIndex));
                return;
            }
            directionCounter--;
            Replace(before, made, areaIndex);
        }, parent);
    }

    private void Replace(SceneObject before, SceneObject made, int areaIndex)
    {
        if (before != null)
        {
            before.ActiveSelf = false;
            Destroy(before);
        }
        if (made != null) made.ActiveSelf = true;
        CreatePeople(areaIndex);
    }

    private static string GetPath(string name) => name == "" ? "" : string.Format(STR_ISLAND_ASSET_PATH, name);

    private static string GetObjectAssetName(IslandModelContainer.Access row)
    {
        AsciiString name = default;
        row.assetName(ref name);
        return name.ToString().ToLowerInvariant();
    }

    /// <summary>The object that an area is to show; none if the address is empty.</summary>
    private class PlacementInfo
    {
        public int areaIndex;
        public string placementAsset = "";

        /// <summary>The next change is shown to the player.</summary>
        public bool isDirection;
    }

    /// <summary>What an area shows.</summary>
    private class PlacementObj
    {
        public SceneObject go;
        public string assetName = "";
    }
}
