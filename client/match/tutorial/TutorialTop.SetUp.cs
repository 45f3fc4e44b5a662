/*
 * Sets up a playable match in one coroutine, OnInitialize, behind a loading screen. The stage
 * scene has to come first, because the managers hang under its root and it holds the player's
 * place and the mode flag. Then come the managers and the player's character; CreateSelf starts
 * the HUD from the callback that delivers the character. Stage callbacks and camera events are
 * connected after that, and the base runs last, once effects and stage have finished loading.
 * Without a character the set-up stops early and leaves the exit to OnPageStart.
 */
namespace Game;

// Builds the match with the same managers as a real one, on a stage that brings everything else.
public partial class TutorialTop
{
    /// <summary>The capsule that the player is given to try.</summary>
    private const int CAPSULE_ID_ATK_UP_PLUS = CapsuleIds.Bravery;
    private const int DEFAULT_MODEL_ID = CharModelIds.Perry;

    private PlayerEscapeState oldState;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        yield return TZKSoundManager.instance.LoadGroup(TZKSoundManager.SOUND_GROUP_SE);
        yield return UIManager.instance.InGameInitialize();
        UIManager.instance.OpenLoadingScreen();
        var canvas = GetInParents<Canvas>();
        if (canvas != null) GraphicRaycaster3D.inGameTopOrderInLayer = canvas.SortingOrder;
        UIManager.instance.stampCanvas.MoveFront();
        loader = Owner.GetOrAdd<AssetLoader>();
        // An event with an id above 0 opens the practice and loads "tutorial_psychopath"; id 0 or
        // no event at all loads "tutorial".
        yield return LoadState(isPractice: ev is { id: > 0 });
        while (!TutorialSetup.isValid) yield return null;

        yield return CreateManagers();
        yield return CreateSelf();
        if (self is null)
        {
            // The page still finishes opening, so that OnPageStart runs, finds no character and
            // posts ToEndTutorialEvent.
            yield return base.OnInitialize(ev);
            yield break;
        }
        // Only the story listens for damage: OnHitPsychopath ends its step with the first blow
        // that counts.
        if (stage.isPsychopathMode) yield return CreateTestDrifter();
        else stage.OnDamage = OnHitPsychopath;
        stage.Initialize();
        // Connected after Initialize and before the first NextState, which OnPageStart calls; from
        // then on each step reaches OnChangeTutorialState.
        stage.stepChangeCallback = OnChangeTutorialState;

