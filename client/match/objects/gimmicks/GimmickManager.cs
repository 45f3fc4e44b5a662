namespace Game;

/// <summary>
/// All gimmicks of the match by the id that the server gave them. It creates, changes and removes them as the server says,
/// and lights up those near the player.
/// </summary>
public partial class GimmickManager : ComponentSingleton<GimmickManager>, IPrerenderEventReceive
{
    public IEventReceiver eventReceiver;

    private readonly IntKeyDictionary<Gimmick> gimmicks = new();

    /// <summary>Obstacles that walkers ignore on their way home.</summary>
    private readonly List<NavigationModifier> comListIgnoreNavReturnHome = new();

    /// <summary>Hears of every gimmick that comes, changes or goes.</summary>
    public interface IEventReceiver
    {
        void OnCreateGimmick(int id, Gimmick gimmick);

        /// <summary>The gimmick is null when nobody knew the id.</summary>
        void OnDestroyGimmick(int id, Gimmick gimmick);

        void OnUpdateGimmick(int id, Gimmick gimmick);
    }

    public IntKeyDictionary<Gimmick> All => gimmicks;

    public Gimmick Get(int id) => gimmicks.TryGetValue(id, out var gimmick) ? gimmick : null;

    public bool IsExists(int id) => gimmicks.ContainsKey(id);

    public int GenerateNewId()
    {
        int id;
        do id = RandomNumbers.Range(0, int.MaxValue);
        while (IsExists(id) || loading.ContainsKey(id));
        return id;
    }

    public void DestroyGimmick(int id, bool isTimeOver)
    {
        // One that is still loading is dropped when it arrives.
        loading.Remove(id);
        var gimmick = Get(id);
        if (gimmick is not null)
        {
            gimmick.Destroy(isTimeOver);
            gimmicks.Remove(id);
        }
        if (Exists(eventReceiver)) eventReceiver.OnDestroyGimmick(id, gimmick);
    }

    public void UpdateGimmickParameter(FieldMsgPackGen.UpdateGimmickNotice notice)
    {
        var gimmick = Get(notice.uniqid);
        if (gimmick is null)
        {
            if (loading.TryGetValue(notice.uniqid, out var arriving)) arriving.Keep(notice);
            return;
        }
        gimmick.UpdateParameter(notice);
        if (notice.damage != 0) ShowHitOfOther(gimmick, notice.updaterid);
        if (Exists(eventReceiver)) eventReceiver.OnUpdateGimmick(notice.uniqid, gimmick);
    }

    /// <summary>Of efficacies on gimmicks only their end matters: until then a keg, a smoke or a barricade stands.</summary>
    public void OnApplyEfficacy(int id, List<FieldMsgPackGen.EfficacyInfo> steps)
    {
        foreach (var step in steps)
        {
            if (step.buff.Front() is not { buff.end_time: var endTime }) continue;
            if (loading.TryGetValue(id, out var arriving)) arriving.endTime = endTime;
            else if (Get(id) is { gimmickObject: var shown } && shown != null) shown.SetEndTime(endTime);
        }
    }

    /// <summary>The players have escaped: removes things that stand only for a time, and those that are still on their way.</summary>
    public void OnGameClear()
    {
        for (int i = gimmicks.list.count - 1; i >= 0; i--)
            if (IsForATime(gimmicks.list.datas[i].value.gimmickContainerKey)) DestroyGimmick(gimmicks.list.datas[i].key, isTimeOver: false);
        for (int i = loading.list.count - 1; i >= 0; i--)
            if (IsForATime(loading.list.datas[i].value.gimmickKey)) loading.Remove(loading.list.datas[i].key);

        static bool IsForATime(int gimmickKey) => GimmickContainer.instance.Get(gimmickKey) is { isValid: true, destroySecond: > 0 };
    }

    public void HideAccessIcon()
    {
        foreach (var one in gimmicks.list)
            if (one.value.gimmickObject is var shown && shown != null) shown.HideAccessIcon();
    }

    /// <summary>Says whether walkers of this kind mind the gimmicks that don't matter on the way home.</summary>
    public void UpdateSurfaceMode(int agentType, bool isReturnHome)
    {
        for (int i = comListIgnoreNavReturnHome.count - 1; i >= 0; i--)
        {
            var modifier = comListIgnoreNavReturnHome.datas[i];
            if (modifier == null) comListIgnoreNavReturnHome.RemoveAt(i);
            else if (!isReturnHome) modifier.AgentTypes.Remove(agentType);
            else if (!modifier.AgentTypes.Contains(agentType)) modifier.AgentTypes.Add(agentType);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        loader = Add<AssetLoader>();
        arrivals = new SceneObject("Arrivals") { ActiveSelf = false }.Transform;
        arrivals.SetParent(_transform, keepWorld: false);
        spare = new SpareObjects<int>(arrivals);
        PrepareHighlight();
    }

    protected override void OnRemove()
    {
        if (mainCamera != null) mainCamera.RemoveCommands(highLightCommand);
        base.OnRemove();
    }

    /// <summary>Where the striker's blow meets the gimmick, roughly. Blows of those whom this client moves have shown when they hit.</summary>
    private static void ShowHitOfOther(Gimmick gimmick, int strikerId)
    {
        var striker = PlayerManager.instance?.GetPlayer(strikerId);
        if (striker is null || striker.chara == null || striker.chara.IsDrivenHere() || gimmick.gimmickObject == null || gimmick.gimmickObject._collider == null) return;
        var middle = gimmick.gimmickObject._collider.Bounds.Center;
        float height = striker.chara._collider.Bounds.Max.Y / 1.2f;
        gimmick.PlayDamageEffect(middle.X, height, middle.Z, striker.chara._transform);
    }
}
