namespace Game;

public partial class IngameMsgPackGen
{
    public partial class PlayerData
    {
        public int userid;
        public string name;
        public PlayerType type;
        public int modelid;
        public sbyte is_model_kira;
        public int hp;
        public int hpMax;
        public int pow;
        public CommonMsgPackGen.Transform transform;
        public uint state; // a bit for each PlayerState
        public int equipmentid;
        public PlayerEscapeState escape_state;
        public int disguise_userid; // whose look the player has taken; 0: his own
        public sbyte disguise_is_model_kira;

        /// <summary>The player as whom the others see this one.</summary>
        public int apparentUserId => Has(PlayerStateMask.Disguise) ? disguise_userid : userid;

        /// <summary>True for any of these states.</summary>
        public bool Has(PlayerStateMask states) => (state & (uint)states) != 0;
    }

    public partial class PlayerStatus
    {
        public int hp;
        public int hpMax;
        public int pow;
        public int inventory_slot; // how many slots
        public int move_speed; // 10000 is the usual speed
        public int repair;
    }

    /// <summary>A gimmick at a place of the stage.</summary>
    public partial class GimmickGenData
    {
        public int uniqid;
        public int gimmickkey;
        public int locationkey;
    }

    public partial class TrapGimmickGenData
    {
        public int uniqid;
        public int gimmickkey;
        public int locationkey;
        public Vector3 pos;
        public Vector3 rot;
        public sbyte is_visible;
    }

    public partial class InventoryItem
    {
        public int slot_no;
        public int itemid;
        public sbyte is_bring;
    }

    public partial class ResultScore
    {
        public int scoreid;
        public int score;
    }

    public partial class ResultPlayerData
    {
        public int userid;
        public PlayerType type;
        public RankColorType rank;
        public uint state; // a bit for each PlayerState
        public long score_bit;
        public IngameResult result;
        public List<ResultScore> score_list;
    }

    public partial class FacilityBonusItem
    {
        public int itemid;
        public int bonus_rate;
    }

    public partial class FacilityData
    {
        public int facilityid;
        public FacilityState state;
        public Vector3 pos;
        public Vector3 rot;
        public int complete_rate; // percent
        public List<FacilityBonusItem> bonus_item;
        public int bonus_rest_time; // seconds
    }

    public partial class SkillData
    {
        public int skill_uniqid;
        public int skillid;
        public int cool_time; // seconds
        public int rest_use_count;
    }

    public partial class BotSkillData
    {
        public int userid;
        public List<SkillData> skill_data;
    }

    public partial class BotCapsuleData
    {
        public int userid;
        public List<InventoryItem> capsule_inventory;
    }

    /// <summary>What the next client must know to go on with a bot.</summary>
    public partial class BotData
    {
        public int userid;
        public List<InventoryItem> inventory;
        public InventoryItem equip_inventory;
        public List<InventoryItem> capsule_inventory;
        public List<SkillData> skill_data;
    }
}
