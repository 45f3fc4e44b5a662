namespace Game;

/// <summary>
/// Explains the game in pictures, one page after the other. Opened for a single topic it tells the server that the player
/// has seen it; all topics are a book to turn over.
/// </summary>
public sealed partial class Help : Page
{
    // Events
    public const string LeftEvent = "Left", RightEvent = "Right", ToPracticeEvent = "ToPractice";

    /// <summary>Number of the shown page, and of all.</summary>
    [Saved] public TextEx txt_L, txt_R;

    [Saved] public ImageEx img_Img;

    /// <summary>The arrows, and a sign over a topic that the player sees for the first time.</summary>
    [Saved] public SceneObject go_PageRoot, go_OneShotRoot;

    [Saved] public ButtonEx btn_ToPractice;
    [Saved] public AssetLoader loader;

    /// <summary>One entry for each type, at its number.</summary>
    [Saved] public TipsIDListData[] tipsIDList = [];

    /// <summary>Pages that are no pictures but objects.</summary>
    [Saved] public int[] isPrefabList = [];

    private TipsType callTipsType;
    private int[] loadIDList;
    private int loadindex, loadIndexOld = -1;

    /// <summary>True if the server must not count the topic as seen.</summary>
    private bool isNoSave;

    /// <summary>No character has a job, so nothing is said about jobs.</summary>
    private bool isRemoveInvalidJobTips;

    /// <summary>By page id. Null for one that is still on its way.</summary>
    private readonly IntKeyDictionary<SceneObject> createPrefabList = new();
    private SceneObject currentHelpPrefab;
    private int lastRequestPrefabID;

    public int pageMax => loadIDList?.Length ?? 0;
    public int unlockPsychopathLevel => UserManager.instance.unlockPsychopathLevel;
    public bool isUnlockPsychopath => UserManager.instance.isUnlockPsychopath;

    /// <summary>True inside a room. A player who left for the practice would keep his seat, and the others would wait for him.</summary>
    private static bool isCrewWaiting => PageManager.instance.normalContext.FindPage<MultRoom>() != null;

    /// <summary>Makes an event open the book at a topic. The player looks it up himself, so it doesn't count as seen.</summary>
    public static void LookUp(PageEvent ev, TipsType topic)
    {
        ev.ints.Clear();
        ev.ints.Add(1);
        ev.id = (int)topic;
    }

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        isNoSave = ev.GetInt(0) > 0;
        callTipsType = ev is { id: >= (int)TipsType.Capsule and <= (int)TipsType.PsychopathTutorial } ? (TipsType)ev.id : TipsType.ALL;
        loadIDList = GetIDs(callTipsType);
        if (callTipsType != TipsType.Job && loadIDList is not null) RemoveJobPages();

