namespace Game;

// What the bot carries, as the server reports it to the client that runs the bots.
public partial class BotController
{
    private BotUserData inventory => isBotManager && behavior != null ? behavior.botUserData : null;

    public void RecvItem(int slot, int itemId, int num, int useCount)
    {
        if (inventory is not { } items) return;
        if (itemId != 0 && num > 0 && items.GetItem(slot) is null or { empty: true }) behavior.SubForceMaterialSearchDirectionCount();
        items.UpdateItem(slot, itemId, num, useCount);
    }

    public void RecvWeapon(int itemId)
    {
        if (inventory is not { } items) return;
        if (itemId > 0)
        {
            behavior.SetPriorityTreasure(false);
            behavior.SubForceMaterialSearchDirectionCount();
        }
        items.UpdateWeapon(itemId, 1, 0);
        if (itemId != playerObject.equipmentId) playerObject.Equip(itemId);
    }

    public void UpdateCapsuleNum(int slot, int capsuleId, int num) => inventory?.GetCapsule(slot)?.Update(capsuleId, num);

    public void OnUseCapsule(int slot)
    {
        if (inventory?.GetCapsule(slot) is { } capsule) capsule.num = 0;
    }

    /// <summary>0 for an empty slot.</summary>
    public int GetCapsuleID(int slot) => inventory?.GetCapsule(slot) is { empty: false } capsule ? capsule.id : 0;

    /// <summary>Capsules whose effect has no end work from the start of the battle.</summary>
    public void InitialUseCapsule()
    {
        if (PlayerManager.instance.GetPlayer(playerUniqID) is not { } player) return;
        for (int i = 0; i < Inventory.capsuleSlotMax; i++)
            if (GetCapsuleID(i) is > 0 and var capsule) player.InitialUseCapsule(i, capsule);
    }

    public bool IsUseCapsuleSituation(int slot)
    {
        if (!isAllowed || CapsuleContainer.instance.Get(GetCapsuleID(slot)) is not { isValid: true } capsule) return false;
        return capsule.effect_type switch
        {
            CapsuleEffectType.RepairUp => botState == BotState.ReturnHome,
            CapsuleEffectType.HealHp => PlayerManager.instance.GetPlayer(playerUniqID) is { data: { } own } && own.hp < own.hpMax,
            // A trap behind a bot that flees stops its pursuer. Anywhere else its crew runs into it.
            CapsuleEffectType.TreasureTrap or CapsuleEffectType.WallTrap or CapsuleEffectType.BombTrap => behavior.isPsychopathSelf || botState == BotState.Escape,
            CapsuleEffectType.AtkUp => !PlayerTaskBase.isTutorialPsycopathBot((BotPlayerObject)playerObject),
            _ => true,
        };
    }

    public bool UseCapsule(int slot) => isAllowed && InGameManager.instance.SendUseCapsule(playerUniqID, isBot, slot);

    /// <summary>Each capsule has its moment, counted from the end of the match. One that can't be used then stays due.</summary>
    private void UseDueCapsule()
    {
        var game = InGameManager.instance;
        if (!game.isGameStart || game.questProgress > QuestProgress.StandbyEscape || remainTime < 0) return;
        for (int i = 0; i < capsuleTurns; i++)
        {
            if (useCapsuleTime[i] <= 0 || useCapsuleTime[i] < remainTime) continue;
            if (GetCapsuleID(i) == 0 || IsUseCapsuleSituation(i) && UseCapsule(i)) useCapsuleTime[i] = 0;
            return;
        }
    }
}
