using cache;

namespace proto
{
    [Method(28)]
    public class GetGachaList2SendData;

    public class GetGachaList2ReceiveData
    {
        public GachaGroupInfo[] group_list;
    }

    public class GachaGroupInfo
    {
        public int groupid;
        public string web_url;
        public GachaInfo[] gacha_list;
    }

    public class GachaInfo
    {
        public int gachaid;
        public int groupid;
        public string name;
        public GachaScheduleInfo schedule = new();
        public int out_num_min;
        public int out_num_max;
        public GachaSetting_Pay pay = new();
        public sbyte bonus_type;
        public int bonus_itemid;
        public int bonus_num;
        public string ads_placementid; // not empty: the free one, paid by watching an advertisement
        public int need_count; // draws with gems until one is free
        public int now_count;
        public int related_gachaid;
    }

    public class GachaScheduleInfo
    {
        public int start_year;
        public int start_month;
        public int start_day;
        public int start_hour;
        public int end_year;
        public int end_month;
        public int end_day;
        public int end_hour;
        public sbyte week_flag;
        public int open_hour;
        public int close_hour;
    }

    [Method(29)]
    public class GetGachaLineupSendData
    {
        public int gachaid;
    }

    public class GetGachaLineupReceiveData
    {
        public GachaLineupInfo[] lineup;
        public GachaRewardRarityInfo[] reward_rarity_lineup;
        public long one; // every rate is a part of this
    }

    public class GachaLineupInfo
    {
        public RewardCommon reward = new();
        public long rate;
    }

    public class GachaRewardRarityInfo
    {
        public RewardType reward_type;
        public GachaRarityLineupInfo[] rarity_lineup;
    }

    public class GachaRarityLineupInfo
    {
        public int rarity;
        public long rate;
    }

    [Method(30)]
    public class ExecuteGachaSendData
    {
        public int gachaid;
        public int exec_num;
        public string placementid;
        public sbyte is_skip;
    }

    public class ExecuteGachaReceiveData
    {
        public GachaResultInfo result = new();
        public GachaGroupInfo[] group_list; // the whole list as it is after the draw
    }

    public class GachaResultInfo
    {
        public GachaResultRewardInfo[] gacha_result_rewards;
        public GachaSetting_Bonus bonus = new();
    }

    public class GachaResultRewardInfo
    {
        public GachaLineupInfo out_lineup = new();
        public ResultRewardInfo result_reward = new(); // what the player got for it, if he could not keep it as it was
        public ResultRewardInfo result_remove_reward = new(); // a capsule for which there was no slot
        public ResultRewardInfo result_reward_remove_reward = new(); // what that capsule was sold for
        public int is_model_dup; // not 0: a character he has already, turned into money
        public int is_model_dup_exp; // not 0: a character he has already, counted towards its special look
        public int is_item_full;
    }

    public class ResultRewardInfo
    {
        public RewardCommon reward = new();
    }
}

namespace cache
{
    public class GachaSetting_Pay
    {
        public GachaPayType type;
        public int itemid;
        public int num;
    }

    public class GachaSetting_Bonus
    {
        public GachaBonusType type;
        public int itemid;
        public int num;
        public GachaBonusSendType send_type;
        public string limit_tm;
    }
}
