/*
 * Passes the server's answers and notices about a player or bot to the managers. Ready states and
 * scene changes go to the RoomManager, which has to exist by then; what happens in play goes to
 * InGameManager and is dropped when there is none. Subject picks the bot or the handler's own
 * player where a packet may mean either. Inventory notices take the longest path: they rewrite the
 * slots first and then tell the pages. Every handler returns true, so nothing stays queued.
 */
using Packets = Game.PlayerMsgPackGen;

namespace Game;

// What the server says about this handler's player, or about a bot that it names.
public partial class PlayerPacketHandler
{
    // A refused request changes nothing, but who waits for the answer must hear of it.
    protected override bool OnRecvReadyRes(Packets.ReadyRes data, bool hurry) => AnswerReady(true, data.res.code);
    /// <summary>
    /// The notice names the member who changed, while the answers above and below concern OwnerId.
    /// </summary>
    protected override bool OnRecvReadyNotice(Packets.ReadyNotice data, bool hurry) => SetReady(data.userid, true);
    protected override bool OnRecvReadyCancelRes(Packets.ReadyCancelRes data, bool hurry) => AnswerReady(false, data.res.code);
    protected override bool OnRecvReadyCancelNotice(Packets.ReadyCancelNotice data, bool hurry) => SetReady(data.userid, false);

    protected override bool OnRecvChangeSceneNotice(Packets.ChangeSceneNotice data, bool hurry)
    {
        RoomManager.instance.SetChangeSceneNotice(data.remaining_time, data.reconnect);
        return true;
    }

    protected override bool OnRecvWarp(Packets.Warp data, bool hurry)
    {
        InGameManager.instance?.OnRecvPlayerWarp(Subject(data.bot_userid), data);
        return true;
    }

    protected override bool OnRecvRecvDamage(Packets.RecvDamage data, bool hurry)
    {
        InGameManager.instance?.RecvPlayerDamage(Subject(data.bot_userid), data);
        return true;
    }

    protected override bool OnRecvActivateEnemyLocation(Packets.ActivateEnemyLocation data, bool hurry)
    {
        InGameManager.instance?.RecvGenerateEnemy(data);
        return true;
    }

    protected override bool OnRecvControllEnemyNotice(Packets.ControllEnemyNotice data, bool hurry)
    {
        InGameManager.instance?.RecvControllEnemy(data);
        return true;
    }

    protected override bool OnRecvAttackStateNotice(Packets.AttackStateNotice data, bool hurry)
    {
        // The attack state is reduced to a yes or no: any state other than Ready arrives as false.
        InGameManager.instance?.RecvAttackStateNotice(data.userid, data.state == PlayerAttackState.Ready, data.itemid);
        return true;
    }

    protected override bool OnRecvEscapeGimmickNotice(Packets.EscapeGimmickNotice data, bool hurry)
    {
        InGameManager.instance?.OnRecvEscapeGimmickNotice(data.userid, data.escape_state);
        return true;
    }

    protected override bool OnRecvStartEscapeGimmickNotice(Packets.StartEscapeGimmickNotice data, bool hurry)
    {
        if (!InGameManager.isValid) return true;
        var users = new List<int>(data.userid.count); // a new list, because the manager keeps it
        // Copies by count and not by the length of datas, so entries beyond count are left out.
        users.AddArray(data.userid.datas, 0, data.userid.count);
        InGameManager.instance.OnRecvStartEscapeGimmickNotice(users);
        return true;
    }

    protected override bool OnRecvNoticePlayerState(Packets.NoticePlayerState data, bool hurry)
    {
        InGameManager.instance?.RecvNoticePlayerState(data.userid, data.state, null);
        return true;
    }

    protected override bool OnRecvUseStampNotice(Packets.UseStampNotice data, bool hurry)
    {
        InGameManager.instance?.RecvUseStampNotice(data);
        return true;
    }

    protected override bool OnRecvUseSkillRes(Packets.UseSkillRes data, bool hurry)
    {
        // Being out of range is the one refusal that the match still hears of; other error codes
        // end here.
        if ((SvErr)data.res.code is SvErr.None or SvErr.SkillUseOutRange) InGameManager.instance?.RecvUseSkillRes(data);
        return true;
    }

    protected override bool OnRecvUseSkillNotice(Packets.UseSkillNotice data, bool hurry)
    {
        InGameManager.instance?.RecvUseSkillNotice(data);
        return true;
    }

    protected override bool OnRecvAppearSkill(Packets.AppearSkill data, bool hurry)
    {
        InGameManager.instance?.RecvAppearSkill(data);
        return true;
    }

    protected override bool OnRecvDisappearSkill(Packets.DisappearSkill data, bool hurry)
    {
        InGameManager.instance?.RecvDisappearSkill(data);
        return true;
    }

    protected override bool OnRecvUseCapsuleRes(Packets.UseCapsuleRes data, bool hurry)
    {
        // Stricter than the skill answer: any code but 0 is dropped.
        if (data.res.code == 0 && ItemManager.isValid) InGameManager.instance.RecvUseCapsuleRes(data);
        return true;
    }

    protected override bool OnRecvUseCapsuleNotice(Packets.UseCapsuleNotice data, bool hurry)
    {
        InGameManager.instance?.RecvUseCapsuleNotice(data);
        return true;
    }

