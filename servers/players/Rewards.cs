using System.Linq;
using cache;
using proto;

namespace Servers.Players;

/// <summary>Hands things to a player.</summary>
public static class Rewards
{
    public const int CapsuleSlots = 4;

    /// <summary>By the character's stars, from none to three.</summary>
    private static readonly int[] coinsForModel = [0, 300, 600, 1500];

    /// <summary>The rewards of a set of the master data, none for an id that names no set.</summary>
    public static RewardCommon[] Fixed(int rewardId)
    {
        var rewards = new List<RewardCommon>();
        var set = RewardFixContainer.instance.Get(rewardId);
        for (int i = 0; i < set.length; i++)
        {
            var row = new RewardFixContainer.Access(set, i);
            rewards.Add(new() { type = row.type, id = row.id, num = row.num, param1 = row.param1, param2 = row.param2, param3 = row.param3 });
        }
        return [.. rewards];
    }

    /// <param name="now">In seconds since 1970: the date of rewards that go to the presents because no slot is free.</param>
    public static void Give(this Player player, RewardCommon[] rewards, uint now)
    {
        foreach (var reward in rewards) player.Give(reward, now);
    }

    /// <summary>
    /// The reward itself, or coins in place of a character whom the player already has often enough for the glitter.
    /// </summary>
    public static RewardCommon Exchange(this Player player, RewardCommon reward)
    {
        if (reward.type != RewardType.CharModel || player.Models.Find(model => model.modelid == reward.id) is not { } own) return reward;
        var row = CharModelContainer.instance.Get(reward.id);
        return own.get_count < Math.Max(row.kira_get_count, 1) ? reward : new() { type = RewardType.Money, num = coinsForModel[(int)row.rarity] };
    }

    /// <summary>A capsule without a free slot waits among the presents.</summary>
    public static void Give(this Player player, RewardCommon reward, uint now)
    {
        reward = player.Exchange(reward);
        switch (reward.type)
        {
            case RewardType.AdvertisementBannerOff: player.User.is_advertisement_banner = -1; break;
            case RewardType.Paypoint: player.Points.free_point += reward.num; break;
            case RewardType.PaidPaypoint: player.Points.paid_point += reward.num; break;
            case RewardType.Money: player.User.money += reward.num; break;
            case RewardType.CharModel when CharModelContainer.instance.Get(reward.id) is { isValid: true, is_help: true }: player.Lend(reward.id); break;
            case RewardType.CharModel: player.GiveModel(reward.id, Math.Max(reward.num, 1)); break;
            case RewardType.Item: player.GiveItem(reward.id, reward.num); break;
            case RewardType.Capsule when !player.TryGiveCapsule(reward.id): player.AddPresent("All your slots were full", reward, now); break;
            case RewardType.UserExp: player.Give(player.GiveExp(reward.num), now); break;
            case RewardType.UserStat: player.SetStat(reward.id, reward.num, ""); break;
            case RewardType.Title when !player.Titles.Exists(title => title.titleid == reward.id): player.Titles.Add(new() { titleid = reward.id }); break;
        }
    }

    /// <param name="limit">When the present expires; 0 for never.</param>
    public static void AddPresent(this Player player, string comment, RewardCommon reward, uint now, uint limit = 0) => player.Presents.Add(new()
    {
        presentid = ++player.LastPresentId,
        get_tm = now,
        limit_tm = limit,
        reward = reward,
        comment = comment,
    });

    public static void GiveModel(this Player player, int id, int times = 1)
    {
        var own = player.Models.Find(model => model.modelid == id);
        if (own is null) player.Models.Add(own = new UserModelInfo { modelid = id, is_new = 1 });
        own.get_count += times;
    }

    /// <summary>Lends the player a character for his next match.</summary>
    public static void Lend(this Player player, int model)
    {
        if (player.ModelBeforeLent == 0) player.ModelBeforeLent = player.User.modelid;
        player.User.modelid = model;
    }

    public static void GiveBackLentModel(this Player player)
    {
        if (player.ModelBeforeLent != 0) player.User.modelid = player.ModelBeforeLent;
        player.ModelBeforeLent = 0;
    }

    /// <summary>False when there is no room for it.</summary>
    public static bool TryGiveCapsule(this Player player, int id)
    {
        bool isHelp = CapsuleContainer.instance.Get(id) is { isValid: true } row && row.type == CapsuleType.Help;
        if (isHelp)
        {
            if (player.User.help_capsuleid != 0) return false;
            player.User.help_capsuleid = id;
            return true;
        }
        for (int slot = 0; slot < CapsuleSlots; slot++)
        {
            ref int capsule = ref player.Capsule(slot);
            if (capsule != 0) continue;
            capsule = id;
            return true;
        }
        return false;
    }

    /// <summary>The capsule in a slot. The fifth slot is the one for the help capsule.</summary>
    public static ref int Capsule(this Player player, int slot)
    {
        var user = player.User;
        switch (slot)
        {
            case 0: return ref user.capsuleid1;
            case 1: return ref user.capsuleid2;
            case 2: return ref user.capsuleid3;
            case 3: return ref user.capsuleid4;
            default: return ref user.help_capsuleid;
        }
    }

    /// <summary>The first capsule that the player has put on; 0 for none.</summary>
    public static int FirstCapsule(this Player player)
    {
        for (int slot = 0; slot < CapsuleSlots; slot++)
            if (player.Capsule(slot) is var id and not 0) return id;
        return 0;
    }

    public static void SetStat(this Player player, int id, int value, string since)
    {
        player.Stats.RemoveAll(stat => stat.statid == id);
        player.Stats.Add(new() { statid = id, value = value, start_tm = since });
    }

    /// <summary>Adds experience and returns the rewards for the levels reached by it, a sum for each kind. The player hasn't got them yet.</summary>
    public static RewardCommon[] GiveExp(this Player player, int exp)
    {
        var user = player.User;
        var rewards = new List<RewardCommon>();
        user.exp += exp;
        for (var row = UserLevelContainer.instance.GetTop(); row.isValid && row.need_total_exp <= user.exp; row.Next())
        {
            if (row.container_key <= user.level) continue;
            user.level = (short)row.container_key;
            rewards.AddRange(Fixed(row.reward));
        }
        if (user.level >= World.Constants.user_level_unlock_player_matching) user.unlock_flg |= (uint)UserUnlockStateMask.PlayerMatching;
        if (user.level >= World.Constants.user_level_unlock_psychopath_select) user.unlock_flg |= (uint)UserUnlockStateMask.PsychopathSelect;
        return [.. rewards.GroupBy(static reward => (reward.type, reward.id))
            .Select(static kind => new RewardCommon { type = kind.Key.type, id = kind.Key.id, num = kind.Sum(static reward => reward.num) })];
    }

    private static void GiveItem(this Player player, int id, int count)
    {
        var stack = player.Items.Find(item => item.itemid == id);
        if (stack is null) player.Items.Add(stack = new UserItemInfo { uniqid = ++player.LastItemId, itemid = id, limit_time = "" });
        stack.num += count;
    }
}
