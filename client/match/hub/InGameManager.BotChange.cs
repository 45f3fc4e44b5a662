namespace Game;

public partial class InGameManager
{
    /// <summary>The client that ran the bots is gone. This one takes these over, each as it stands.</summary>
    public void RecvChangeBotContorllerNotice(IngameMsgPackGen.ChangeBotContorllerNotice notice)
    {
        if (!PlayerManager.isValid || notice?.bot_list is not { } bots) return;
        // This comes first, because bots accept orders only on the client that runs them.
        PlayerManager.instance.SetBotManager(true);
        foreach (var bot in bots)
            if (GetActor(bot.userid) is { data.escape_state: PlayerEscapeState.None } player) TakeOver(player, bot);
        PlayerManager.instance.BotInitialBehaviour();
    }

    private static void TakeOver(PlayerManager.PlayerInfo player, IngameMsgPackGen.BotData bot)
    {
        var body = player.chara.Owner;
        var color = player.chara.color;
        var plate = player.GetNamePlate();
        int modelId = player.controller.originalModelId;
        var camera = InGameTop.current is var page && page != null ? page.cameraController : null;
        bool isWatched = camera != null && camera.target == player.chara;
        // Destroyed at once, because the next controller is added to the same object.
        DestroyNow(player.recvCtrl);
        player.recvCtrl = null;
        player.chara.SetupChangeBotContorller(out var footPrints, out var footPrintsSmoke);
        var character = player.chara = PlayerManager.instance.InitializePlayerObject(body, isBot: true, isBotManager: true, noFootStamp: true);
        // The old object still carries the glitter of a shining model.
        character.SetupModelInfo(modelId, isKira: false, isOriginal: true);
        character.SetPlayerColor(color);
        var deadGauge = body.GetInChildren<DeadGauge>(inactiveToo: true);
        float weaknessTime = deadGauge == null ? 0 : deadGauge.weaknessTime;
        character.SetupChangeBotContorller(body.GetInChildren<HPGauge>(inactiveToo: true), deadGauge, footPrints, footPrintsSmoke);

        var controller = body.Add<BotController>();
        controller.SetBotData(player.id, player.data.modelid, player.data.type, (BotPlayerObject)character);
        PlayerManager.instance.AddBot(player.id, controller);
        controller.Initialize(isBot: true);
        controller.SetNamePlate(plate);
        player.controller = player.botCtrl = controller;
        RoomManager.instance.SetupBotSkill(player.id, bot.skill_data);
        foreach (var item in bot.inventory) controller.RecvItem(item.slot_no, item.itemid, 1, 0);
        controller.RecvWeapon(bot.equip_inventory.itemid);
        player.SetupData(player.data, null, player.onUpdatePlayerData);
        if (!character.isDead) character.ActIdle(); // nothing would end what the old object has begun, and the bot might run on the spot
        character.ResumeSkills(0, Limits.MatchLength - instance.remainTime);
        if (deadGauge != null) deadGauge.SetWeaknessTime(weaknessTime);
        if (isWatched) camera.SetTarget(character, immediate: false);
    }
}
