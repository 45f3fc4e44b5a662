// What the social server and the room servers tell each other. Their names are given, as those of all records.
#nullable disable
namespace proto;

/// <summary>Orders a room.</summary>
public class RoomSvForkRequest
{
    /// <summary>
    /// Becomes the owner's id only in free play without a host. With a host the owner is a bot with
    /// id -1, and Renew leaves this id as it was.
    /// </summary>
    public int userid;
    public string user_name;
    public WorkerType worker_type;
    public string room_name;
    public string room_comment;
    /// <summary>
    /// Strangers can be matched into a room only if this is Free and the type is RankMatch. Such a
    /// room waits 15 seconds for players, another rank match 8.
    /// </summary>
    public RoomEntranceType entrance_type;
    public int offerid;
    public int room_password;
    public MatchingClassType matching_class_type;
    /// <summary>
    /// Looked up among the server's stages only when the match starts. An unknown id calls the
    /// match off and closes the room.
    /// </summary>
    public int content_id;
}

/// <summary>A player as a room needs to know him.</summary>
public class UserRoomSvInfo
{
    /// <summary>
    /// Negative for a bot. Room.Reserve files the seat under this id, so a second reservation
    /// replaces the first and its token.
    /// </summary>
    public int userid;
    public string name;
    public int modelid;
    public sbyte is_model_kira;
    public RankColorType rank;
    public int capsuleid;
    public int help_capsuleid;
    /// <summary>
    /// The highest value among members who aren't away wins at the start: of 0, 2 and 3 only the 3
    /// counts. If all are 0, the members' wishes decide.
    /// </summary>
    public byte psychopath_filter;
    public int titleid;
    /// <summary>
    /// Below the unlock level, SetReady drops the wish to be the psychopath, yet the player still
    /// becomes ready.
    /// </summary>
    public int level;
}

public class BotMemberInfo
{
    public int userid;
    public string auth_token;
    public string signature;
}

public class IngameResult
{
    public long roomid;
    public int stage_id;
    public QuestProgress progress;
    public int remaining_time;
    public float loading_time;
    public int raft_complete_rate;
    public int[] psychopath_skillid;
    /// <summary>
    /// Null until assigned, like the other arrays here, and the compiler gives no warning.
    /// </summary>
    public PlayerResultInfo[] drifter;
    /// <summary>
    /// Created with the record, so its fields can be set at once; userid stays 0 until then.
    /// </summary>
    public PlayerResultInfo psychopath = new();
    public FacilityCreateTime[] facility_create_times;
    public RepairResultInfo[] log_repair;
    public RepairItemResultInfo[] log_repair_item;
    public PositionResultInfo[] log_position;
    public int gimmick_break_num;
    public int gimmick_obj_break_num;
    public int gimmick_cooperate_num;
    public int item_create_value;
    public int item_repair_base_value;
    public int item_repair_value;
    public int item_discard_value;
    public int attack_repair_value;
}

public class PlayerResultInfo
{
    public int userid;
    public int modelid;
    /// <summary>
    /// Needs its namespace, because the bare name would mean the record IngameResult above.
    /// </summary>
    public Game.IngameResult result;
    public int dead_time;
    public int escape_time;
    public int leave_time;
    public sbyte is_escape;
    public sbyte is_kill_psychopath;
    public int score;
    public int money;
    public int have_capsuleid;
    public int have_help_capsuleid;
    public int capsuleid;
    public int help_capsuleid;
    public float log_fps_avg;
    public int log_raft_repair_value;
    public int log_raft_drop_value;
    public int log_raft_wood_value;
    public int log_raft_stone_value;
    public int log_raft_machine_value;
    public int log_raft_attack_value;
    public int log_drif_resurrect_count;
    public int log_drif_attack_count;
    public int log_psycho_attack_count;
    public int log_drif_weakness_count;
    public int log_psycho_weakness_count;
    public int log_drif_death_count;
    public int log_psycho_death_count;
    public int[] log_psycho_skill_use_count;
}

public class IngamePlayerCancelInfo
{
    public int userid;
    public int modelid;
    public PlayerType player_type;
    public sbyte is_timeout;
    public sbyte is_disconnect;
    public sbyte is_leave;
}

public class FacilityCreateTime
{
    public FacilityType type;
    public int create_time;
}

public class RepairResultInfo
{
    public int tick_time;
    public int rate;
}

public class RepairResultGamelog
{
    public RepairResultInfo[] log;
}

public class RepairItemResultInfo
{
    public int time;
    public int userid;
    public int itemid;
    public int value;
}

public class PositionPlayerResultInfo
{
    public int userid;
    public float x;
    public float y;
    public float z;
}

/// <summary>
/// One moment for several players, who are told apart by userid.
/// </summary>
public class PositionResultInfo
{
    public int tick_time;
    public PositionPlayerResultInfo[] players;
}

public class PositionResultGamelog
{
    public PositionResultInfo[] log;
}
