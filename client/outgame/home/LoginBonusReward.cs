/*
 * Shows one day of the login bonus calendar: its reward, its number and whether it is past, today
 * or still to come. Initialize must run before UpdateItem, which takes its texts and the asset
 * loader from the provider. UpdateItem sets everything but the picture at once; ShowPicture starts
 * loading that, and OnLoaded reveals it when it arrives.
 */
using proto;

namespace Game;

/// <summary>The data that the days of a calendar get from their page.</summary>
public interface ILoginBonusDataProvider
{
    AssetLoader assetLoader { get; }
    string GetString(string key, string first = null, string second = null, string third = null);
}

/// <summary>A day of the calendar with its reward.</summary>
public sealed partial class LoginBonusReward : Component
{
    [Saved] public ImageEx img_TodayFrame;
    [Saved] public SplitAlphaImage img_ItemIcon;

    /// <summary>The player has got it.</summary>
    [Saved] public SceneObject go_CheckMark;

    [Saved] public TextEx txt_Num, txt_Day;

    /// <summary>The glow behind a reward that is a character.</summary>
    [Saved] public SceneObject go_FeaturedProductsRoot;

    [Saved] public ButtonEx button;

    /// <summary>The light of today and of the days to come.</summary>
    [Saved] public EffectCtrl charRewardFx;

    [Saved] public RarityIcon rarityIcon;

    // A character fills the whole picture.
    private const float ThingSize = 0.6f;

    private ILoginBonusDataProvider provider;

    public void Initialize(ILoginBonusDataProvider provider) => this.provider = provider;

    /// <summary>
    /// The index counts from 0, but today counts from 1. With today at 3, index 2 is day 3 and gets
    /// frame, check mark and light; index 1 has only the check mark, index 3 only the light.
    /// realDay goes into the text alone.
    /// </summary>
    public void UpdateItem(int index, LoginBonusRewardInfo info, int today, int realDay)
    {
        int day = index + 1;
        button.clickEventID = day;
        // Only the first reward is shown, so the list must hold at least one.
        var reward = info.rewards[0];
        ShowPicture(reward);
        img_TodayFrame.Enabled = day == today;
        go_CheckMark.ActiveSelf = day <= today;
        charRewardFx.Owner.ActiveSelf = day >= today;
        txt_Num.Enabled = reward.num > 1;
        if (reward.num > 1) txt_Num.Content = provider.GetString("NumText", reward.num.ToString());
        txt_Day.Content = provider.GetString("DayText", realDay.ToString());
    }

    private void ShowPicture(cache.RewardCommon reward)
    {
        // Stays hidden until OnLoaded, so that a reused item doesn't show its former picture
        // beside the new reward.
        img_ItemIcon.Enabled = false;
        int icon = TextureUtility.GetRewardIconID(reward.id, reward.type);
        var rarity = Rarity.None;
        bool isCharacter = reward.type == RewardType.CharModel;
        if (isCharacter)
        {
            // A model that isn't valid leaves the rarity at None; its icon is requested all the
            // same.
            if (CharModelContainer.instance.Get(reward.id) is { isValid: true } model) rarity = model.rarity;
            TextureUtility.LoadCharaIcon(provider.assetLoader, icon, OnLoaded);
            var canvas = UIUtility.GetParentCanvas(this);
            if (canvas != null) Utility.SetSortingOrder(charRewardFx.Transform, canvas.SortingOrder);
        }
        else if (reward.type is RewardType.Paypoint or RewardType.Money or RewardType.Item) TextureUtility.LoadIcon(provider.assetLoader, icon, OnLoaded);
        img_ItemIcon.Transform.LocalScale = new Vector3(isCharacter ? 1 : ThingSize);
        rarityIcon.UpdateIcon(rarity);
        go_FeaturedProductsRoot.ActiveSelf = isCharacter;
    }

    private void OnLoaded(ImageEx.SpriteData sprite, int icon)
    {
        // Loading takes time, and the item may have been destroyed by then. Without a sprite the
        // picture stays hidden.
        if (this == null || sprite.sprite == null) return;
        img_ItemIcon.spriteData = sprite;
        img_ItemIcon.Enabled = true;
    }
}
