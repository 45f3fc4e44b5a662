namespace Harness;

/// <summary>
/// The game's own bot in the seat of this client's person. It decides as bots do, but has a person's health, legs and skills.
/// </summary>
public sealed class BotInSeat
{
    private readonly PlayerManager.PlayerInfo self = PlayerManager.instance.selfPlayer;
    private readonly BotController bot;

    public BotInSeat()
    {
        var (owner, color, plate) = (self.chara.Owner, self.chara.color, self.GetNamePlate());
        EngineObject.DestroyNow(self.controller);
        self.chara.SetupChangeBotContorller(out var footPrints, out var footPrintsSmoke);
        var body = (BotPlayerObject)PlayerManager.instance.InitializePlayerObject(owner, isBot: true, isBotManager: true, noFootStamp: true);
        body.SetupModelInfo(self.data.modelid, isKira: false, isOriginal: true);
        body.SetPlayerColor(color);
        body.SetupChangeBotContorller(owner.GetInChildren<HPGauge>(inactiveToo: true), owner.GetInChildren<DeadGauge>(inactiveToo: true), footPrints, footPrintsSmoke);
        bot = owner.Add<BotController>();
        bot.SetBotData(self.id, self.data.modelid, self.data.type, body);
        self.chara = body;
        self.controller = bot;
        self.botCtrl = bot;
        bot.Initialize(isBot: false);
        bot.SetNamePlate(plate);
        self.SetupData(self.data, self.status, self.onUpdatePlayerData);
        body.OnChangeSceneNotice();
        InGameTop.current.cameraController.SetTarget(body, immediate: true);
    }

    /// <summary>To be called in every frame. Tells the bot what the person carries.</summary>
    public void Play()
    {
        var (own, known) = (ItemManager.instance.inventory, bot.behavior.botUserData);
        for (int slot = 0; slot < Inventory.itemSlotMax; slot++)
            if (own.GetItem(slot) is var item && (item.id, item.num) != (known.GetItem(slot).id, known.GetItem(slot).num)) bot.RecvItem(slot, item.id, item.num, 0);
        for (int slot = 0; slot < Inventory.capsuleSlotMax; slot++)
            if (own.GetCapsule(slot) is var capsule && capsule.empty != known.GetCapsule(slot).empty) known.UpdateCapsule(slot, capsule.empty ? 0 : capsule.id);
        if (known.weapon.id != self.data.equipmentid) bot.RecvWeapon(self.data.equipmentid);
    }

    /// <summary>Gives the seat back to the person, with the body as it stands.</summary>
    public void Leave()
    {
        bot.StopBot();
        self.botCtrl = null;
        self.controller = bot.Add<SelfController>();
        self.controller.Initialize(isBot: false);
        self.controller.SetNamePlate(bot.namePlate);
    }
}
