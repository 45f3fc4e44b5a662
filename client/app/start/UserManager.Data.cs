using System.Globalization;
using proto;

namespace Game;

/// <summary>
/// What the servers know about the player. Nothing is cached here: every access reads the state of the latest answer.
/// Before all data has come, lists and records are null and questions are answered as for a new player.
/// </summary>
public partial class UserManager
{
    public UserInfo userInfo => diffMgr?.user;
    public PayPointInfo payPoint => diffMgr?.pay_point;
    public ServerConstInfo serverConstInfo => diffMgr?.server_const;
    public DiffResultDataManagerGen.UserTitleInfoList userTitle => diffMgr?.user_title;
    public DiffResultDataManagerGen.UserFlagInfoList userFlagList => diffMgr?.user_flag;
    public DiffResultDataManagerGen.UserStatInfoList userStatList => diffMgr?.user_stat;
    public DiffResultDataManagerGen.UserModelInfoList userModelList => diffMgr?.user_model;
    public DiffResultDataManagerGen.UserItemInfoList itemList => diffMgr?.user_item;
    public DiffResultDataManagerGen.AdsPopInfoList ads => diffMgr?.ads_pop;
    public DiffResultDataManagerGen.UserPostPopInfoList post => diffMgr?.user_post_pop;
    public DiffResultDataManagerGen.MissionReceiveInfoList mission => diffMgr?.mission_receive;
    public DiffResultDataManagerGen.RenovationMissionCountInfoList islandMission => diffMgr?.renovation_mission_count;

    public enum IslandBadgeType { None, Notice, Caution, Reward }

    public string userName => userInfo?.name ?? "";
    public int payPointAll => payPoint is { } points ? points.paid_point + points.free_point : 0;
    public bool isAdvertisementBanner => userInfo is not { is_advertisement_banner: < 0 };

    /// <summary>The player has still to go through this part of the tutorial.</summary>
    public bool IsTutorial(UserTutorialType type) => GetTutorialBit(type) == 0;

    public uint GetTutorialBit(UserTutorialType type) => (userInfo?.tutorial_flg ?? 0) & 1u << (int)type;

    public bool IsLock(UserUnlockState state) => GetUnlockBit(state) == 0;
    public uint GetUnlockBit(UserUnlockState state) => (userInfo?.unlock_flg ?? 0) & 1u << (int)state;

    /// <summary>From this level on the player may ask to be the psychopath.</summary>
    public int unlockPsychopathLevel => serverConstInfo?.user_level_unlock_psychopath_select ?? 0;
    public bool isUnlockPsychopath => (userInfo?.level ?? 0) >= unlockPsychopathLevel;

    public bool IsShowBeginnerMark(int level) => level <= serverConstInfo?.beginner_max_level;

    /// <summary>Slot 4 is that of the help capsule.</summary>
    public int GetCapsuleID(int slot) => (userInfo, slot) switch
    {
        (null, _) => -1,
        (_, 0) => userInfo.capsuleid1,
        (_, 1) => userInfo.capsuleid2,
        (_, 2) => userInfo.capsuleid3,
        (_, 3) => userInfo.capsuleid4,
        (_, 4) => userInfo.help_capsuleid,
        _ => -1,
    };

    public bool isCapsuleSlotFull => userInfo is { capsuleid1: not 0, capsuleid2: not 0, capsuleid3: not 0, capsuleid4: not 0 };

    public UserStatInfo GetUserStat(int statid) => At(userStatList, userStatList?.FindIndexByKeys(statid));

    /// <summary>The first stack of an item.</summary>
    public UserItemInfo GetItemInfo(int itemid) => itemList?.Find(item => item.itemid == itemid);
    public UserItemInfo GetItemInfo(long uniqid) => At(itemList, itemList?.FindIndexByKeys(uniqid));

    public bool IsUnlockModel(int modelid) => userInfo?.modelid == modelid || OwnModel(modelid) is not null;

