/*
 * Hands each notice to whoever holds the state it changes: a player's entry in PlayerManager, the
 * warp worker, the stamp screen or the inventories of ItemManager. Where a notice carries a bot's
 * id, a value other than 0 picks that bot instead of the player of this client. Own trap hits and
 * broken slots go on to the HUD through its callbacks. The kind of a trap comes from
 * trapHitPlayer, which SendAccessGimmick fills.
 */
namespace Game;

// The room server's notices about players and their belongings. Notices about unknown players are ignored.
public partial class InGameManager
{
    public void RecvPlayerStatus(IngameMsgPackGen.StatusNotice notice)
    {
        PlayerManager.instance?.OnRecvStatusNotice(notice);
    }

    public void RecvStatusNotice(PlayerMsgPackGen.StatusNotice notice) => GetPlayer(notice.userid)?.OnUpdateStatus(notice.status);

    /// <summary>
    /// A blow to a bot still has userId in selfID and names the bot in botID, which is 0 when no
    /// bot was hit.
    /// </summary>
    public void RecvPlayerDamage(int userId, PlayerMsgPackGen.RecvDamage notice)
    {
        if (!PlayerManager.isValid) return;
        PlayerManager.instance.OnRecvPlayerDamage(new RecvDamageData
        {
            selfID = userId, botID = notice.bot_userid, hp = notice.remain_hp, damage = notice.damage, causeType = notice.cause_type, causeId = notice.cause_id,
        });
        // Somebody else may have touched the trap last.
        bool isOwn = notice.bot_userid == 0 && userId == selfUserId;
        // With userId 7 on client 7 and bot_userid 3, a bot was hit, so isOwn is false and the HUD
        // hears nothing.
        if (isOwn && notice.cause_type == DamageCauseType.Gimmick
            && GimmickContainer.instance.Get(GetTrapKind(notice.cause_id)) is { isValid: true, isShowTrap: true }) noticeRecvHitTrap?.Invoke();
    }

    /// <summary>
    /// The record of the last touch holds the kind itself, so it answers even when the gimmick
    /// can't be found any more. GimmickManager is asked next, and 0 means that neither knows the
    /// id.
    /// </summary>
    private int GetTrapKind(int uniqId) =>
        trapHitPlayer.TryGetValue(uniqId, out var trap) ? trap.gimmickID
        : GimmickManager.instance?.Get(uniqId) is { } gimmick ? gimmick.gimmickContainerKey : 0;

    public void RecvAttackStateNotice(int userId, bool isReady, int itemId)
    {
        if (GetPlayer(userId) is { } player && player.recvCtrl != null) player.recvCtrl.OnUpdateAttactState(isReady, itemId);
    }

    /// <summary>
    /// One notice may mix players and gimmicks, so each report is routed by its own type; other
    /// types are skipped.
    /// </summary>
    public void RecvEfficacyNotice(FieldMsgPackGen.EfficacyNotice notice)
    {
        foreach (var report in notice.reports)
        {
            if (report.type == EfficacyTargetType.Player) GetPlayer(report.id)?.OnApplyEfficacy(notice.actor_id, report.efficacy);
            else if (report.type == EfficacyTargetType.Gimmick) GimmickManager.instance?.OnApplyEfficacy(report.id, report.efficacy);
        }
    }

    public void OnRecvPlayerWarp(int userId, PlayerMsgPackGen.Warp notice)
    {
        // Must come first: then the warp moves the bot, and the comparison with selfUserId fails,
        // so that the player's window stays open.
        if (notice.bot_userid != 0) userId = notice.bot_userid;
        PlayerWarpWorker.instance?.RequestWarpPlayer(userId, notice.pos);
        if (userId == selfUserId) CloseInGameWindowPage();
    }

    public void RecvUseStampNotice(PlayerMsgPackGen.UseStampNotice notice)
    {
        int target = notice.stamp_userid.Front();
        if (StampScreenManager.instance?.stampManager is not { } stamps) return;
        // Target 0 names nobody. Otherwise the client that runs the bots also lets them react to
        // who named whom.
        if (target != 0 && isBotManager) PlayerManager.instance.AddHateToNameStamp(notice.userid, target);
        stamps.AddStamp(notice.userid, new Stamp(notice.userid, notice.stampid, target));
    }

    // Slots, each of a bot or, with id 0, of the player of this client

    public void RecvUpdateItemSlot(int botUserId, int slot, int itemId, int num, int useCount)
    {
        if (botUserId != 0) PlayerManager.instance.BotRecvItem(botUserId, slot, itemId, num, useCount);
        else ItemManager.instance.UpdateItemNum(slot, itemId, num, useCount);
    }

    public void RecvUpdateEquipSlot(int botUserId, IngameMsgPackGen.InventoryItem item)
    {
        if (botUserId != 0) PlayerManager.instance.BotRecvWeapon(botUserId, item.itemid);
        else RecvWeaponUpdate(item.itemid);
    }

    public void RecvUpdateCapsuleSlot(int botUserId, IngameMsgPackGen.InventoryItem item)
    {
        if (botUserId != 0) PlayerManager.instance.BotUpdateCapsuleNum(botUserId, item.slot_no, item.itemid, 1);
        else ItemManager.instance.UpdateCapsuleNum(item.slot_no, item.itemid, 1);
    }

    public void RecvWeaponUpdate(int itemId) => ItemManager.instance.equipmentManager.UpdateEquipment(itemId);

    /// <summary>
    /// Turns slot numbers into item ids by what the inventory holds at this moment. Slots for which
    /// GetItem gives null are left out, so the HUD may get a shorter list, even an empty one.
    /// </summary>
    public void RecvNoticeBreakSlot(List<int> slots)
    {
        var items = new List<int>(slots.count);
        foreach (int slot in slots)
            if (ItemManager.instance.GetItem(slot) is { } item) items.Add(item.id);
        noticeBreakSlot?.Invoke(items);
    }
}
