/*
 * Checks that a bot survives the change from a player moved by others to one run here. The tests
 * add it without being bot manager, so it starts as a plain player, and TakeOver then hands the
 * game the notice. The PlayerInfo stays the same but its chara becomes a BotPlayerObject, so old
 * values are kept in locals and chara is read again afterwards.
 */
namespace ClientTests.Match;

/// <summary>The client that ran the bots is gone, and this one takes them over in the middle of the match.</summary>
public sealed class HandOverTests : IDisposable
{
    /// <summary>
    /// A constant, because the packet patterns below accept nothing else.
    /// </summary>
    private const int Bot = -1;

    private readonly MatchWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void ABotStaysWhoItWasAndGoesOnWithWhatItCarries()
    {
        world.Add(MatchWorld.Self, 0, 0);
        var bot = world.Add(Bot, 3, 0, CharModelIds.Nell);
        var plate = bot.GetNamePlate();
        var color = bot.chara.color;
        var job = bot.chara.jobType;
        // Makes sure that the later check of the type shows a real change.
        Assert.IsNotType<BotPlayerObject>(bot.chara);

        var data = new IngameMsgPackGen.BotData { userid = Bot };
        data.inventory.Add(new() { slot_no = 1, itemid = ItemIds.Log });
        data.equip_inventory.itemid = ItemIds.Axe;
        TakeOver(data);

        var body = Assert.IsType<BotPlayerObject>(bot.chara);
        Assert.Equal((CharModelIds.Nell, job, color), (bot.modelId, body.jobType, body.color));
        Assert.Equal((ItemIds.Log, ItemIds.Axe), (body.botBehavior.botUserData.GetItem(1).id, body.equipmentId));
        Assert.False(body.botBehavior.isForceMaterialSearchDirection); // with full pockets it would never find what ends that
        Assert.Equal(plate, bot.GetNamePlate());
        world.Report(bot, static data => data.state = (uint)PlayerStateMask.Stealth);
        Assert.False(plate.Owner.ActiveSelf);
        world.Report(bot, static data => data.state = 0);

        // The bot's packets must now leave from here under its own id, with the slot filled from
        // the notice.
        world.Game.SendPutItem(Bot, true, 1);
        world.Game.SendPutEquip(Bot, true);
        var sent = world.Server.ReceivePackets();
        Assert.Contains(sent, static packet => packet is PlayerMsgPackGen.PutItem { bot_userid: Bot, slot_no: 1 });
        Assert.Contains(sent, static packet => packet is PlayerMsgPackGen.PutEquip { bot_userid: Bot });
        MatchWorld.Wait(1);
        Assert.True(PlayerManager.instance.isBotManager);
    }

    [Fact]
    public void AFallenBotCanStillBeHelped()
    {
        world.AddTouch();
        world.Add(MatchWorld.Self, 0, 0);
        var bot = world.Add(Bot, 0.8f, 0);
        // It falls before the change, so the new body has to take over the state without a further
        // report.
        world.Report(bot, static data => data.state = (uint)PlayerStateMask.Weakness);
        TakeOver(new() { userid = Bot });
        MatchWorld.Wait(0.5f);
        var heart = bot.chara.recoverAccessIcon.button;
        Assert.Equal((true, MatchLayers.Touch), (heart.Owner.Active, heart.Owner.Layer));
    }

    [Fact]
    public void AHiddenBotIsSeenAgainWhenTheMistIsOver()
    {
        world.Add(MatchWorld.Self, 0, 0);
        var bot = world.Add(Bot, 3, 0);
        var own = Materials();
        world.Report(bot, static data => data.state = (uint)PlayerStateMask.Stealth);
        Assert.NotEqual(own, Materials());
        TakeOver(new() { userid = Bot });
        Assert.NotEqual(own, Materials());
        world.Report(bot, static data => data.state = 0);
        Assert.Equal(own, Materials());

        // Reads the model through bot.chara on each call, so after TakeOver it sees the new body,
        // while own still holds the materials of the old one.
        Material[] Materials() => bot.chara.model.GetInChildren<SkinnedMeshRenderer>().SharedMaterials;
    }

    /// <summary>It ran on the spot, or kept the face of its pain, until it had somewhere to go.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABotThatRanOrWasStruckStandsUntilItKnowsWhatToDo(bool isStruck)
    {
        world.Add(MatchWorld.Self, 0, 0);
        var bot = world.Add(Bot, 3, 0);
        if (isStruck) world.Hit(bot, 8, DamageCauseType.Enemy, 0);
        else world.Report(bot, static data => (data.state, data.transform.pos) = ((uint)PlayerStateMask.Run, new Vector3(4, 0, 0)));
        MatchWorld.Wait(0.2f);
        // Without this the final check could pass for a bot that had been standing calmly all
        // along.
        Assert.False(IsCalm());
        TakeOver(new() { userid = Bot });
        MatchWorld.Wait(1);
        Assert.True(IsCalm());

        // Body and face are played on separate layers, 0 and 2, and both must be back to rest.
        bool IsCalm() => bot.chara.IsPlayingMotion(ActionObject.MotionHashs.idle, 0) && bot.chara.IsPlayingMotion(PlayerObject.FaceHashs.normal, 2);
    }

    /// <summary>
    /// The notice needs no more than the id. State and place then have to come from what this
    /// client already knows of the bot.
    /// </summary>
    private void TakeOver(IngameMsgPackGen.BotData bot)
    {
        var notice = new IngameMsgPackGen.ChangeBotContorllerNotice { bot_list = new() };
        notice.bot_list.Add(bot);
        world.Game.RecvChangeBotContorllerNotice(notice);
    }
}
