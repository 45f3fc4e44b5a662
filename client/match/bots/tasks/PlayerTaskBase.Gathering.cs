using BotState = Game.BotController.BotState;
using HateLevel = Game.InGameSettingsManager.BotPlayerSettings.HateLevel;

namespace Game;

// Exploring, breaking things, picking up.
public abstract partial class PlayerTaskBase
{
    /// <summary>Tag of gimmicks that block ways. Bots break one before they go on.</summary>
    public const string fenceTag = "IngameFence";

    public static bool IsBeginExplore(BotPlayerObject bot) => IsBeginWalk(bot)
        && (isTutorialPsycopathBot(bot) && game.questProgress > QuestProgress.Raft || !bot.botBehavior.isFullSlot)
        && !bot.botBehavior.CheckArrivalExplore();

    public static bool Explore(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.Explore);
        if (bot.botBehavior.GetExplorePoint() is not { } place) return false;
        bot.botController.BotMove(place, isExplore: true);
        UseSkillSmokeAndMine(bot);
        WarningNearPlayer(bot);
        return true;
    }

    /// <summary>Looks for items first. The psychopath of the first battles forgets a weapon that it finds.</summary>
    public static bool IsBeginItemGet(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot) || IsHuntHeldUp(bot)) return false;
        var mind = bot.botBehavior;
        mind.SearchFieldItem();
        if (mind.fieldWeaponItem == null) return !mind.isFullSlot && mind.fieldItemList.count > 0;
        if (!isTutorialPsycopathBot(bot)) return true;
        mind.SetIgnoreMaterial(mind.fieldWeaponItem.uniqID);
        mind.ResetFieldWeaponItem();
        return false;
    }

    public static bool ItemGet(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.ItemGet);
        var mind = bot.botBehavior;
        if (mind.fieldWeaponItem is var weapon && weapon != null && weapon.Owner.Active)
        {
            if (!mind.TryItem(weapon) || !GoFor(bot, weapon)) mind.ResetFieldWeaponItem();
            return true;
        }
        // Only the first item can keep the bot too long, because the bot asks for it before the others.
        if (mind.fieldItemList.count > 0 && mind.fieldItemList.datas[0] is var first && first != null) mind.TryItem(first);
        // The bot takes items within reach in passing, and walks to the first one that is further away.
        for (int i = 0; i < mind.fieldItemList.count;)
        {
            var item = mind.fieldItemList.datas[i];
            bool isThere = item != null && item.Owner.Active;
            if (isThere && !GoFor(bot, item)) continue; // it is off the list, and the next one has its place
            if (isThere && Distance(bot, item.Transform.Position) >= mind.botSettings.itemGetDistance) return true;
            i++;
        }
        return false;
    }

    /// <summary>Asks for an item within reach, or goes to it. False when the bot leaves it alone from now on.</summary>
    private static bool GoFor(BotPlayerObject bot, FieldItemObject item)
    {
        var place = item.Transform.Position;
        if (Distance(bot, place) < bot.botBehavior.botSettings.itemGetDistance)
        {
            bot.botController.BotSendGetItem(item);
            return true;
        }
        if (MoveWithin(bot, place, bot.botBehavior.botSettings.itemGetDistance))
        {
            BehaviorAction(bot);
            return true;
        }
        bot.botBehavior.SetIgnoreMaterial(item.uniqID);
        return false;
    }

    /// <summary>Looks for material first.</summary>
    public static bool IsBeginMaterialApproach(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot)) return false;
        var mind = bot.botBehavior;
        mind.SearchMaterial();
        return mind.explorePos is null && mind.attackableMaterialPosList.count == 0 && mind.materialPosList.count > 0;
    }

    public static bool MaterialApproach(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.MaterialApproach);
        var list = bot.botBehavior.materialPosList;
        Gimmick nearest = null;
        float shortest = float.MaxValue;
        foreach (var known in list)
        {
            if (GetGimmick(known.id) is not { } gimmick) continue;
            float distance = Distance(bot, gimmick.gimmickObject._position);
            if (distance < shortest) (nearest, shortest) = (gimmick, distance);
        }
        if (nearest is not null)
        {
            if (MoveWithin(bot, nearest.gimmickObject._position, bot.botBehavior.attackRange)) BehaviorAction(bot);
            else bot.botBehavior.SetIgnoreGimmick(nearest.id);
        }
        UseSkillSmokeAndMine(bot, isSkipMine: true);
        return true;
    }

    /// <summary>Looks for material first.</summary>
    public static bool IsBeginMaterialAttack(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot)) return false;
        var mind = bot.botBehavior;
        mind.SearchMaterial();
        if (mind.attackableMaterialPosList.count == 0) return false;
        return mind.explorePos is not { } goal || IsNearFence(bot) || IsNearBreakableObj(bot) || Distance(bot, goal) < mind.attackRange;
    }

    public static bool MaterialAttack(BotPlayerObject bot)
    {
        bot.botController.SetStateName(BotState.MaterialAttack);
        BehaviorAction(bot);
        var (mind, list) = (bot.botBehavior, bot.botBehavior.attackableMaterialPosList);
        foreach (var known in list)
        {
            if (GetGimmick(known.id) is not { } gimmick) continue;
            if (!mind.TryStrike(gimmick)) break;
            var place = gimmick.gimmickObject._position;
            mind.SetAttackPlacePos(place);
            MoveTo(bot, place);
            Attack(bot, place);
            if (mind.baseCampPos is { } camp && Vector3.Distance(camp, place) >= mind.botSettings.longrangeDistance) mind.SetPriorityLongRange(false);
            break;
        }
        WarningNearPlayer(bot);
        return true;
    }

    /// <summary>A fence stands in the bot's way.</summary>
    public static bool IsNearFence(BotPlayerObject bot) =>
        bot.botBehavior.attackableMaterialPosList is { count: > 0 } list && GetGimmick(list.datas[0].id) is { } gimmick
        && gimmick.gimmickObject.Owner.Tag == fenceTag && Distance(bot, gimmick.gimmickObject._position) <= bot.botBehavior.arrivalRange;

    public static bool IsNearBreakableObj(BotPlayerObject bot) =>
        bot.botBehavior.attackableMaterialPosList is { count: > 0 } list && GetGimmick(list.datas[0].id) is not null
        && Distance(bot, list.datas[0].position) <= bot.botBehavior.attackRange;

    /// <summary>Late in the match the bot shies back from somebody it doesn't trust, and trusts him less for coming near.</summary>
    private static void WarningNearPlayer(BotPlayerObject bot)
    {
        var (mind, controller) = (bot.botBehavior, bot.botController);
        if (isTutorial_1 || isTutorial_2 || isTutorial_3 || controller.remainTime > mind.botSettings.nearWarningStartRemainTime) return;
        float range = mind.attackRange;
        var (place, id) = GetNearUser(bot, range: range);
        if (id == 0 || PlayerManager.instance.GetPlayer(id) is not { } other || mind.GetPsychopathHate(id) <= 0) return;
        bool isPsychopath = other.data.type == PlayerType.Psychopath;
        if (game.questProgress > QuestProgress.StandbyEscape && !isPsychopath) return;
        int rate = isPsychopath ? mind.botSettings.nearWarningRateForPsychopath : mind.botSettings.nearWarningRateForDrifters;
        if (RandomNumbers.Range(0, 100) < rate) return;

        var way = place - bot._position;
        var aside = bot.agent.Destination - way * ((1 - way.Length() / range) * 0.5f);
        MoveTo(bot, aside);
        bool isHarmless = other.chara.equipmentId <= 0 && PlayerManager.instance.GetPlayer(bot.id) is { } self && self.data.hp == self.data.hpMax;
        if (!isHarmless) controller.AddBotHate(HateLevel.NearWarning, id, aside, isStampDelay: false);
    }

    /// <summary>The gimmick with this id, or null if it is gone.</summary>
    private static Gimmick GetGimmick(int id) =>
        GimmickManager.instance?.Get(id) is { } gimmick && gimmick.gimmickObject != null ? gimmick : null;
}
