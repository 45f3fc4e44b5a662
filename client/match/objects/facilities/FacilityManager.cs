/*
 * Loads the models of the installations listed in the start data, places them under this component
 * and finds them again by model id or by type. LoadFacility first waits for the stage's location
 * table, then starts a coroutine for each usable entry, and a shared counter tells it when the
 * loads have ended. A gimmick may be linked before or after its facility stands: LinkGimmick
 * stores the id by type, and whichever of the two comes second hands it over.
 */
namespace Game;

/// <summary>The stage's fixed installations, by the id of their model.</summary>
public partial class FacilityManager : ComponentSingleton<FacilityManager>
{
    private readonly IntKeyDictionary<FacilityObject> facility = new();

    // The gimmicks through which facilities are used, also of facilities that aren't placed yet
    private readonly IntKeyDictionary<int> gimmickIds = new();

    private FacilityLocationContainer container;
    /// <summary>
    /// Models still loading. CreateFacility raises it before its load and lowers it afterwards;
    /// PlacementFacility waits for zero.
    /// </summary>
    private int placing;

    /// <summary>Places the facilities of the start data, and ends when all stand.</summary>
    public IEnumerator LoadFacility(AssetLoader loader, int stageId, RoomManager.StartDataCL startData)
    {
        yield return LoadLocationTable(loader, stageId);
        yield return PlacementFacility(loader, startData);
    }

    private IEnumerator LoadLocationTable(AssetLoader loader, int stageId)
    {
        var path = new AsciiString("xor/one/facility_location/stg_");
        // Two digits, filled up with zeros: stage 7 loads stg_07.
        path.AppendInt(stageId, 2, '0');
        var table = loader.Load<FacilityLocationContainer>(new AssetPath(in path));
        while (table.isLoading) yield return null;
        container = table.GetAsset<FacilityLocationContainer>();
    }

    private IEnumerator PlacementFacility(AssetLoader loader, RoomManager.StartDataCL startData)
    {
        if (container == null) yield break;
        yield return null;
        // Forgets only the placed objects. The entries of gimmickIds stay, because a link may have
        // come before the placement.
        facility.Clear();
        foreach (var data in startData.facility_location)
        {
            if (data is not null && data.facilityid != 0) Run(CreateFacility(loader, data));
        }
        while (placing > 0) yield return null;
    }

    /// <summary>The first one of this type.</summary>
    public FacilityObject GetFacilityObject(FacilityType type)
    {
        foreach (var one in facility.list)
            if (one.value is var found && found != null && found.type == type) return found;
        return null;
    }

    public FacilityObject GetFacilityObject(int modelId) => facility.TryGetValue(modelId, out var found) ? found : null;

    public void HideAccessIcon()
    {
        foreach (var one in facility.list)
            if (one.value is var shown && shown != null) shown.HideAccessIcon();
    }

    /// <summary>From now on, or once it stands, the facility of this row is used through a gimmick.</summary>
    public void LinkGimmick(int facilityKey, int gimmickId)
    {
        var row = FacilityContainer.instance.Get(facilityKey);
        if (!row.isValid) return;
        // Keyed by type, not by row or model, because CreateFacility looks it up by the type of
        // the object it has placed. A later link for the same type replaces the earlier one.
        gimmickIds.Add((int)row.type, gimmickId, overwrite: true);
        var placed = GetFacilityObject(row.type);
        if (placed != null) placed.SetGimmickObjectUniqID(gimmickId);
    }

    private IEnumerator CreateFacility(AssetLoader loader, IngameMsgPackGen.FacilityData data)
    {
        var row = FacilityContainer.instance.Get(data.facilityid);
        if (!row.isValid) yield break;
        int modelId = row.modelID;
        var path = new AsciiString("xor/one/facility/fac_");
        path.AppendInt(modelId, 0, ' ');

        placing++;
        var template = loader.LoadAndInstantiate<SceneObject>(new AssetPath(in path), _transform);
        while (template.isLoading) yield return null;
        // Lowered before the checks below, so that a model that doesn't load can't keep
        // PlacementFacility waiting. No yield follows, so a facility that does load is registered
        // before that wait can end.
        placing--;
        var copy = template.instantiatedObject;
        if (copy == null) yield break;
        var placed = copy.Get<FacilityObject>();
        if (placed == null)
        {
            Destroy(copy);
            yield break;
        }
        copy.Transform.Position = data.pos;
        copy.Transform.Euler = data.rot;
        placed.Initialize(data.state);
        // A player who returns to a match must see the raft's present state.
        if (placed.type == FacilityType.Raft) InGameManager.instance?.repairGaugeProgress = data.complete_rate;
        placed.bonusInfo.Initialize(data.bonus_item, data.bonus_rest_time);
        // Entries with the same model share one key; the last to load is the one found.
        facility.Add(modelId, placed, overwrite: true);
        if (gimmickIds.TryGetValue((int)placed.type, out int gimmickId)) placed.SetGimmickObjectUniqID(gimmickId);
    }
}
