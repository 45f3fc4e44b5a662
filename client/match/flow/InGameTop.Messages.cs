namespace Game;

// Short messages: texts of the group "ExceptionDisplayComment" by their rows. The server has rows of its own there.
public partial class InGameTop
{
    private const int MessageDeathSkill = 2, MessageTrap = 3, MessageDisguise = 4, MessageCoolingDown = 10, MessageNoUsesLeft = 11;
    private const int MessageGetsUp = 6, MessageNeedsHelp = 7, MessageBow = 12, MessageParcel = 13, MessageArrow = 14;
    private const int MessageFood = 15, MessageOnlyDown = 16, MessageOnlyStanding = 17, MessageCapsuleStanding = 18, MessageNotHurt = 19;
    private const int MessageBee = 21, MessageSnake = 22, MessageBlow = 25;
    private const int MessageAngry = 1 << (int)PlayerState.Anger;

    private const int mostExplanations = 2;

    /// <summary>Food that the player needs is eaten within this time.</summary>
    private const float mealTime = 1.5f;

    /// <summary>Enough to read what a thing beside the player is for. He may stay there longer.</summary>
    private const float explanationSeconds = 5;

    // Seconds until a player reads again whom his blows hit, and until he reads again that they hit the same one
    private const float blowMessageTime = 2, sameBlowMessageTime = 5;

    private readonly System.Collections.Generic.Dictionary<int, int> timesExplained = [];
    private readonly System.Collections.Generic.Dictionary<int, float> blowsTold = [];
    private float lastBlowTold = float.NegativeInfinity;
    private bool isBowExplained, isParcelExplained, isFoodExplained, isBeeExplained, isSnakeExplained, isThingExplained;
    private StepFunction explanationStep, breakSlotStep, foodStep;
    private readonly List<int> brokenItems = new();

    /// <param name="args">For the places {0}, {1} … of the text.</param>
    public void NoticeMessage(int row, params object[] args)
    {
        if (row is MessageGetsUp or MessageNeedsHelp)
        {
            needsHelp = row == MessageNeedsHelp;
            return; // a notice of its own says more: UpdateLying
        }
        string text = StringContainer.GetText("ExceptionDisplayComment", row);
        if (string.IsNullOrEmpty(text)) return;
        ShowNotOperation(args.Length > 0 ? Format(text, args) : text, withSubText: false);
    }

    public void NoticeNotOperationPsychopath() => ShowNotOperation(GetString("NotOperationPsychopass"), withSubText: true);

    /// <summary>
    /// The player of this client has hit somebody. An arrow may fly so far that he doesn't see whom, and in a crowd a blow may hit
    /// somebody else than he means.
    /// </summary>
    public void OnHit(PlayerManager.PlayerInfo victim, bool isArrow)
    {
        // The psychopath in disguise is known by the name on his plate.
        int disguise = victim.controller.disguiseInfo.disguiseUserId, seenAs = disguise != 0 ? disguise : victim.id;
        if (GetMemberName(seenAs) is { } name && (isArrow || IsBlowNews(seenAs))) NoticeMessage(isArrow ? MessageArrow : MessageBlow, name);
    }

    public void OnUseSkill() => ui_SkillSlotUI.UpdateSkill();

    public void OnUpdateSkillNum()
    {
        if (self is { } player && player.chara != null) ui_SkillSlotUI.UpdateSkillNum(player.chara.GetSkillList());
    }

    /// <summary>The player of this client looks like somebody else now.</summary>
    public void OnDisguise(PlayerController controller)
    {
        if (self is not { } player || player.controller != controller) return;
        if (startData.playerData.Find(static (data, id) => data.userid == id, controller.disguiseInfo.disguiseUserId) is { } other)
            NoticeMessage(MessageDisguise, other.name);
    }

