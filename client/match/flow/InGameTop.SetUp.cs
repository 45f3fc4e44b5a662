namespace Game;

// Builds the match from what the room server sent at its start, and tells the room when it stands. All of it lies under one object, which stays
// when the HUD closes: the result screens still show the players.
public partial class InGameTop
{
    private RoomManager.StartDataCL startData;
    private Transform root;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        startData = RoomManager.instance.startData;
        BotPlayerObject.settingsDriftersBotIndex = 0;
        PlayerBehaviorBase.chasePlayerDictionaly.Clear();
        yield return TZKSoundManager.instance.LoadGroup(TZKSoundManager.SOUND_GROUP_ME);
        GameUtility.PlayBGM(SOUND_ID.BGM_InGameMain);
        yield return UIManager.instance.InGameInitialize();
        UIManager.instance.OpenLoadingScreen();
        var canvas = GetInParents<Canvas>();
        if (canvas != null) GraphicRaycaster3D.inGameTopOrderInLayer = canvas.SortingOrder;
        UIManager.instance.stampCanvas.MoveFront();
        noticeCanvas.SortingOrder = UIManager.instance.stampCanvas.canvas.SortingOrder + 1;
        loader = Owner.GetOrAdd<AssetLoader>();
        ui_ItemSlotUI.LoadIcons();
        yield return LoadState(startData.stageID);

        yield return CreateManagers();
        yield return ItemManager.instance.Initialize();
        ui_CapsuleSlotUI.Initialize();
        onUseCapsule = Attach(ItemManager.instance.capsuleUpdate, ui_CapsuleSlotUI.UpdateUI);
        Create<FacilityManager>("FacilityManager");
        if (startData.isBotManager) PlayerManager.instance.SetBotManager(true);
        InGameManager.instance.OnRecvQuestProgressNotice(startData.questProgress);

        InitUI(RoomManager.instance.selfStartData);
        foreach (var data in startData.playerData) CreatePlayer(data);
        while (isBusy) yield return null;
        if (isReturn) yield return ResumePlayers();
        ResumeWeather();
        PlayerManager.instance.BotInitialBehaviour();
        ui_stampList.Initialize();
        ui_ItemSlotUI.Initialize();
        onItemUpdate = Attach(ItemManager.instance.itemUpdate, ui_ItemSlotUI.UpdateUI);
        ItemManager.instance.equipmentManager.SetEquipUpdateCallback(id =>
        {
            ui_ItemSlotUI.UpdateUI();
            self?.chara.Equip(id);
        });

