namespace Game;

// Messages that explain skills, things and animals to a new player, most of them once in a match.
public partial class InGameTop
{
    private const int mostExplanations = 2;

    /// <summary>Food that the player needs is eaten within this time.</summary>
    private const float mealTime = 1.5f;

    /// <summary>The part of his health. Earlier, news of a meal would take the place of the message.</summary>
    private const float timeToRun = 0.75f;

    /// <summary>Enough to read what a thing beside the player is for. He may stay there longer.</summary>
    private const float explanationSeconds = 5;

    /// <summary>From this near, players see that somebody or his weapon glitters.</summary>
    private const float glitterReach = 5;

    /// <summary>A player who stays this long so near a burrow wonders about it. Others run past.</summary>
    private const float burrowReach = 1.8f, wonderTime = 1.5f;

    private readonly System.Collections.Generic.Dictionary<int, int> timesExplained = [];
    private bool isBowExplained, isParcelExplained, isFungusExplained, isFoodExplained, isBeeExplained, isSnakeExplained, isThingExplained, isFlightExplained, isGlitterExplained, isGoldenGlitterExplained, isBurrowExplained;
    private float lastAwayFromBurrow;
    private StepFunction explanationStep, itemStep, foodStep;

    /// <summary>Says what a skill does, once it can be used. False while another one is explained.</summary>
    public bool ExplainSkill(SkillContainer.Access skill)
    {
        if (tw_NoticeSkillTween.isPlaying) return false;
        txt_SkillMessage.Content = $"{skill.name}: {skill.description}";
        tw_NoticeSkillTween.ResetTweens();
        tw_NoticeSkillTween.PlayTweens();
        return true;
    }

    /// <summary>Says once in a match why an animal has wounded the player, and what helps.</summary>
    public void ExplainAnimal(EnemyModelBase animal)
    {
        Explain(MessageIds.Bees, ref isBeeExplained, animal is EnemyBee);
        Explain(MessageIds.Snakes, ref isSnakeExplained, animal is EnemySnake);
    }

    /// <summary>Tells the psychopath once in a match how he gets away from those who strike back, while he still can.</summary>
    public void ExplainFlight() =>
        Explain(MessageIds.FoughtBack, ref isFlightExplained, InGameManager.instance.selfPlayerType == PlayerType.Psychopath && self.data.hp < self.data.hpMax * timeToRun);

    /// <summary>Explains glittering weapons and players, each once in a match. It waits until nothing else is to be read.</summary>
    private void ExplainGlitter()
    {
        if (isGlitterExplained && isGoldenGlitterExplained || !isPageStart || self is not { isDead: false } || tw_NoticeNotOperationTween.isPlaying) return;
        bool isWeaponNear = false, isGoldenNear = false;
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
        {
            var player = players.datas[i].value;
            if (player.chara == null || player.isDead || player.chara.isStealth || Vector3.Distance(player.chara._position, self.chara._position) > glitterReach) continue;
            isWeaponNear |= player.chara.equipCtrl != null && player.chara.equipCtrl.isSpecialtyWeapon;
            isGoldenNear |= player != self && player.chara.isGolden;
        }
        if (isWeaponNear && !isGlitterExplained) Explain(MessageIds.Glitter, ref isGlitterExplained, isThere: true);
        else Explain(MessageIds.GoldenGlitter, ref isGoldenGlitterExplained, isGoldenNear);
    }

    /// <summary>Says once in a match what a burrow is. Bees and snakes explain their homes themselves.</summary>
    private void ExplainBurrow()
    {
        if (isBurrowExplained || !isPageStart || self is not { isDead: false } || self.chara == null) return;
        if (!IsAtBurrow(self.chara._position)) lastAwayFromBurrow = Time.Now;
        else Explain(MessageIds.Burrow, ref isBurrowExplained, Time.Now - lastAwayFromBurrow > wonderTime && !tw_NoticeNotOperationTween.isPlaying);
    }

    private static bool IsAtBurrow(Vector3 position)
    {
        if (!EnemyManager.isValid) return false;
        var homes = EnemyManager.instance.GetAllEnemyFields();
        for (int i = 0; i < homes.count; i++)
            if (homes.datas[i].enemyId == EnemyIds.Rabbit && Vector3.Distance(homes.datas[i].Transform.Position, position) < burrowReach) return true;
        return false;
    }

