/*
 * Runs the page once the match is set up. OnPageStart begins the story or the practice, OnEvent
 * turns HUD events into deeds on the stage, and OnFrame plays the server's part by raising a
 * fallen player. Which step is current is known to TutorialSetup alone; its changes come back
 * through OnChangeTutorialState. The stage, the player manager and the character can be missing
 * while the page opens or closes, so the entry points test self first.
 */
namespace Game;

/// <summary>
/// The first match of a new player, without a room and without a server; also the practice of the psychopath's skills. What
/// a server would tell, this page makes up and hands to the match.
/// </summary>
public partial class TutorialTop : Page
{
    // Events
    public const string ToEndTutorialEvent = "ToEndTutorial", ToTipsEvent = "ToTips", RetireEvent = "Retire", NextStepEvent = "NextStep";
    public const string ToPsychopathHelpEvent = "ToPsychopathHelp";

    /// <summary>The open page; null outside of the tutorial.</summary>
    public static TutorialTop current => PageManager.instance?.mainContext is { } context ? context.FindPage<TutorialTop>() : null;

    /// <summary>Seconds until a player who is down stands again.</summary>
    private const float SELF_REFLESH_INTERVAL = 3.5f;

    /// <summary>The records of the player, as a server would keep them.</summary>
    private IngameMsgPackGen.PlayerData playerData;
    private IngameMsgPackGen.PlayerStatus playerStatusData;

    /// <summary>
    /// Seconds left until the player gets up. Exactly 0 means that no countdown is running.
    /// </summary>
    private float selfRefleshTimer;
    private bool isStartPsychopathPractice;

    public AssetLoader loader { get; private set; }
    public CameraController cameraController { get; private set; }

    /// <summary>
    /// The back key thus asks the same question as any other RetireEvent before the tutorial is
    /// left.
    /// </summary>
    public override string sendBackKeyEventName => RetireEvent;

    private static TutorialSetup stage => TutorialSetup.instance;
    private static PlayerManager.PlayerInfo self => PlayerManager.instance?.selfPlayer;

    public override void OnPageStart()
    {
        UIManager.instance.CloseLoadingScreen();
        if (self is null) PostEvent(ToEndTutorialEvent); // without a character there is nothing to play
        else if (!stage.isPsychopathMode)
        {
            // Init means the story hasn't begun. On a later start the page shows the window that
            // could not open while another was on top.
            if (stage.tutorialState == TutorialSetup.TutorialState.Init) stage.NextState();
            else ShowTips();
        }
        else if (!isStartPsychopathPractice)
        {
            // Keeps the practice from opening its introduction again when the page starts another
            // time.
            isStartPsychopathPractice = true;
            PostEvent(ToTipsEvent);
        }
        base.OnPageStart();
    }

    /// <summary>
    /// Passes the event on to the base in every case, whether or not it was acted on here.
    /// </summary>
    public override bool OnEvent(PageEvent ev)
    {
        // The match may be gone already.
        if (self is null) return base.OnEvent(ev);
        switch (ev.name)
        {
            case HudEvents.UseSkill:
                UseSkill(ev.id);
                break;
            // The guard itself asks the stage to begin the step; if Begin refuses, the capsule is
            // not used.
            case HudEvents.UseCapsule when stage.Begin(TutorialSetup.TutorialState.Capsule):
                UseCapsule();
                break;
            // The item is looked up within the guard, so an event for one that can't be found does
            // nothing here.
            case HudEvents.FieldItemGet when ItemManager.instance.GetFieldItem(ev.id) is var item && item != null:
                stage.GetItem(item.uniqID, item.itemID);
                break;
            case HudEvents.NameStamp:
                SendNameStamp();
                break;
            case HudEvents.EndRecover:
                Run(Rescue());
                break;
            case NextStepEvent:
                stage.NextState();
                break;
            case RetireEvent:
                PageManager.instance.OpenSystemYesNo(GetString("SkipTutorial"), isYes =>
                {
                    // The answer comes later, and the page may have been removed by then.
                    if (!isYes || this == null) return;
                    RememberEnd();
                    PostEvent(ToEndTutorialEvent);
                });
                break;
            case ToPsychopathHelpEvent when stage.isPsychopathMode:
                Help.LookUp(ev, Help.TipsType.PsychopathTutorial);
                break;
        }
        return base.OnEvent(ev);
    }

    /// <summary>
    /// Undoes the stamp screen and camera connections made in OnInitialize. There is no yield here,
    /// so this happens at the call itself, before the base's coroutine is stepped through.
    /// </summary>
    public override IEnumerator OnQueryFinal(PageEvent ev)
    {
        if (StampScreenManager.instance?.stampScreen is { } stamps)
        {
            StampScreenManager.instance.stampManager.managerEventReceiver = null;
            stamps.Close();
        }
        RenderManager.instance?.cameraEventSender.Clear();
        return base.OnQueryFinal(ev);
    }

    public override IEnumerator OnFinalize(PageEvent ev)
    {
        ActionObjectUpdater.instance?.Clear();
        return base.OnFinalize(ev);
    }

    /// <summary>From now on the game starts at home.</summary>
    private static void RememberEnd() => PlayerPrefsWrapper.RegisterTutorialPlayer(UserManager.instance.supportId);

    protected override void OnFrame()
    {
        // Frames can arrive before CreateSelf has made the record and the character.
        if (playerData is null || self is not { } player || player.chara == null) return;
        // Starts the countdown once per fall: with hp still 0, the following frames fail the test
        // for 0 and count down below. At 0.1 seconds a frame, 3.5 seconds take about 35 frames.
        if (playerData.hp <= 0 && selfRefleshTimer == 0)
        {
            selfRefleshTimer = SELF_REFLESH_INTERVAL;
            return;
        }
        if (selfRefleshTimer > 0)
        {
            selfRefleshTimer -= Time.Delta;
            if (selfRefleshTimer <= 0) GetUp(player, playerData.hpMax);
        }
        // Tests for an empty list, not for the capsule's own buff, so another buff would keep the
        // rate up as well.
        if (stage.capsuleAtkRate > 1 && player.buffList.count == 0) stage.SetCapsuleAtkRate(1);
    }

    private void GetUp(PlayerManager.PlayerInfo player, int health)
    {
        // The last subtraction usually ends below 0, for example at -0.02. Without this reset the
        // test for exactly 0 in OnFrame would fail at the next fall, and the player would stay
        // down.
        selfRefleshTimer = 0;
        (playerData.hp, playerData.state) = (health, 0);
        // Changing the record alone isn't enough; the character learns of the new hp and state
        // through this call.
        player.OnUpdatePlayerData(playerData, isMove: true);
        player.chara.ActIdle();
    }
}
