namespace Game;

/// <summary>What the room server says about a match as a whole: its start, its progress, its end.</summary>
[PacketFamily]
public partial class IngameMsgPackGen
{
    [Packet(202, PacketType.Notice)]
    public partial class FailStart
    {
        public CommonMsgPackGen.Res res;
    }

    /// <summary>Everything a client needs to build the match.</summary>
    [Packet(203, PacketType.Notice)]
    public partial class Start
    {
        public int stage_id;
        public List<PlayerData> player_list;
        public PlayerStatus player_status;
        public List<int> enemy_location;
        public List<GimmickGenData> gimmick_location;
        public List<TrapGimmickGenData> trap_location;
        public QuestProgress quest_state;
        public PlayerType player_type;
        public List<InventoryItem> inventory;
        public InventoryItem equip_inventory;
        public List<InventoryItem> capsule_inventory;
        public List<SkillData> skill_list;
        public BotSkillData bot_skill_list;
        public List<BotCapsuleData> bot_capsule_list;
        public List<FieldMsgPackGen.GroundItem> ground_item_list;
        public FieldMsgPackGen.GlobalEventInfo global_event_info;
        public List<FacilityData> facility_data;
        public long score_bit;
        public List<ResultScore> score_list;
        public bool is_bot_controller; // the receiver runs the bots
    }

    [Packet(204, PacketType.Notice)]
    public partial class ResultNotice
    {
        public List<ResultPlayerData> player_list;
    }

    [Packet(208, PacketType.Notice)]
    public partial class QuestProgressNotice
    {
        public QuestProgress quest_state;
    }

    [Packet(209, PacketType.Notice)]
    public partial class StatusNotice
    {
        [ReusedRecords] public List<PlayerData> player_list;
    }

    /// <summary>Scores that the receiver has just reached.</summary>
    [Packet(212, PacketType.Notice)]
    public partial class GetScoreNotice
    {
        public List<long> scoreids;
    }

    /// <summary>The bots that the receiver runs from now on.</summary>
    [Packet(213, PacketType.Notice)]
    public partial class ChangeBotContorllerNotice
    {
        public List<BotData> bot_list;
    }

    [Packet(214, PacketType.Notice)]
    public partial class CancelNotice
    {
        public CommonMsgPackGen.Res res;
    }
}