    public void OnRemoveDisguise(PlayerController controller) { }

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
        Explain(MessageBee, ref isBeeExplained, animal is EnemyBee);
        Explain(MessageSnake, ref isSnakeExplained, animal is EnemySnake);
    }

    /// <summary>Explains the bow once in a match, because it works differently from all other weapons.</summary>
    private void ExplainBow(int weaponId) =>
        Explain(MessageBow, ref isBowExplained, EquipmentContainer.instance.Get(weaponId) is { isValid: true, is_fire: true });

    /// <summary>Says once in a match what to do with a parcel, and with food.</summary>
    private void ExplainItems()
    {
        var slots = ItemManager.instance.inventory.itemSlots;
        Explain(MessageParcel, ref isParcelExplained, Array.Exists(slots, static slot => slot is { empty: false, id: ItemIds.Parcel }));
        if (!isFoodExplained && foodStep is null or { IsDone: true } && FindWaitingFood() is not null) foodStep = Run(ExplainWaitingFood());
    }

    /// <summary>The news of a meal comes in two parts: the player's health, and then the bag without the food. So it may only seem to wait.</summary>
    private IEnumerator ExplainWaitingFood()
    {
        yield return Wait.Seconds(mealTime);
        if (FindWaitingFood() is not { } food) yield break;
        isFoodExplained = true;
        ExplainFood(food.id);
    }

    private static ItemSlot FindWaitingFood() =>
        Array.Find(ItemManager.instance.inventory.itemSlots, static slot => slot is { empty: false, isEaten: true } && !IsHungryFor(slot.id));

    /// <summary>The player eats it in a moment.</summary>
    private static bool IsHungryFor(int itemId) => self.data.hpMax - self.data.hp >= ItemContainer.instance.Get(itemId).GetHealing();

    /// <summary>Food that would heal more than the player has lost waits in his bag.</summary>
    private void ExplainFood(int itemId)
    {
        var food = ItemContainer.instance.Get(itemId);
        NoticeMessage(MessageFood, food.name, food.GetHealing());
    }

    /// <summary>Says what a thing beside the player is for, at most twice in a match. To one who lies there it matters more how long.</summary>
    private void ExplainThing(int gimmickKey)
    {
        if (shownLying != Lying.None) return;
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

    /// <summary>False for a known foe, and for most blows of a long fight.</summary>
    private bool IsBlowNews(int userId)
    {
        if (PlayerManager.instance.GetPlayer(userId) is { isKnownFoe: true } || Time.Now - lastBlowTold < blowMessageTime) return false;
        if (blowsTold.TryGetValue(userId, out float told) && Time.Now - told < sameBlowMessageTime) return false;
        blowsTold[userId] = lastBlowTold = Time.Now;
        return true;
    }

    private void Explain(int row, ref bool isExplained, bool isThere)
    {
        if (isExplained || !isThere) return;
        isExplained = true;
        NoticeMessage(row);
    }

    private void ShowNotOperation(string cause, bool withSubText)
    {
        txt_NoticeNotOperationSubText.Owner.ActiveSelf = withSubText;
        txt_NoticeNotOperationCause.Content = cause;
        tw_NoticeNotOperationTween.ResetTweens();
        tw_NoticeNotOperationTween.PlayTweens();
    }

    private void NoticeMessage(int row) => NoticeMessage(row, []);
    private void OnNoticeRecvHitTrap() => NoticeMessage(MessageTrap);
    private void OnNoticeFailedUseSkill(SvErr error) => NoticeMessage((int)error);

    private void OnNoticeRecvDeathSkill()
    {
        isReaped = true;
        if (self is { showDeadCause: true }) ShowOwnCause(); // the news of the death may come first
        NoticeMessage(MessageDeathSkill);
    }

    private void OnNoticeBreakItem(List<int> items)
    {
        for (int i = 0; i < items.count; i++) brokenItems.Add(items.datas[i]);
        if (breakSlotStep is null or { IsDone: true }) breakSlotStep = Run(ShowBrokenItems());
    }

    /// <summary>Shows the broken items one after the other.</summary>
    private IEnumerator ShowBrokenItems()
    {
        while (brokenItems.count > 0)
        {
            if (ItemContainer.instance.Get(brokenItems.PopFront()) is not { isValid: true } item) continue;
            txt_BreakSlotMessage.Content = item.name + GetString("BreakItem");
            tw_NoticeBreakSlotTween.ResetTweens();
            tw_NoticeBreakSlotTween.PlayTweens();
            while (tw_NoticeBreakSlotTween.isPlaying) yield return null;
        }
    }
}
