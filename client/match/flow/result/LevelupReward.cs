/*
 * Opens the list of level rewards at the player's own level.
 */
namespace Game;

/// <summary>The rewards of all levels.</summary>
public sealed partial class LevelupReward : Page
{
    [Saved] public DynamicList dlist;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        // Index 0 stands for level 2, so level 5 focuses index 3, and Fill gets one item less than
        // there are levels.
        dlist.OnInitialized = () => dlist.FocusIndex(UserManager.instance.userInfo.level - LevelupRewardItem.firstLevel, isImmediate: true);
        dlist.Fill<LevelupRewardItem>(UserManager.instance.serverConstInfo.user_level_max - 1, item => item.Initialize(this));
        return base.OnInitialize(ev);
    }
}