        while (!GimmickManager.isValid) yield return null;
        var sender = RenderManager.instance.cameraEventSender;
        // Drops receivers registered before, so that camera events go to this match's gimmicks.
        // OnQueryFinal clears them again.
        sender.Clear();
        sender.Register(GimmickManager.instance);
        StampScreenManager.instance?.stampScreen.Open();
        LoadEffects();
        while (EffectManager.instance.isLoading) yield return null;
        while (stage.initializingCounter > 0) yield return null;
        UpdateUI();
        yield return base.OnInitialize(ev);
    }

    /// <summary>The stage in place of the scene before.</summary>
    private IEnumerator LoadState(bool isPractice) => LoadStageScene(loader, "tutorial" + (isPractice ? "_psychopath" : ""));

    private IEnumerator CreateManagers()
    {
        var root = stage.tutorialRoot.Transform;
        foreach (string name in (string[])["ingamesetting", "playermanager"])
            loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/setting/" + name), root);
        // Both prefabs must be there before the next statement uses the settings manager, and
        // before CreateSelf asks the player manager for a character.
        yield return loader.Wait();
        // Out of sight: templates lie under it.
        InGameSettingsManager.instance.Transform.Position = new Vector3(100, 0, 100);
        Create<InGameManager>("InGameRoot").isGameStart = true;
        yield return Create<ItemManager>("ItemManager").Initialize();
    }

    private IEnumerator CreateSelf()
    {
        bool isPractice = stage.isPsychopathMode;
        playerData = new IngameMsgPackGen.PlayerData
        {
            userid = UserManager.instance.userId, name = UserManager.instance.userName, modelid = DEFAULT_MODEL_ID, hp = 60, hpMax = 60,
            type = isPractice ? PlayerType.Psychopath : PlayerType.Drifters,
        };
        playerStatusData = new IngameMsgPackGen.PlayerStatus { hp = 60, hpMax = 60, repair = isPractice ? 0 : 10000, inventory_slot = 3, move_speed = 10000 };
        // The field playerData has to be set by now, because CreatePlayer compares against it. The
        // callback runs before CreatePlayer returns, so self and the HUD are ready when
        // OnInitialize goes on.
        yield return CreatePlayer(playerData, DEFAULT_MODEL_ID, stage.playerRoot.Position, player =>
        {
            // The player gets the page's own record, not a second one: OnFrame watches hp in
            // playerData and GetUp writes to it.
            player.data = playerData;
            player.OnUpdateStatus(playerStatusData);
            // Comes before SetupData, which is given UpdatePlayerUI: the widgets should be
            // initialized before that is called.
            InitUI();
            if (isPractice) AddAllSkills(player.chara);
            player.SetupData(playerData, playerStatusData, UpdatePlayerUI);
            cameraController = Create<CameraController>("CameraCtrl");
            cameraController.SetTarget(player.chara, immediate: true);
        });
    }

    /// <summary>Waits until the player stands there. Nothing happens when no model can be loaded.</summary>
    private IEnumerator CreatePlayer(IngameMsgPackGen.PlayerData data, int modelId, Vector3 position, Action<PlayerManager.PlayerInfo> onCreated)
    {
        bool isDone = false;
        // The comparison with playerData tells the player's own character from the puppets, whose
        // records are other objects.
        PlayerManager.instance.CreatePlayer(loader, modelId, isKira: false, data.userid, data == playerData, isBot: false, PlayerType.Drifters, position, player =>
        {
            // Set even when player is null; otherwise a model that fails to load would keep the
            // loop below waiting forever.
            isDone = true;
            if (player is not null) onCreated(player);
        });
        while (!isDone) yield return null;
    }

    private void InitUI()
    {
        foreach (var mark in (SceneObject[])[go_AttackButtonImage, go_RecoverButtonImage, go_CapsuleButtonImage, go_StampButtonImage]) mark.ActiveSelf = false;
        repairGauge.InitRepairEffect();
        bool isPractice = stage.isPsychopathMode;
        // The last argument is 1 while the capsule is there to be used; UseCapsule sets it to 0.
        if (!isPractice) stage.SetCapsule(0, CAPSULE_ID_ATK_UP_PLUS, 1);
        playerStatus.Initialize(isPractice, playerData);
        itemSlot.Initialize();
        capsuleSlot.Initialize();
        repairGauge.OnGaugeUpdate(stage.repairRateValue, 0, isFromServer: false);
        oldState = playerData.escape_state;
        repairPointTween.ResetTweens();
        helpButton.Owner.ActiveSelf = skillSlot.Owner.ActiveSelf = isPractice;
        // A player who has finished the tutorial before may skip it.
        skipButton.Owner.ActiveSelf = isPractice || !UserManager.instance.IsTutorial(UserTutorialType.IngamePlay);
        if (isPractice) questStatus.txt_QuestProgress.Content = GetString("Practice");
        else
        {
            // Each of these controls appears with the step that explains it.
            itemSlot.Owner.ActiveSelf = attackButton.ActiveSelf = repairGauge.Owner.ActiveSelf = false;
            Run(_InitializeCapsuleUI());
        }
        if (txtTutorialState != null) txtTutorialState.Owner.ActiveSelf = false;
    }

    /// <summary>
    /// Hides the capsule slot only after its icon has loaded. By then the tutorial may have reached
    /// Capsule_Tips, where OnChangeTutorialState shows the slot; the comparison, which relies on
    /// the order of the states, keeps it from being hidden again.
    /// </summary>
    private IEnumerator _InitializeCapsuleUI()
    {
        while (capsuleSlot.isLoadingIcon) yield return null;
        if (stage.tutorialState < TutorialSetup.TutorialState.Capsule_Tips) capsuleSlot.Owner.ActiveSelf = false;
    }

    /// <summary>Loads the effects of skills and buffs ahead.</summary>
    private static void LoadEffects()
    {
        // Walks the skill table from its top until the row is no longer valid. OnInitialize waits
        // for the loading right after this method.
        for (var row = SkillContainer.instance.GetTop(); row.isValid; row.Next()) EffectManager.instance.LoadAhead(row.GetEffectName());
        foreach (var setting in InGameSettingsManager.instance.playerObject.buffFxSettings) EffectManager.instance.LoadAhead(setting.name);
    }

    /// <summary>
    /// Hangs a new object with the component under the stage's root, placed relative to it. The
    /// stage must be valid before the first call.
    /// </summary>
    private static T Create<T>(string name) where T : Component, new()
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(stage.tutorialRoot.Transform, keepWorld: false);
        return child.Add<T>();
    }
}
