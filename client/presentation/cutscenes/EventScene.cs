using CustomTimeline;

namespace Game;

/// <summary>
/// A cutscene above the HUD. The event that opens it says which one, whether it can be skipped, whether it is held on its
/// first picture until the battle starts, and how far from its own place it happens.
/// </summary>
public partial class EventScene : Page, EventScenePlayer.IListener
{
    // Events
    public const string SkipEvent = "Skip", NoContestSkipEvent = "NoContestSkip";

    /// <summary>The scenes that open and close a match.</summary>
    public const int Opening = 2000000, Closing = 2000001;

    /// <summary>For scenes that can be skipped.</summary>
    [Saved] public SceneObject skipButton;

    /// <summary>Says how the match has ended, for players who didn't see it coming.</summary>
    [Saved] public TextEx caption;

    private AssetLoader loader;
    private EventScenePlayer eventScenePlayer;
    private bool skippable = true;

    // Held until the battle starts. From then on the HUD is in use, and the bars would lie on it.
    private bool isHeld, isReleased;

    public override bool isValidBackKeyEvent => false;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        var load = loader.Load<EventSceneTimelineAsset>(new AssetPath("xor/one/event_scene", ev.id), AssetLoadFlag.UseBundle | AssetLoadFlag.Numeric);
        while (load.isLoading) yield return null;
        EventSceneManager.Create();
        EventSceneManager.instance.Initialize();
        skippable = ev.GetInt(0) != 0;
        skipButton.ActiveSelf = skippable;
        if (InGameManager.instance?.questProgress == QuestProgress.Escape) caption.Content = GetString(GetEnding());
        var asset = load.GetAsset<EventSceneTimelineAsset>();
        if (asset != null)
        {
            eventScenePlayer = new SceneObject("EventScenePlayer").Add<EventScenePlayer>();
            eventScenePlayer.PlayEventScene(asset, this, new Vector3(ev.GetFloat(0), ev.GetFloat(1), ev.GetFloat(2)));
            yield return Wait.EndOfFrame; // the players stand in their places
            if (eventScenePlayer != null) EventSceneManager.instance.ClearPlaces(eventScenePlayer.Transform);
            isHeld = ev.GetInt(1) != 0;
            if (isHeld && eventScenePlayer != null) eventScenePlayer.Pause();
        }
        EventSceneManager.instance.SetEventScenePlayer(eventScenePlayer);
        UISystemManager.instance.FadeIn();
        var hud = InGameTop.current;
        if (hud != null) hud.OnReady();
        yield return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        // The HUD below is in use already.
        var group = GetInParents<CanvasGroup>();
        if (group != null && InGameManager.isValid && InGameManager.instance.questProgress != QuestProgress.Escape) group.BlocksRaycasts = false;
        base.OnPageStart();
        if (!isReleased) PlayTweenGroup("In");
        // Without a cutscene the match must go on all the same.
        if (eventScenePlayer == null && !isEventPosting) PostEvent(PageEvent.Back);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if ((ev.name == SkipEvent && skippable || ev.name == NoContestSkipEvent) && eventScenePlayer != null) eventScenePlayer.Skip();
        if (ev.name == PageEvent.Back && InGameManager.instance?.isPlayClearEventScene == true)
        {
            // The way leads to the result. The screen stays covered until that opens.
            ev.SetChangeControlFlag(PageEvent.ChangeControlType.FadeOut, true);
            ev.SetChangeControlFlag(PageEvent.ChangeControlType.KeepFadeOut, true);
        }
        return base.OnEvent(ev);
    }

    public void OnPlayed(Director director)
    {
        if (!isHeld || isReleased) return;
        isReleased = true;
        PlayTweenGroup("Out");
    }

    public void OnStopped(Director director)
    {
        EventSceneManager.instance?.ResetBindedPlayers();
        if (eventScenePlayer != null) Destroy(eventScenePlayer.Owner);
        eventScenePlayer = null;
        if (RenderManager.isValid)
        {
            var render = RenderManager.instance;
            render.mainCameraTransform.Position = render.forTimeline.Position;
            render.mainCameraTransform.Rotation = render.forTimeline.Rotation;
            render.ResetSmoothPosition();
        }
        PostEvent(PageEvent.Back);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        loader = Add<AssetLoader>();
    }

    protected override void OnRemove()
    {
        // If the player has left the match meanwhile, its characters must not be destroyed with the scene.
        if (eventScenePlayer != null) eventScenePlayer.Skip();
        base.OnRemove();
    }

    private static string GetEnding() => PlayerManager.instance.selfPlayer?.data switch
    {
        { type: PlayerType.Psychopath } => "SailsFromPsychopath",
        { escape_state: PlayerEscapeState.Escape } => "SailsWithYou",
        _ => "SailsWithoutYou",
    };
}
