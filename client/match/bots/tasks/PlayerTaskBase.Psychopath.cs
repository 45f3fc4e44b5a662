using BotState = Game.BotController.BotState;

namespace Game;

// The tasks of a psychopath. First he hunts players who are alone and damages the raft, later he guards it.
public abstract partial class PlayerTaskBase
{
    public static bool IsBeginPsychopathMode(BotPlayerObject bot) => IsReadyToHunt(bot) && bot.botBehavior.isPsychopathMode;
    public static bool IsBeginPsychopathSuperMode(BotPlayerObject bot) => IsReadyToHunt(bot) && bot.botBehavior.isPsychopathSuperMode;

    /// <summary>
    /// The psychopath should hunt now. He stops for things in his way and breaks them first. If he went to a chest instead, he would come back
    /// to the same thing, and so on until the end of the match.
    /// </summary>
    private static bool IsHuntDue(BotPlayerObject bot) =>
        bot.botBehavior.isPsychopathSelf && (bot.botBehavior.isPsychopathMode || bot.botBehavior.isPsychopathSuperMode);

    /// <summary>A thing stands in his way. Whatever led him away from it would let him hunt again, and he would turn round in each frame.</summary>
    private static bool IsHuntHeldUp(BotPlayerObject bot) => IsHuntDue(bot) && IsNearBreakableObj(bot);

    private static bool IsReadyToHunt(BotPlayerObject bot)
    {
        if (!IsBeginWalk(bot) || bot.botBehavior.attackRange <= 0) return false;
        var mind = bot.botBehavior;
        if (mind.baseCampPos is null)
        {
            mind.InitializeFacilityPos();
            return false;
        }
        mind.SearchMaterial();
        if (IsNearFence(bot) || IsNearBreakableObj(bot)) return false;
        if (isTutorial_2) return GetNearUser(bot, range: ALL_RANGE, isSkipped: IsAttacked).Id != 0;
        // Once he hunts he may leave the others behind. If he turned back to them, he would set out again, and so on.
        bool isHunting = bot.botController.botState is BotState.PsychopathMode or BotState.PsychopathSuperMode;
        return !isTutorial_1 || isHunting || GetNearUser(bot, isSkipped: IsAttacked).Id != 0;
    }

    public static bool PsychopathMode(BotPlayerObject bot)
    {
        BeginHunt(bot, BotState.PsychopathMode);
        if (isTutorial_1 || isTutorial_2) return HuntOthers(bot);
        var (mind, reach) = (bot.botBehavior, bot.botBehavior.attackRange);
        if (!mind.isPsychopathShipAttackMode && FleeGroup(bot)) return true;
        var (place, id) = GetNearUser(bot);
        if (mind.isPsychopathShipAttackMode || id == 0)
        {
            if (Distance(bot, mind.baseCampPos.Value) >= reach) MoveTo(bot, mind.baseCampPos.Value);
            else AttackShip(bot);
            return true;
        }
        if (Distance(bot, place) >= reach) MoveTo(bot, place);
        else if (!isWeakBot || IsWeakBotAllowed(bot, id)) CloseIn(bot, place);
        return true;
    }

    public static bool PsychopathSuperMode(BotPlayerObject bot)
    {
        BeginHunt(bot, BotState.PsychopathSuperMode);
        if (isTutorial_1 || isTutorial_2) return HuntNewPlayer(bot);
        var (mind, settings) = (bot.botBehavior, bot.botBehavior.botSettings);
        if (bot.botController.isUsableSkill(settings.skillID_Assassination)) bot.botController.UseSkill(settings.skillID_Assassination);
        UseSkillSmokeAndMine(bot);

        var camp = mind.baseCampPos.Value;
        float toCamp = Distance(bot, camp), reach = mind.attackRange;
        var (place, id) = toCamp > settings.psychopathDefenceAreaRange ? default : GetNearUser(bot);
        if (toCamp >= reach)
        {
            if (id == 0) MoveTo(bot, camp);
            else if (Distance(bot, place) >= reach || !isWeakBot || settings.isWeakBotPsychopathAttackPlayer) Charge(bot, place);
        }
        else if (id != 0) CloseIn(bot, place);
        else AttackShip(bot);
        return true;
    }

