/*
 * Prepares the reward while the bottle's presentation is still to come, and shows it when the
 * bottle opens. SetupRewardUI fills texts, notice and either a model or an icon, and leaves them
 * hidden. Reveal then switches on the object that the setup has put into rewardRootObj and starts
 * the tweens. Both the "Open" signal and the end of the presentation call Reveal, and isRevealed
 * lets only the first call through. The reward must not be null here, which OnInitialize checks
 * beforehand.
 */
namespace Game;

// What came out of the bottle
public partial class GachaResult
{
    [Saved] public TextEx txt_RewardName, txt_RewardDescription;

    /// <summary>Tells what the player got in place of a reward that he already had.</summary>
    [Saved] public SceneObject go_Notify;
    [Saved] public TextEx txt_NotifyText;

    /// <summary>The buttons for a character.</summary>
    [Saved] public SceneObject go_SetAvatarRoot;
    [Saved] public TextEx txt_SetAvatar;

    /// <summary>Shows name and buttons. The stars follow, with one group for each rarity.</summary>
    [Saved] public TweenGroup twn_Reward;
    [Saved] public TweenGroup[] tweenRarities = [];

    [Saved] public SplitAlphaImage img_New;
    [Saved] public CapsuleIcon rewardCapsuleIcon;
    [Saved] public Monitor rewardCharaMonitor;

    /// <summary>
    /// The root is the monitor for a character and the icon for anything else. charObj stays null
    /// until a character's model has been loaded.
    /// </summary>
    private SceneObject rewardRootObj, charObj;
    private TweenGroup tweenRarity;

    private void SetupRewardUI()
    {
        var drawn = reward.out_lineup.reward;
        txt_RewardDescription.Content = "";
        go_Finish.ActiveSelf = true;
        go_SetAvatarRoot.ActiveSelf = IsCharacter && !isTutorialGacha; // then a message comes first
        if (IsCharacter) SetupCharacter(drawn.id);
        else if (drawn.type == RewardType.Capsule) SetupCapsule(drawn.id);
        else SetupOther(drawn);

        // Hides both possible roots, whichever was set up above. Reveal turns on only the one in
        // rewardRootObj.
        rewardCapsuleIcon.Owner.ActiveSelf = rewardCharaMonitor.Owner.ActiveSelf = twn_Reward.Owner.ActiveSelf = false;
        foreach (var tween in tweenRarities) tween.Owner.ActiveSelf = false;
        // A character is new when neither flag for a duplicate is set. GetNotice uses the same
        // flags to tell what the player got instead.
        img_New.Owner.ActiveSelf = IsCharacter && reward is { is_model_dup: 0, is_model_dup_exp: 0 };
        txt_NotifyText.Content = GetNotice();
        go_Notify.ActiveSelf = false;
    }

    private void SetupCharacter(int id)
    {
        // Set before the check for a valid model, because Reveal uses the root without testing it
        // for null.
        rewardRootObj = rewardCharaMonitor.Owner;
        var model = CharModelContainer.instance.Get(id);
        if (!model.isValid) return;
        txt_RewardName.Content = model.name;
        txt_SetAvatar.Content = GetString("SetAvatar", model.name);
        // Rarities count from 1 and the array from 0, so rarity 3 plays tweenRarities[2]. Rarity 0
        // gives -1, which the unsigned comparison rejects, and no stars follow.
        int stars = (int)model.rarity - 1;
        tweenRarity = (uint)stars < (uint)tweenRarities.Length ? tweenRarities[stars] : null;
        Quoll.AsciiString path = default;
        model.asset_name(ref path);
        var item = rewardCharaMonitor.GetMonitorItem();
        loader.LoadAndInstantiate<SceneObject>(new AssetPath(path), item.rootTransform, onInstantiated: () =>
        {
            charObj = AssetLoadManager.current.instantiatedObject;
            if (charObj == null) return;
            ShownCharacter.Place(charObj, item.rootTransform, new Vector3(0, 180, 0), UserManager.instance.IsKiraModeModel(id));
            OutGameManager.instance.AdjustMonitorModelRotation(id, false, item, charObj.Transform);
            item.SetLayerChildren();
        });
        rewardCharaMonitor.Show();
    }

    private void SetupCapsule(int id)
    {
        var capsule = CapsuleContainer.instance.Get(id);
        if (capsule.isValid) (txt_RewardName.Content, txt_RewardDescription.Content) = (capsule.name, capsule.description);
        rewardRootObj = rewardCapsuleIcon.Owner;
        rewardCapsuleIcon.UpdateIcon(loader, id, 0);
        rewardCapsuleIcon.ShowFrame(false);
    }

    private void SetupOther(cache.RewardCommon drawn)
    {
        txt_RewardName.Content = GameUtility.GetRewardName(drawn.type, drawn.id, drawn.num);
        rewardRootObj = rewardCapsuleIcon.Owner;
        rewardCapsuleIcon.ShowFrame(false);
        new AwaitedRewardIcon().Load(loader, rewardCapsuleIcon.img_Icon, drawn.type, TextureUtility.GetRewardIconID(drawn.id, drawn.type));
    }

    /// <summary>
    /// The first flag that is set decides, so a reward never shows two notices. An empty result
    /// means that there is nothing to tell, and Reveal then keeps go_Notify hidden.
    /// </summary>
    private string GetNotice()
    {
        if (reward.is_model_dup != 0) return GetString("AvatarConvertToCoin", reward.result_reward.reward.num.ToString());
        if (reward.is_model_dup_exp != 0)
        {
            // A rest of 3 is shown as a number, 0 gives the text for completion, and a negative
            // rest gives no notice.
            int rest = UserManager.instance.GetKiraModeRestCountModel(reward.result_reward.reward.id);
            return rest > 0 ? GetString("AvatarAddKira", rest.ToString()) : rest == 0 ? GetString("AvatarAddKiraComplete") : "";
        }
        if (reward.is_item_full == 0) return "";
        // Two rewards are involved: result_remove_reward names the capsule given up, and
        // result_reward_remove_reward holds the amount received for it.
        var sold = CapsuleContainer.instance.Get(reward.result_remove_reward.reward.id);
        return GetString("SellItem", sold.isValid ? sold.name : "", reward.result_reward_remove_reward.reward.num.ToString());
    }

    private void Reveal()
    {
        if (isRevealed) return;
        isRevealed = true;
        rewardRootObj.ActiveSelf = true;
        Play(twn_Reward, () =>
        {
            if (tweenRarity != null) Play(tweenRarity, null);
        });
        // Null for a capsule or item, and also for a character whose model isn't loaded yet. The
        // reward is then revealed without this animation.
        var animator = charObj == null ? null : charObj.GetInChildren<Animator>();
        if (animator != null) animator.Play("gacha");
        if (IsCharacter) GameUtility.PlaySE2D(SOUND_ID.SE_GachaAvater);
        else if (reward.out_lineup.reward.type == RewardType.Capsule) GameUtility.PlaySE2D(SOUND_ID.SE_GachaCapsule);
        // The notice takes precedence over the description, and only one of the two is active.
        go_Notify.ActiveSelf = txt_NotifyText.Content != "";
        txt_RewardDescription.Owner.ActiveSelf = !go_Notify.ActiveSelf;
    }

    /// <summary>
    /// Switches the owner on itself, since SetupRewardUI has turned off every group that is passed
    /// here.
    /// </summary>
    private static void Play(TweenGroup tween, Action onComplete)
    {
        tween.Owner.ActiveSelf = true;
        tween.PlayTweens(onComplete);
        tween.UpdateImmediate();
    }
}