    /// <summary>The player has got the character and not looked at it yet.</summary>
    public bool IsNewModel(int modelid) => IsPlayable(modelid, out _) && OwnModel(modelid) is { is_new: > 0 };

    /// <summary>How often the player has got a character, out of the times that give it its special look.</summary>
    public bool GetKiraModeCountModel(int modelid, out int now, out int max)
    {
        now = max = 0;
        if (!IsPlayable(modelid, out var row)) return false;
        max = row.kira_get_count;
        if (OwnModel(modelid) is not { } own) return false;
        now = int.Min(max, own.get_count);
        return true;
    }

    /// <summary>-1 for a character that the player doesn't own.</summary>
    public int GetKiraModeRestCountModel(int modelid) => GetKiraModeCountModel(modelid, out int now, out int max) ? max - now : -1;

    public bool IsKiraModeModel(int modelid) => GetKiraModeRestCountModel(modelid) == 0;

    public bool isConfirmPsychopath => GetUserStat(serverConstInfo?.user_stat_confirm_psychopath ?? 0) is { value: not 0 };

    /// <summary>Below zero once the lock is over.</summary>
    public TimeSpan getChangeUserNameRestrictionRemainingTime => Remaining(serverConstInfo?.user_stat_change_name, Limits.NameChangeLock);
    public bool isCantChangeUserName => getChangeUserNameRestrictionRemainingTime > TimeSpan.Zero;

    /// <inheritdoc cref="getChangeUserNameRestrictionRemainingTime"/>
    public TimeSpan getRankMatchEntryRestrictionRemainingTime => Remaining(serverConstInfo?.user_stat_rank_match_entry_restrict, TimeSpan.FromSeconds(180));
    /// <summary>The player may not enter a rank match yet.</summary>
    public bool isRankMatchEntry => getRankMatchEntryRestrictionRemainingTime > TimeSpan.Zero;

    /// <summary>The most important state among the island's renovations. The home screen ignores those under way.</summary>
    public RenovationMissionState GetIslandMissionTopState(bool isHome)
    {
        var top = RenovationMissionState.NotOrdered;
        for (int i = 0; i < islandMission?.count; i++)
        {
            var state = islandMission.datas[i].state;
            if (state == RenovationMissionState.Complete) return state;
            if (state == RenovationMissionState.RewardReceived || isHome && state == RenovationMissionState.UnderRenovation) continue;
            if (state > top) top = state;
        }
        return top;
    }

    public IslandBadgeType GetIslandMissionBadgeType() => GetIslandMissionTopState(isHome: true) switch
    {
        RenovationMissionState.Clear => IslandBadgeType.Caution,
        RenovationMissionState.Complete => IslandBadgeType.Reward,
        _ => IslandBadgeType.None,
    };

    /// <summary>A request to rate or share the game that waits to be shown; 0 without one.</summary>
    public int GetValidPostID(PostType type)
    {
        if (PostContainer.instance == null) return 0;
        for (int i = 0; i < post?.count; i++)
        {
            int id = post.datas[i].postid;
            var row = PostContainer.instance.Get(id);
            if (id > 0 && row.isValid && row.post_type == type) return id;
        }
        return 0;
    }

    private static bool IsPlayable(int modelid, out CharModelContainer.Access row)
    {
        row = modelid > 0 && CharModelContainer.instance != null ? CharModelContainer.instance.Get(modelid) : default;
        return row.isValid && !row.is_help;
    }

    private UserModelInfo OwnModel(int modelid) => At(userModelList, userModelList?.FindIndexByKeys(modelid));

    private static T At<T>(List<T> list, int? index) where T : class => index >= 0 ? list.datas[index.Value] : null;

    private TimeSpan Remaining(int? statid, TimeSpan length) =>
        GetUserStat(statid ?? 0) is { value: not 0 } stat && DateTime.TryParse(stat.start_tm, CultureInfo.InvariantCulture, out var start)
            ? start + length - DateTime.Now : TimeSpan.Zero;
}