    private static void BeginHunt(BotPlayerObject bot, BotState state)
    {
        bot.botController.SetStateName(state);
        BehaviorAction(bot);
        bot.botBehavior.SearchMaterial();
        if (IsNearFence(bot) || IsNearBreakableObj(bot)) Attack(bot);
    }

    /// <summary>A raft that is ready can't be damaged any more.</summary>
    private static void AttackShip(BotPlayerObject bot)
    {
        if (isWeakBot && !bot.botBehavior.botSettings.isWeakBotAttackShip || bot.botBehavior.shipAttackPos is not { } ship) return;
        MoveTo(bot, ship);
        if (game.repairGaugeProgress < 100) Attack(bot, ship);
    }

    /// <summary>Runs to somebody, and strikes him as soon as he is within reach.</summary>
    private static void CloseIn(BotPlayerObject bot, Vector3 place)
    {
        MoveTo(bot, place);
        if (Distance(bot, place) < bot.botBehavior.attackRange) Attack(bot, place);
    }

    /// <summary>Runs from two or more players, after using a skill on one of them if it is ready.</summary>
    private static bool FleeGroup(BotPlayerObject bot)
    {
        bot.botBehavior.SearchDanger();
        if (bot.botBehavior.dangerPosList.count < 2) return false;
        bot.botController.UseSkill(bot.botBehavior.botSettings.skillID_Assassination);
        RunFromDangers(bot);
        return true;
    }

    private static bool IsWeakBotAllowed(BotPlayerObject bot, int targetId) => PlayerManager.instance.IsBot(targetId)
        ? bot.botBehavior.botSettings.isWeakBotPsychopathAttackBot : bot.botBehavior.botSettings.isWeakBotPsychopathAttackPlayer;

    // ---- The first two battles of a new player

    /// <summary>The psychopath is through with this player.</summary>
    private static bool IsAttacked(PlayerBehaviorBase mind, int id) => mind.isAttackedPlayer(id);

    /// <summary>At first the psychopath hunts the others, not the new player.</summary>
    private static bool HuntOthers(BotPlayerObject bot)
    {
        int self = PlayerManager.instance.selfPlayer?.id ?? 0;
        var (place, id) = GetNearUser(bot, self, isSkipped: IsAttacked);
        if (id != 0)
        {
            CloseIn(bot, place);
            return true;
        }
        (place, id) = GetNearUser(bot, self, ALL_RANGE);
        if (id == 0) (place, id) = GetNearUser(bot, range: ALL_RANGE, isSkipped: IsAttacked);
        if (id == 0) return false;
        MoveTo(bot, place);
        return true;
    }

    /// <summary>
    /// Then he comes to the new player: in the first battle he only says his name, in the second he strikes once.
    /// </summary>
    private static bool HuntNewPlayer(BotPlayerObject bot)
    {
        var mind = bot.botBehavior;
        if (PlayerManager.instance.selfPlayer is not { } self || self.chara == null) return false;
        bool isAnnounced = isTutorial_1 && !mind.isEndTutorialAction_B;
        bool isTarget = isTutorial_1 ? self.data.hp > 0 : !mind.isAttackedPlayer(self.id);
        var (place, id) = isTutorial_1 && !isAnnounced ? GetNearUser(bot, self.id, ALL_RANGE) : default;
        if (!isTarget || id != 0 || !self.chara.Owner.Active || self.chara.isStealth)
        {
            if (isTutorial_2) (place, id) = GetNearUser(bot, self.id, ALL_RANGE, isSkipped: IsAttacked);
            if (id == 0) MoveTo(bot, mind.baseCampPos.Value);
            else Charge(bot, place);
            return true;
        }

        var victim = self.chara._position;
        float distance = Distance(bot, victim);
        if (isAnnounced)
        {
            bool isAtRaft = game.questProgress == QuestProgress.StandbyEscape && Vector3.Distance(victim, mind.baseCampPos.Value) <= mind.playerSearchRange;
            if (distance >= mind.playerSearchRange && !isAtRaft) MoveTo(bot, victim);
            else if (bot.botController.isFreeToSpeak) // hidden by sea mist, he waits
            {
                bot.botController.SendNameStamp(self.id);
                mind.SetEndTutorialAction_B();
            }
            return true;
        }
        CloseIn(bot, victim);
        return true;
    }
}