        txt_R.Content = pageMax.ToString();
        img_Img.Enabled = false;
        go_OneShotRoot.ActiveSelf = callTipsType != TipsType.ALL && !isNoSave;
        go_PageRoot.ActiveSelf = pageMax > 1;
        if (go_OneShotRoot.ActiveSelf) SaveAsSeen();
        UpdateUI();
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        GameUtility.PlaySE2D(SOUND_ID.SE_Tips);
        base.OnPageStart();
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case LeftEvent or RightEvent when pageMax > 0:
                loadindex = (loadindex + pageMax + (ev.name == LeftEvent ? -1 : 1)) % pageMax;
                UpdateImage(loadindex);
                break;
            case ToPracticeEvent when !isUnlockPsychopath:
                PageManager.instance.OpenSystemMessage(GetString("STR_LOCK_PSYCHOPATH", unlockPsychopathLevel.ToString()));
                return true;
        }
        return base.OnEvent(ev);
    }

    public override void UpdateUI()
    {
        UpdateImage(loadindex);
        btn_ToPractice.Image.Color = isUnlockPsychopath ? Color.White : Color.Gray;
        base.UpdateUI();
    }

    /// <summary>0 for a page that is not there.</summary>
    public int GetImageID(int index) => (uint)index < (uint)pageMax ? loadIDList[index] : 0;

    /// <summary>Shows a page, unless it is the one in sight.</summary>
    public void UpdateImage(int index)
    {
        int id = GetImageID(index);
        if (id == 0 || index == loadIndexOld) return;
        loadIndexOld = index;
        txt_L.Content = (index + 1).ToString();
        btn_ToPractice.Owner.ActiveSelf = callTipsType != TipsType.PsychopathTutorial && Contains(GetIDs(TipsType.Psychopath), id) && !isCrewWaiting;
        if (!Contains(isPrefabList, id))
        {
            TextureUtility.LoadHelpImage(loader, id, OnLoadedImage);
            return;
        }
        img_Img.Enabled = false;
        if (createPrefabList.TryGetValue(id, out var made))
        {
            lastRequestPrefabID = id;
            SetCurrentHelpPrefab(id, made);
        }
        else Run(LoadHelpPrefab(id));
    }

    public void SetCurrentHelpPrefab(int id, SceneObject page)
    {
        if (page == null) return;
        // The player may have turned to another page by now.
        bool isWanted = id == lastRequestPrefabID && id == GetImageID(loadindex);
        page.ActiveSelf = isWanted;
        if (!isWanted || page == currentHelpPrefab) return;
        if (currentHelpPrefab != null) currentHelpPrefab.ActiveSelf = false;
        currentHelpPrefab = page;
        var show = TweenGroup.Find(page, "Show");
        if (show != null) show.PlayTweens();
    }

    public IEnumerator LoadHelpPrefab(int id)
    {
        lastRequestPrefabID = id;
        createPrefabList.Add(id, null);
        var load = loader.Load<SceneObject>(new AssetPath($"xor/one/tips/help_{id:D8}"));
        while (load.isLoading) yield return null;
        var template = load.GetAsset<SceneObject>();
        if (template == null)
        {
            createPrefabList.Remove(id);
            yield break;
        }
        InstantiateManager.Request(this, template, () =>
        {
            var page = InstantiateManager.current.instantiatedSceneObject;
            createPrefabList.Add(id, page, overwrite: true);
            SetCurrentHelpPrefab(id, page);
        }, img_Img.Transform);
    }

    /// <summary>True for a page about jobs while no character has one.</summary>
    public static bool IsInValidJobTips(int[] jobIDs, int id)
    {
        if (jobIDs is null) return true;
        var row = CharModelContainer.instance == null ? default : CharModelContainer.instance.GetTop();
        for (; row.isValid; row.Next())
            if (row.job_type != AvatarJobType.None) return false;
        return Contains(jobIDs, id);
    }

    private void OnLoadedImage(ImageEx.SpriteData sprite, int id)
    {
        if (this == null || id != GetImageID(loadindex) || sprite.sprite == null) return;
        if (currentHelpPrefab != null) currentHelpPrefab.ActiveSelf = false;
        img_Img.Sprite = sprite.sprite;
        img_Img.Enabled = true;
    }

    private void RemoveJobPages()
    {
        var jobs = Array.Find(tipsIDList, static list => list.type == TipsType.Job);
        if (jobs is null) return;
        int[] rest = Array.FindAll(loadIDList, id => !IsInValidJobTips(jobs.ids, id));
        isRemoveInvalidJobTips = rest.Length < loadIDList.Length;
        loadIDList = rest;
    }

    private void SaveAsSeen()
    {
        UserTutorialType? type = callTipsType switch
        {
            TipsType.Capsule => UserTutorialType.CapsuleTips,
            TipsType.Avater => UserTutorialType.AvatarTips,
            TipsType.Psychopath => UserTutorialType.PsychopathTips,
            TipsType.Job => UserTutorialType.AvatarJobTips,
            _ => null,
        };
        if (type is not { } seen || !UserManager.instance.IsTutorial(seen)) return;
        Send(seen);
        // Characters are explained together with their jobs.
        if (seen == UserTutorialType.AvatarTips && !isRemoveInvalidJobTips && UserManager.instance.IsTutorial(UserTutorialType.AvatarJobTips))
            Send(UserTutorialType.AvatarJobTips);

        void Send(UserTutorialType type)
        {
            Busy();
            UserManager.instance.SendEndTutorial(type, _ => Unbusy());
        }
    }

    private int[] GetIDs(TipsType type) => (int)type < tipsIDList.Length ? tipsIDList[(int)type].ids : null;

    private static bool Contains(int[] ids, int id) => ids is not null && Array.IndexOf(ids, id) >= 0;

    /// <summary>The pages of a topic.</summary>
    [Saved]
    public partial class TipsIDListData
    {
        public TipsType type;
        public int[] ids = [];
    }
}
