/*
 * Fills one row of the present list, from a present that still waits or from one already received.
 * SetPage comes first, since it stores the page that gives the texts and the two colours for
 * limits. Both UpdateUI overloads pass through Show for icon, name, amount, comment and date, and
 * then set the limit and the get button by their own rules. Icons and item names come from the
 * resolver, except that a title draws its own plate.
 */
using System.Globalization;
using proto;

namespace Game;

/// <summary>The services that the row of a present needs from its page.</summary>
public interface IPresentItemResolver
{
    /// <summary>Loads the icon of a reward into a row's image. An override of 0 stands for the reward's own icon.</summary>
    void SetSpriteData(PresentBoxElement element, int id, RewardType type, SplitAlphaImage image, int overrideIconId);

    string GetItemName(long presentId, RewardType type, int rewardId);
    string GetItemDescription(long presentId, RewardType type, int rewardId);
}

/// <summary>A present that waits, or one that the player has received.</summary>
public sealed partial class PresentBoxElement : RewardElementBase
{
    /// <summary>Takes year, month, day, hour, minute and second.</summary>
    public static string dateFormat = "";

    /// <summary>The icon, in whose place a title has its plate.</summary>
    [Saved] public SceneObject iconRoot;
    [Saved] public SplitAlphaImage itemImage;
    [Saved] public SceneObject userTitleRoot;
    [Saved] public UserTitle userTitle;

    [Saved] public TextEx itemName, numText, description;

    /// <summary>
    /// The dates of arrival and limit, each with its label. Their template colours are those for far and near limits.
    /// </summary>
    [Saved] public TextEx getDate, receiveLimit, leftTagText, rightTagText;

    [Saved] public ButtonEx getButton;
    [Saved] public CanvasGroup getButtonGroup;

    /// <summary>The look of a present that has run out.</summary>
    [Saved] public ImageEx getButtonBlocker;

    private PresentBox page;
    /// <summary>
    /// Null until SetPage has read them from the template texts.
    /// </summary>
    private Color? limitBaseColor, limitNearColor;

    public void SetPage(PresentBox page)
    {
        this.page = page;
        // Only the first call takes the colours. ShowLimit later overwrites the colour of
        // receiveLimit, so reading it again could store the far colour as the near one.
        limitBaseColor ??= getDate.Color;
        limitNearColor ??= receiveLimit.Color;
    }

    public void UpdateUI<T>(PresentInfo present, int index, PresentBox.Tab tab, T resolver) where T : IPresentItemResolver
    {
        // Ties a click on the button to this row's place in the list, so it has to be set anew
        // whenever the row shows another present.
        getButton.clickEventID = index;
        Show(present.presentid, present.reward, present.comment, present.get_tm, "GetDate", resolver);
        // The tab decides whether a limit is shown; limit_tm isn't looked at in the other tabs.
        bool isLimited = tab == PresentBox.Tab.WithTimeLimitation;
        if (isLimited) ShowLimit(PresentList.CreateDateTime(present.limit_tm));
        else HideLimit();
        bool isExpired = isLimited && PresentBox.IsExpired(present);
        // An expired present keeps its button visible at alpha 1, but it takes no input and lies
        // under the blocker's look.
        SetGetButton(1, !isExpired);
        getButtonBlocker.Enabled = isExpired;
    }

    public void UpdateUI<T>(PresentHistory present, int index, T resolver) where T : IPresentItemResolver
    {
        Show(present.presentid, present.reward, present.comment, present.receive_tm, "RecvDate", resolver);
        HideLimit();
        // Alpha 0 only makes the button invisible. Input has to be turned off too, or the unseen
        // button would still catch touches.
        SetGetButton(0, false);
    }

    private void Show<T>(long id, cache.RewardCommon reward, string comment, uint time, string timeIs, T resolver) where T : IPresentItemResolver
    {
        SetPresentIconImage(resolver, reward.id, reward.type);
        SetPresentName(resolver, id, reward);
        // An amount of 0 or 1 leaves the text empty, while 5 gives "x5".
        numText.Content = reward.num < 2 ? "" : "x" + reward.num;
        description.ShowInOneLine(comment ?? "");
        getDate.Content = FormatDate(PresentList.CreateDateTime(time));
        leftTagText.Content = page.GetString(timeIs);
    }

    private void SetPresentIconImage<T>(T resolver, int id, RewardType type) where T : IPresentItemResolver
    {
        bool isTitle = type == RewardType.Title;
        iconRoot.ActiveSelf = !isTitle;
        userTitleRoot.ActiveSelf = isTitle;
        if (isTitle) userTitle.InitializeOtherPlayer(id);
        else resolver.SetSpriteData(this, id, type, itemImage, 0);
    }

    private void SetPresentName<T>(T resolver, long id, cache.RewardCommon reward) where T : IPresentItemResolver
    {
        // The name fills {0} and the amount {1}, so 5 of "Potion" reads "Potion x 5". A page text
        // may leave out {1}, but a higher placeholder would make string.Format throw.
        string format = reward.type switch
        {
            RewardType.CharModel => page.GetString("PRESENT_Avater"),
            RewardType.Title => page.GetString("PRESENT_Title"),
            _ => "{0} x {1}",
        };
        itemName.Content = string.Format(CultureInfo.InvariantCulture, format, resolver.GetItemName(id, reward.type, reward.id), reward.num);
    }

    private void ShowLimit(DateTime limit)
    {
        // Before the server's time is known the text is null and near is true, so the row shows
        // the full date in the near colour.
        string left = PresentList.instance.CreateLimitText(page, limit, out bool near);
        receiveLimit.Content = string.IsNullOrEmpty(left) ? FormatDate(limit) : left;
        receiveLimit.Color = (near ? limitNearColor : limitBaseColor).Value;
        receiveLimit.Enabled = true;
        // Switches the parent of the label, so whatever else lies under that parent appears and
        // vanishes with it. HideLimit does the reverse.
        rightTagText.UITransform.Parent.Owner.ActiveSelf = true;
        rightTagText.Content = page.GetString("LimitDate");
    }

    private void HideLimit()
    {
        receiveLimit.Enabled = false;
        rightTagText.UITransform.Parent.Owner.ActiveSelf = false;
    }

    private void SetGetButton(float alpha, bool isUsable)
    {
        getButtonGroup.Alpha = alpha;
        getButtonGroup.Interactable = getButtonGroup.BlocksRaycasts = isUsable;
    }

    /// <summary>
    /// The format may use {0} for the year up to {5} for the second.
    /// </summary>
    private static string FormatDate(DateTime time) =>
        string.Format(CultureInfo.InvariantCulture, dateFormat, time.Year, time.Month, time.Day, time.Hour, time.Minute, time.Second);
}