    /// <summary>Explains the bow once in a match, because it works differently from all other weapons.</summary>
    private void ExplainBow(int weaponId) =>
        Explain(MessageIds.Bow, ref isBowExplained, EquipmentContainer.instance.Get(weaponId) is { isValid: true, is_fire: true });

    /// <summary>Says once in a match what to do with a parcel, with a fungus, and with food.</summary>
    private void ExplainItems()
    {
        if (itemStep is null or { IsDone: true }) itemStep = Run(ExplainUnknownItems());
        if (!isFoodExplained && foodStep is null or { IsDone: true } && FindWaitingFood() is not null) foodStep = Run(ExplainWaitingFood());
    }

    /// <summary>One after the other: a message takes the place of the one before.</summary>
    private IEnumerator ExplainUnknownItems()
    {
        while (IsNew(ItemIds.Fungus, isFungusExplained) || IsNew(ItemIds.Parcel, isParcelExplained))
        {
            if (tw_NoticeNotOperationTween.isPlaying) yield return null;
            else if (IsNew(ItemIds.Fungus, isFungusExplained))
                Explain(InGameManager.instance.selfPlayerType == PlayerType.Psychopath ? MessageIds.FungusOfPsychopath : MessageIds.Fungus, ref isFungusExplained, isThere: true);
            else Explain(MessageIds.Parcel, ref isParcelExplained, isThere: true);
        }

        static bool IsNew(int itemId, bool isExplained) => !isExplained && HasItem(itemId);
    }

    private static bool HasItem(int itemId) => Array.Exists(ItemManager.instance.inventory.itemSlots, slot => !slot.empty && slot.id == itemId);

    /// <summary>
    /// Food that would heal more than the player has lost waits in his bag. The news of a meal comes in two parts: the player's health, and
    /// then the bag without the food. So it may only seem to wait.
    /// </summary>
    private IEnumerator ExplainWaitingFood()
    {
        yield return Wait.Seconds(mealTime);
        while (tw_NoticeNotOperationTween.isPlaying) yield return null;
        if (FindWaitingFood() is not { } waiting) yield break;
        isFoodExplained = true;
        var food = ItemContainer.instance.Get(waiting.id);
        NoticeMessage(MessageIds.Food, food.name, food.GetHealing());
    }

    private static ItemSlot FindWaitingFood() =>
        Array.Find(ItemManager.instance.inventory.itemSlots, static slot => slot is { empty: false, isEaten: true } && !IsHungryFor(slot.id));

    /// <summary>The player eats it in a moment.</summary>
    private static bool IsHungryFor(int itemId) => self.data.hpMax - self.data.hp >= ItemContainer.instance.Get(itemId).GetHealing();

    /// <summary>Says what a thing beside the player is for, at most twice in a match. To one who lies there it matters more how long.</summary>
    private void ExplainThing(int gimmickKey)
    {
        bool isBed = GimmickContainer.instance.Get(gimmickKey) is { isValid: true, type: GimmickType.Rest };
        if (shownLying != Lying.None || isBed && self.data.hp == self.data.hpMax) return;
        timesExplained.TryGetValue(gimmickKey, out int times);
        if (times == mostExplanations) return;
        timesExplained[gimmickKey] = times + 1;
        isThingExplained = true;
        txt_GimmickMessage.Content = StringContainer.GetText("GimmickNotifyMessage", gimmickKey);
        gimmickMessageOpenTween.PlayTweens();
        if (explanationStep is not null) explanationStep.Stop();
        explanationStep = Run(CloseExplanationLater());
    }

    private IEnumerator CloseExplanationLater()
    {
        yield return Wait.Seconds(explanationSeconds);
        CloseExplanation();
    }

    private void CloseExplanation()
    {
        if (isThingExplained) gimmickMessageCloseTween.PlayTweens();
        isThingExplained = false;
    }

    private void Explain(int row, ref bool isExplained, bool isThere)
    {
        if (isExplained || !isThere) return;
        isExplained = true;
        NoticeMessage(row);
    }
}
