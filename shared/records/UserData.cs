// What the servers keep about a player. The entries arrive in the diff of every answer and lie in the store of the
// player's data, which finds list entries by their [Key].
namespace proto;

public class UserInfo
{
    public int userid;
    public string name;
    public long last_system_presentid;
    public short level;
    public long exp;
    public int money;
    public sbyte is_advertisement_banner; // below 0: the player has paid to be rid of it
    public string comment;
    public int modelid;
    public int capsuleid1; // 0: the slot is empty
    public int capsuleid2;
    public int capsuleid3;
    public int capsuleid4;
    public int help_capsuleid;
    public RankColorType rank;
    public int titleid;
    public uint unlock_flg; // a bit for each UserUnlockState
    public uint tutorial_flg; // a bit for each finished UserTutorialType
}

public class UserDeviceInfo
{
    public int push_enable_flag;
    public sbyte push_not_send;
}

public class UserItemInfo
{
    [Key] public long uniqid;
    public int itemid;
    public int num;
    public string limit_time;
}

public class UserModelInfo
{
    [Key] public int modelid;
    public sbyte is_new;
    public int get_count;
}

public class UserStatInfo
{
    [Key] public int statid;
    public int value; // 0: not set
    public string start_tm;
}

public class UserFlagInfo
{
    [Key] public FlagType flag_type;
    [Key] public int flag_index;
    public long flag;
}

public class UserFlagDelete
{
    public FlagType flag_type;
    public int flag_index;
}

/// <summary>A request to rate or share the game, to be shown once.</summary>
public class UserPostPopInfo
{
    [Key] public int postid;
}

public class UserTitleInfo
{
    [Key] public int titleid;
}

public class MissionReceiveInfo
{
    [Key] public int missionid;
    public string expire_time;
    public int receive_count;
    public MissionState state;
    public long progress_count1;
}

public class RenovationMissionCountInfo
{
    [Key] public int renovationid;
    public RenovationMissionState state;
    public string renovation_completion_time;
    public int param1; // progress of the three conditions
    public int param2;
    public int param3;
}

public class AdsPopInfo
{
    [Key] public string placementid;
    public AdsPlacementType placement_type;
    public AdsPopPlace pop_place;
}

public class PayPointInfo
{
    public int paid_point;
    public int free_point;
    public uint loss_point_first_time; // when the first points are lost, and how many then
    public int loss_point;
    public uint loss_free_point_first_time;
    public int loss_free_point;
}

public class DebugFlagCacheInfo
{
    public int now_diff_sec; // how far the server's clock has been set off for tests
}

/// <summary>The rules of the game that the server sets. Times are seconds.</summary>
public class ServerConstInfo
{
    public int player_dead_time_from_weakness;
    public int player_recover_time_from_weakness;
    public int ingame_stamp_interval_time;
    public int aaaa; // sent by the servers, without effect on the game
    public int aaaab;
    public int gacha_alt_money_item_full;
    public short renovation_shortening_time;
    public int tutorial_gacha_id;
    public short user_level_max;
    public short user_level_unlock_psychopath_select;
    public short user_level_unlock_player_matching;
    public short beginner_max_level;
    public float user_rank_a_win_border;
    public float user_rank_b_win_border;
    public float user_rank_c_win_border;
    public float user_rank_d_win_border;
    public float user_rank_e_win_border;
    public float user_rank_f_win_border;
    public short user_rank_aggregate_count;
    public short user_rank_aggregate_bot_count_border;
    public int user_stat_confirm_psychopath; // ids of stats with a meaning of their own
    public int user_stat_ingame_result_bonus;
    public int user_stat_change_name;
    public int user_stat_rank_match_entry_restrict;
}