    protected override bool OnRecvStatusNotice(Packets.StatusNotice data, bool hurry)
    {
        InGameManager.instance?.RecvStatusNotice(data);
        return true;
    }

    protected override bool OnRecvInventoryUpdateNotice(Packets.InventoryUpdateNotice data, bool hurry)
    {
        // The slots are updated before the flags are set, so a page that reacts to them reads the
        // new inventory.
        if (ItemManager.isValid) UpdateInventory(InGameManager.instance, data);
        // No page shows the inventory of a bot.
        if (data.bot_userid == 0) PageSystemManager.instance.SetNotifyFlags((ulong)(Page.NotifyFlag.UpdateUI | Page.NotifyFlag.NoticeUpdateInventory));
        return true;
    }

    /// <summary>Something was refused, or the server has a line for the player to read.</summary>
    protected override bool OnRecvExceptionDisplayComment(Packets.ExceptionDisplayComment data, bool hurry)
    {
        if (!InGameManager.isValid) return true;
        var match = InGameManager.instance;
        // Codes without a case are ignored, and the packet still counts as handled.
        switch ((SvErr)data.res.code)
        {
            case SvErr.None:
                // A string id of 0 means that there is no line to show.
                if (data.string_id != 0) match.noticeMessage?.Invoke(data.string_id, data.operation_userid);
                break;
            case SvErr.GimmickAlreadyUsedBySelf:
            case SvErr.GimmickAlreadyUsedByAnotherPlayer:
            case SvErr.FacilityNotGetOperation:
            case SvErr.EnemyInventoryOtherAccessing:
            case SvErr.DeadPlayerInventoryOtherAccessing:
                // These five codes share one callback, which learns who is operating the thing but
                // not which code it was.
                match.noticeNotOperationOccupied?.Invoke(data.operation_userid);
                break;
            case SvErr.FacilityNotUsePsychopassUser:
                match.noticeNotOperationPsychopath?.Invoke();
                break;
        }
        return true;
    }

    /// <summary>
    /// A bot id of 0 stands for the handler's own player: with OwnerId 12, Subject(0) gives 12 and
    /// Subject(40) gives 40.
    /// </summary>
    private int Subject(int botUserId) => botUserId != 0 ? botUserId : OwnerId;

    /// <summary>
    /// Runs the answer callback for a refusal too, and before SetReady, so the callback still sees
    /// the old readyFlag.
    /// </summary>
    private bool AnswerReady(bool isReady, int code)
    {
        RoomManager.instance.recvReadyAnswerCallback?.Invoke();
        return SetReady(OwnerId, isReady, code);
    }

    /// <summary>
    /// A negative code or an unknown member leaves the flag alone, but recvReadyCallback runs in
    /// any case. Notices carry no code, so they use the default 0 and count as accepted.
    /// </summary>
    private static bool SetReady(int userId, bool isReady, int code = 0)
    {
        var room = RoomManager.instance;
        if (code >= 0 && room.GetRoomMemberInfo(userId) is { } member) member.readyFlag = isReady;
        room.recvReadyCallback?.Invoke();
        return true;
    }

    // The notice tells the whole inventory: a slot that it doesn't name is empty now.
    private static void UpdateInventory(InGameManager match, Packets.InventoryUpdateNotice data)
    {
        int bot = data.bot_userid;
        var own = ItemManager.instance;
        // Read before any slot changes, because the end of the method needs to know whether this
        // notice is what filled the inventory.
        bool wasFull = own.IsInventoryFull();
        if (bot == 0) own.removeItems.Clear(); // so that it names only what this notice takes away

        // One bit per slot: items in slots 0 and 2 give binary 101, or 5. The mask holds slots 0
        // to 31; the shift wraps beyond that, so slot 32 would set the bit of slot 0.
        uint named = 0;
        foreach (var item in data.inventory)
        {
            match.RecvUpdateItemSlot(bot, item.slot_no, item.itemid, 1, 0);
            named |= 1u << item.slot_no;
        }
        // Empties the slots whose bit is missing by giving them item id 0. With a mask of 5, slots
        // 1, 3 and up are cleared. The shift binds tighter than the &, so no brackets are needed
        // around it.
        for (int slot = 0; slot < Inventory.itemSlotMax; slot++)
            if ((named & 1u << slot) == 0) match.RecvUpdateItemSlot(bot, slot, 0, 0, 0);

        match.RecvUpdateEquipSlot(bot, data.equip_inventory);
        // Only the capsules in the notice are updated; the clearing of unnamed slots above covers
        // item slots alone.
        foreach (var capsule in data.capsule_inventory) match.RecvUpdateCapsuleSlot(bot, capsule);

        // Goes on only when the own inventory has just become full. One that was full before
        // doesn't stamp again with each notice, and a bot's never does.
        if (bot != 0 || wasFull || !own.IsInventoryFull()) return;
        var page = InGameTop.current;
        if (page == null || !PlayerManager.isValid) return;
        var self = PlayerManager.instance.selfPlayer;
        if (self is not null && self.chara != null) self.chara.LocalStamp(page.GetString("ReturnShip"), isShortTime: true);
    }
}
