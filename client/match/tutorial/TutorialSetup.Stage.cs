namespace Game;

// The things of the stage. They stand in the scene from the start; what belongs to a later step is hidden until then.
public partial class TutorialSetup
{
    private const string arrivalEffect = "build";

    private readonly List<GimmickObject> crateList = new();
    private GimmickObject breakTargetRockA, breakTargetRockB;

    public void Initialize()
    {
        initializingCounter++;
        baseAtk = defaultAtk;
        SetRepairRate(isPsychopathMode ? 80 : 0);
        if (raft != null) raft.Initialize(FacilityState.Break);
        EffectManager.instance.LoadAhead(arrivalEffect);
        var gimmicks = Add<GimmickManager>();
        int id = 0;
        foreach (var gimmick in GetGimmicks())
        {
            id++;
            if (GetTutorialGimmickData(gimmick.Name) is not { } data)
            {
                gimmick.Owner.ActiveSelf = false;
                continue;
            }
            gimmicks.CreateTutorialGimmick(gimmick.Owner, id, data.gimmickID, gimmick.Transform.Position, gimmick.Transform.Euler);
            if (data.isCrate && !isPsychopathMode) crateList.Add(gimmick);
            else if (data.objName != "Rock" || breakTargetRockB != null) continue;
            else if (breakTargetRockA == null) breakTargetRockA = gimmick;
            else breakTargetRockB = gimmick;
            initializingCounter++;
            Run(_InitTutorialObject(gimmick));
        }
        initializingCounter--;
    }

    /// <summary>Null for a thing that takes no part.</summary>
    public TutorialGimmickData GetTutorialGimmickData(string objectName) => Array.Find(gimmickNameList, entry => entry.objName == objectName);

    /// <param name="gimmickId">0 for any kind.</param>
    public GimmickObject GetNearBreakableGimmick(int gimmickId)
    {
        GimmickObject nearest = null;
        float least = float.MaxValue;
        foreach (var gimmick in GetGimmicks())
        {
            if (GetTutorialGimmickData(gimmick.Name) is not { gimmickID: > 0 } data || gimmickId != 0 && data.gimmickID != gimmickId) continue;
            if (GimmickContainer.instance.Get(data.gimmickID) is not { isValid: true, type: not GimmickType.Unbreakable }) continue;
            if (IsNearer(gimmick, ref least)) nearest = gimmick;
        }
        return nearest;
    }

    public FieldItemObject GetNearFieldItem()
    {
        FieldItemObject nearest = null;
        float least = float.MaxValue;
        ItemManager.instance.AccessFieldItemAll(item =>
        {
            if (item.Owner.Active && IsNearer(item, ref least)) nearest = item;
        });
        return nearest;
    }

    public void CrateAllShow()
    {
        foreach (var crate in crateList) Appear(crate);
    }

    /// <summary>The damage of one blow of the player against a thing. Until he has used the capsule, the big rock stands firm.</summary>
    public int GetDamage(int uniqId) => IsTargetRock(uniqId) && tutorialState < TutorialState.Escape_Attack ? 0 : atk;

    /// <summary>A blow has damaged a thing of the stage without breaking it.</summary>
    public void DamageGimmick(string objectName, int uniqId, float x, float y, float z)
    {
        Begin(TutorialState.Attack);
        if (IsTargetRock(uniqId)) Finish(TutorialState.Escape_PreAttack);
    }

    /// <summary>A blow has broken a thing of the stage. Its content falls out.</summary>
    public void DestroyGimmick(string objectName, int uniqId, float x, float y, float z)
    {
        if (uniqId > 0 && GimmickManager.isValid) Run(_DestroyGimmick(objectName, uniqId, new Vector3(x, y, z)));
    }

    private IEnumerator _DestroyGimmick(string objectName, int uniqId, Vector3 place)
    {
        yield return Wait.Seconds(gimmickDestroyDelayTime);
        // Two blows in one moment break it only once.
        if (GimmickManager.instance?.Get(uniqId) is not { } gimmick) yield break;
        if (gimmick.gimmickObject != null && aimEffect.Transform.Parent == gimmick.gimmickObject.Transform) aimEffect.PutBack(Transform);
        GimmickManager.instance.DestroyGimmick(uniqId, isTimeOver: false);
        if (GetTutorialGimmickData(objectName) is { dropItemID: not 0 } data)
            ItemManager.instance.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = uniqId, itemid = data.dropItemID, pos = place });
        if (tutorialState is TutorialState.Attack or TutorialState.Escape_Attack) NextState();
    }

    /// <summary>Hides it once it is all there.</summary>
    private IEnumerator _InitTutorialObject(GimmickObject gimmick)
    {
        yield return null;
        yield return null;
        gimmick.Owner.ActiveSelf = false;
        initializingCounter--;
    }

    /// <summary>Lets a thing appear in a puff. It becomes solid only when nobody stands in it any more.</summary>
    private static void Appear(GimmickObject gimmick)
    {
        if (gimmick == null || gimmick.Owner.ActiveSelf) return;
        gimmick.Owner.ActiveSelf = true;
        gimmick.Deactivate();
        EffectManager.instance.PlayOneShot(gimmick.Transform.Position, arrivalEffect);
    }

    private bool IsTargetRock(int uniqId) => breakTargetRock != null && breakTargetRock.id == uniqId;

    private System.Collections.Generic.List<GimmickObject> GetGimmicks()
    {
        var found = new System.Collections.Generic.List<GimmickObject>();
        gimmickRoot.Owner.GetAllInChildren(found);
        return found;
    }

    private static bool IsNearer(Component thing, ref float least)
    {
        float distance = Vector3.DistanceSquared(thing.Transform.Position, self._position);
        if (distance >= least) return false;
        least = distance;
        return true;
    }
}
