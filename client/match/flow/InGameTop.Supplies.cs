/*
 * OnInitialize runs these three methods in a fixed order. LoadEffects comes first, and
 * OnInitialize waits until EffectManager has stopped loading before FillSlots hands the start data
 * to the match, the item manager and the bots. By then player creation has finished and the slot
 * widgets are initialised, which FillSlots relies on. ShowRaftBonus follows after the base page's
 * own initialisation.
 */
namespace Game;

// What a match begins with: the players' things, the raft's bonus, and the effects of all that players may use.
public partial class InGameTop
{
    /// <summary>The effects of capsules, skills and buffs, so that none has to load later.</summary>
    private static void LoadEffects()
    {
        for (var row = CapsuleContainer.instance.GetTop(); row.isValid; row.Next())
        {
            AsciiString name = default;
            row.fx_name(ref name);
            EffectManager.instance.LoadAhead(name.ToString());
        }
        for (var row = SkillContainer.instance.GetTop(); row.isValid; row.Next()) EffectManager.instance.LoadAhead(row.GetEffectName());
        foreach (var setting in InGameSettingsManager.instance.playerObject.buffFxSettings) EffectManager.instance.LoadAhead(setting.name);
    }

    /// <summary>The players' inventories and the items on the ground.</summary>
    private void FillSlots()
    {
        var match = InGameManager.instance;
        var items = startData.initInventory;
        // Entries are looked up by slot_no, so their order in the list doesn't matter. A slot
        // without an entry is sent as item 0 with count 0: with items in slots 0 and 2 only, slot
        // 1 gets that. An empty list skips the loop.
        for (int slot = 0; slot < Inventory.itemSlotMax && items.count > 0; slot++)
        {
            var item = items.Find(static (item, slot) => item.slot_no == slot, slot);
            match.RecvUpdateItemSlot(0, slot, item?.itemid ?? 0, item is null ? 0 : 1, 0);
        }
        if (items.count > 0) PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.UpdateUI);
        if (RoomManager.instance.selfStartData.equipmentid is > 0 and var weapon) match.RecvWeaponUpdate(weapon);
        foreach (var item in startData.groundItemList) ItemManager.instance.PopFieldItem(item);
        if (startData.initCapsuleInventory.count > 0)
        {
            ItemManager.instance.InitializeCapsuleSlots(startData.initCapsuleInventory);
            ui_CapsuleSlotUI.UpdateUI();
        }
        foreach (var bot in startData.botCapsule)
        {
            // Capsules go only to players that exist and have a botCtrl; the other entries still
            // get their turn.
            if (PlayerManager.instance.GetPlayer(bot.userid) is not { } player || player.botCtrl == null) continue;
            for (int k = 0; k < bot.capsule_inventory.count; k++)
            {
                if (bot.capsule_inventory.datas[k] is not { } capsule) continue;
                player.botCtrl.UpdateCapsuleNum(capsule.slot_no, capsule.itemid, 1);
                DebugLog.LogWarning(this, "Match", "BOT_{0} capsule[{1}] : slot={2}, capsule_id={3}", bot.userid, k, capsule.slot_no, capsule.itemid);
            }
        }
    }

    private void ShowRaftBonus()
    {
        foreach (var facility in startData.facility_location)
        {
            // The bonus time shrinks by the age of the start data and stops at zero: 30 left at
            // age 12 gives 18, at age 45 it gives 0.
            if (facility.facilityid != 0 && FacilityContainer.instance.Get(facility.facilityid) is { isValid: true, type: FacilityType.Raft })
                InGameManager.instance.OnRecvFacilityBonusNotice(FacilityType.Raft, facility.bonus_item, float.Max(facility.bonus_rest_time - startData.age, 0));
        }
    }
}
