/*
 * Turns the rewards of the opening event into rows of a dynamic list and fits the window to them.
 * Initialization sets the message, the loader and the row templates before it builds the list, and
 * the list then calls back to fill each row from the reward its id points to. If the event brings
 * no reward array, the list and the window stay as they are.
 */
namespace Game;

/// <summary>Tells the player what he has just got. The opening event brings a message and the rewards.</summary>
public sealed partial class CommonRewardConfirm : Page, DynamicElements.IElementRefresh
{
    [Saved] public DynamicElements dynamicElements;
    [Saved] public Text txt_Message;
    [Saved] public SOUND_ID sound;

    /// <summary>Grows with the number of rows. When there are too many, they scroll.</summary>
    [Saved] public UITransform window;

    /// <summary>The height of the window with a single row.</summary>
    public const float oneRowHeight = 312;

    private const float rowHeight = 85, messageHeight = 32;
    private const int mostRows = 4;

    private AssetLoader loader;
    private IData[] rewardList;
    private RewardResolver rewardResolver;

    /// <summary>A reward of either kind of row.</summary>
    public interface IData : RewardListIconItem.IData, RewardListTitleItem.IData;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        rewardList = initEvent.obj.GetObject(0) as IData[];
        if (rewardList is not null)
        {
            // Must come before the list is built, because the window's height depends on whether
            // this text is empty.
            txt_Message.Content = initEvent.obj.GetString(0);
            loader = Add<AssetLoader>();
            rewardResolver = new RewardResolver { loader = loader };
            dynamicElements.elementModels =
            [
                GetTemplate(nameof(RewardListIconItem)).Get<RewardListIconItem>(),
                GetTemplate(nameof(RewardListTitleItem)).Get<RewardListTitleItem>(),
            ];
            dynamicElements.elementRefreshListener = this;
            UpdateElementList();
        }
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        GameUtility.PlaySE2D(sound);
        base.OnPageStart();
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name == PageManager.BACK_KEY_EVENT) ev.name = PageEvent.Ok;
        return base.OnEvent(ev);
    }

    /// <summary>The element's id is the place of its reward, since some rewards have no row.</summary>
    public void RefreshDynamicElement(DynamicElements list, int elementIndex, DynamicElementBase instance, ref DynamicElements.Element element)
    {
        // The cast turns a negative id into a huge number, so one comparison rejects both ends of
        // the range.
        if ((uint)element.id >= (uint)rewardList.Length) return;
        var reward = rewardList[element.id];
        if (instance is RewardListIconItem icon) icon.UpdateUI(elementIndex, reward, rewardResolver);
        else if (instance is RewardListTitleItem title) title.UpdateUI(elementIndex, reward);
    }

    private void UpdateElementList()
    {
        dynamicElements.ClearElements(16);
        if (rewardList.Length == 0) return;
        Vector2 totalSize = default;
        for (int i = 0; i < rewardList.Length; i++)
        {
            int model = GetModelIndex(rewardList[i].rewardType);
            if (model >= 0) dynamicElements.AddElement(model, ref totalSize, new Vector2(1, totalSize.Y + 5), i);
        }
        // Counts the rows added, not the rewards, since those of other types were skipped.
        SetHeight(dynamicElements.elements.count);
        dynamicElements.ApplyElements(totalSize, instanceCapacity: 32, cacheCapacity: 32);
    }

    /// <summary>
    /// Three rows with a message give 312 + 32 + 2 * 85 = 514; ten rows count as four and give 599.
    /// No rows count as one. The list's top edge is lowered from where it is now, so a second call
    /// would lower it again.
    /// </summary>
    private void SetHeight(int rows)
    {
        float message = txt_Message.Content == "" ? 0 : messageHeight;
        window.Height = oneRowHeight + message + (int.Clamp(rows, 1, mostRows) - 1) * rowHeight;
        ((UITransform)dynamicElements.Transform).OffsetMax -= new Vector2(0, message);
    }

    /// <summary>
    /// The results are indices into elementModels, so both must keep the same order; -1 means the
    /// reward gets no row.
    /// </summary>
    private static int GetModelIndex(RewardType type) => type switch
    {
        >= RewardType.Paypoint and <= RewardType.Capsule => 0,
        RewardType.Title => 1,
        _ => -1,
    };

    /// <summary>Loads icons through the page's loader, which releases them with the page.</summary>
    public struct RewardResolver : RewardListIconItem.IResolver
    {
        public AssetLoader loader;

        public readonly void SetSpriteData(RewardListIconItem.IData data, RewardListIconItem element, SplitAlphaImage image, int overrideIconId)
        {
            if (loader == null || image == null) return;
            int own = TextureUtility.GetRewardIconID(data.rewardId, data.rewardType);
            // The override replaces only an icon that exists: own 12 and override 40 load 40, but
            // own 0 stays 0.
            element.LoadIcon(loader, image, data.rewardType, own != 0 && overrideIconId != 0 ? overrideIconId : own);
        }
    }
}
