namespace Game;

/// <summary>The rewards of all levels.</summary>
public sealed partial class LevelupReward : Page
{
    [Saved] public DynamicList dlist;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        dlist.settings.itemCount = UserManager.instance.serverConstInfo.user_level_max - 1;
        dlist.OnCreateItemCallback = (cell, _, _, _) =>
        {
            if (cell is LevelupRewardItem item) item.Initialize(this);
        };
        dlist.OnInitialized = () => dlist.FocusIndex(UserManager.instance.userInfo.level - LevelupRewardItem.firstLevel, isImmediate: true);
        dlist.Initialize();
        return base.OnInitialize(ev);
    }
}