        yield return FurnishStage();
        LoadEffects();
        while (EffectManager.instance.isLoading) yield return null;
        FillSlots();
        UpdateUI();
        PlayerWarpWorker.Create();
        UIManager.instance.CloseLoadingScreen();
        StampScreenManager.instance.stampScreen.Open();
        yield return base.OnInitialize(ev);
        ShowRaftBonus();
        CreateRepairDirection();
        OpenStartScene();
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        isPageStart = true;
        if (InGameManager.instance.isPlayClearEventScene) Run(ToResult());
    }

    /// <summary>The player is visible: tells the room that this client is ready.</summary>
    public void OnReady()
    {
        var room = RoomManager.instance;
        if (room.isNoContest)
        {
            ShowNoContest(isLate: true);
            return;
        }
        room.recvInGameNoContestCallback = () => ShowNoContest(isLate: false);
        if (isReady) return;
        isReady = true;
        // The room expects a player who returns. His first report shows that he is there. Ghosts and escaped players send no other.
        if (!isReturn) room.ChangeScene();
        else if (self is { } player) room.playerHandler?.SendMove(player.id, false, player.chara._position, Rotation3.ToEuler(player.chara._rotation).Y, 0);
        InGameManager.instance.isInGameTopPageStart = true;
        // The room announced the start while this client was still building the match.
        if (!displayRemainingTime && room.changeSceneNoticeCL is { } notice) room.SetChangeSceneNotice(GetRemainTime(notice), notice.reconnect);
        // A player who returns is ready before his scene is, so it goes on here.
        if (displayRemainingTime) PlayOpening();
        Run(ShowLoadingWait());
    }

    /// <summary>Tells the player that others are still loading, once that takes longer than a moment.</summary>
    private IEnumerator ShowLoadingWait()
    {
        yield return Wait.Seconds(1);
        go_LoadingWait.ActiveSelf = !displayRemainingTime;
    }

    /// <summary>The page change goes on with it. The screen stays covered until the scene can be seen.</summary>
    private void OpenStartScene()
    {
        var ev = CreateTransitionEvent(ToEventSceneEvent, EventScene.Opening);
        ev.ints.Add(0);
        ev.ints.Add(1);
        var offset = InGameManager.GetRaftOffset();
        for (int i = 0; i < 3; i++) ev.floats.Add(offset[i]);
        PageEvent.Release(ref ev);
        UISystemManager.instance.FadeOut(instant: true);
    }

    /// <summary>The stage in place of the scene before.</summary>
    private IEnumerator LoadState(int stageId) => LoadStageScene(loader, $"stg_{stageId:D2}");

    /// <summary>Puts gimmicks, facilities and animals where the server says.</summary>
    private IEnumerator FurnishStage()
    {
        var render = RenderManager.instance;
        render.mainCamera.RemoveAllCommands();
        var gimmicks = Create<GimmickManager>("GimmickManager");
        render.cameraEventSender.Clear();
        render.cameraEventSender.Register(gimmicks);
        gimmicks.eventReceiver = this;
        yield return gimmicks.InitializeStage(startData.stageID, startData);
        Create<BulletManager>("BulletManager");
        yield return FacilityManager.instance.LoadFacility(loader, startData.stageID, startData);
        if (EnemyManager.isValid) yield return EnemyManager.instance.InitLocation(startData.stageID, startData.enemyLocation);
    }

    private IEnumerator CreateManagers()
    {
        root = new SceneObject("InGameRoot").Transform;
        root.Owner.Add<InGameManager>();
        foreach (string name in (string[])["ingamesetting", "playermanager", "enemymanager"])
            loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/setting/" + name), root);
        yield return loader.Wait();
        // Moved out of sight, because templates are children of this object.
        InGameSettingsManager.instance.Transform.Position = new Vector3(100, 0, 100);
        Create<ItemManager>("ItemManager");
        ListenToMatch();
    }

    private void ListenToMatch()
    {
        var match = InGameManager.instance;
        match.noticeQuestProgress = UpdateQuestProgress;
        match.noticeMessage = OnNoticeMessage;
        match.noticeNotOperationPsychopath = NoticeNotOperationPsychopath;
        match.noticeStartGlobalEvent = NoticeStartGlobalEvent;
        match.noticeGlobalSubEvent = NoticeGlobalSubEvent;
        match.onUpdateCompass = OnUpdateCompass;
        match.noticeBreakSlot = OnNoticeBreakItem;
        match.noticeMission = OnNoticeMission;
        match.noticeGetFacilityRepairPoint = OnNoticeGetFacilityRepair;
        match.noticeRecvDeathSkill = OnNoticeRecvDeathSkill;
        match.noticeFailedUseSkill = OnNoticeFailedUseSkill;
        match.noticeRecvHitTrap = OnNoticeRecvHitTrap;
        match.noticeFacilityInfomation = OnNoticeFacilityInfomation;
        match.noticeFacilityBonus = OnNoticeFacilityBonus;
        match.noticeDamageFacility = OnNoticeDamageFacility;
    }

    private void CreatePlayer(IngameMsgPackGen.PlayerData data)
    {
        bool isSelf = data.userid == UserManager.instance.userId;
        var position = data.transform.pos;
        if (Physics.RayCast(position + Vector3.UnitY * 5, -Vector3.UnitY, out var ground, 10, MatchLayers.GroundMask)) position = ground.Point;
        Busy();
        PlayerManager.instance.CreatePlayer(loader, data.modelid, data.is_model_kira > 0, data.userid, isSelf, data.userid < 0, data.type, position, player =>
        {
            Unbusy();
            if (player is null) return;
            if (isSelf) SetUpSelf(player, data);
            else player.SetupData(data, null, UpdateOtherPlayer);
        });
        if (!isSelf) return;
        // A player who returns into a running match need not wait for the others.
        if (RoomManager.instance.changeSceneNoticeCL is { } notice) BattleStart(GetRemainTime(notice));
        else InGameManager.instance.CreateLoadingWall(data.transform.pos);
    }

    private void SetUpSelf(PlayerManager.PlayerInfo player, IngameMsgPackGen.PlayerData data)
    {
        player.SetupData(data, startData.playerStatus, UpdatePlayerUI);
        ui_SkillSlotUI.Initialize(player.chara.GetSkillList());
        cameraController = Create<CameraController>("CameraCtrl");
        cameraController.SetTarget(player.chara, immediate: true);
    }

    private T Create<T>(string name) where T : Component, new()
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(root, keepWorld: false);
        return child.Add<T>();
    }
}
