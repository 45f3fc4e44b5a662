namespace Game;

public partial class RoomManager
{
    /// <summary>An open room in the list.</summary>
    public class RoomInfo(cache.RoomInfo info)
    {
        public long id = info.roomid;
        public string name = info.name;
        public string comment = info.comment;
        public long ownerID = info.owner_userid;
        public string ownerName = info.owner_name;
        public RoomEntranceType entranceType = info.entrance_type;
        public int memberNum = info.member_count;
        public IngameRoomState ingame_state = info.ingame_state;
        public bool is_self = info.is_self > 0;
    }

    public class RoomMember(ActionsvUserMsgPackGen.UserActionsvInfo info)
    {
        public int userid = info.userid;
        public string name = info.name;

        /// <summary>Also for a member who is away: nobody has to wait for him.</summary>
        public bool readyFlag = info.state > RoomMemberState.Ready;

        public RankColorType rank = info.rank;
        public int titleid = info.titleid;
    }

    /// <summary>What a match starts with. It stays valid after the packet that brought it has gone.</summary>
    public class StartDataCL
    {
        public int stageID;
        public List<IngameMsgPackGen.PlayerData> playerData = new();
        public IngameMsgPackGen.PlayerStatus playerStatus = new();
        public List<IngameMsgPackGen.SkillData> selfPlayerSkillList = new();
        public List<IngameMsgPackGen.SkillData> botPlayerSkillList = new();
        public int botSkillUserID;
        public List<int> enemyLocation = new();
        public List<StartGimmickLocation> gimmickLocations = new();
        public PlayerType selfPlayerType;
        public QuestProgress questProgress;
        public List<IngameMsgPackGen.InventoryItem> initInventory = new();
        public List<IngameMsgPackGen.InventoryItem> initCapsuleInventory = new();
        public List<FieldMsgPackGen.GroundItem> groundItemList = new();
        public List<IngameMsgPackGen.BotCapsuleData> botCapsule = new();
        public List<IngameMsgPackGen.FacilityData> facility_location = new();
        public FieldMsgPackGen.GlobalEventInfo global_event_info = new();
        public bool isBotManager;

        /// <summary>What the player has reached so far. Empty unless he returns into a running match.</summary>
        public List<IngameMsgPackGen.ResultScore> scoreList = new();

        /// <summary>Seconds since the server has told all this. Times that it names have gone on.</summary>
        public float age => Time.Now - receivedTime;

        private readonly float receivedTime = Time.Now;
    }

    public readonly record struct StartGimmickLocation(int gimmickid, int gimmickContainerKey, int locatonKey);

    /// <summary>The server's notice that the match has begun.</summary>
    public class ChangeSceneNoticeCL
    {
        public float remainningTime; // seconds
        public bool reconnect;

        /// <summary>When it came. The remaining time counts from then.</summary>
        public readonly float receivedTime = Time.Now;
    }
}
