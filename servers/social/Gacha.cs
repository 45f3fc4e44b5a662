using cache;
using proto;

namespace Servers.Social;

/// <summary>A draw of characters and capsules that players pay with coins, gems or an advertisement.</summary>
/// <param name="Shares">Of a hundred draws: capsules, and characters with one, two and three stars.</param>
public sealed record Gacha(int Id, int Group, string Name, int[] Shares, GachaPayType Pay, int Price, string Placement = "", int AdsNeeded = 0)
{
    /// <summary>The free draw that every new player has once. It belongs to the last group.</summary>
    public const int Tutorial = 302;

    /// <summary>The group whose banner names the characters with three stars.</summary>
    public const int Pickup = 2;

    /// <summary>Chances are parts of this.</summary>
    public const long One = 1_000_000;

    public static readonly int[] Groups = [1, Pickup, 3];

    public static readonly List<Gacha> All =
    [
        new(101, 1, "Coin draw", [100, 0, 0, 0], GachaPayType.Money, 200),
        new(201, Pickup, "Coin draw", [60, 28, 10, 2], GachaPayType.Money, 800),
        new(202, Pickup, "Gem draw", [40, 40, 17, 3], GachaPayType.Paypoint, 5),
        new(203, Pickup, "Free draw", [40, 40, 17, 3], GachaPayType.None, 0, "GachaFree", AdsNeeded: 3),
        new(301, 3, "Coin draw", [0, 55, 40, 5], GachaPayType.Money, 1500),
        new(Tutorial, 3, "Gem draw", [0, 75, 24, 1], GachaPayType.Paypoint, 5),
    ];

    public static Gacha Find(int id) => All.Find(gacha => gacha.Id == id) ?? throw new Refusal(SvErr.GachaNotFound, "There is no such draw.");

    /// <summary>The draw of a group that costs an advertisement.</summary>
    public static Gacha? FreeOne(int group) => All.Find(gacha => gacha.Group == group && gacha.Placement != "");

    public static int RarityOf(RewardCommon reward) => reward.type == RewardType.CharModel ? (int)CharModelContainer.instance.Get(reward.id).rarity : 0;

    /// <summary>Every prize with its chance; together they make up <see cref="One"/>. All of a kind are equally likely.</summary>
    public GachaLineupInfo[] Lineup()
    {
        var prizes = new List<(RewardCommon Reward, long Share)>();
        for (int rarity = Shares.Length - 1; rarity >= 0; rarity--)
        {
            if (Shares[rarity] == 0) continue;
            var kind = rarity == 0 ? Capsules() : Models((Rarity)rarity);
            foreach (var reward in kind) prizes.Add((reward, Shares[rarity] * One / kind.Count));
        }
        if (prizes.Count == 0) throw new Refusal(SvErr.GachaLineupNotFound, "There is nothing to draw today.");

        // If there is no prize of a kind, its share goes to the other kinds.
        long all = 0, left = One;
        foreach (var prize in prizes) all += prize.Share;
        var lineup = prizes.ConvertAll(prize => new GachaLineupInfo { reward = prize.Reward, rate = (One * prize.Share + all / 2) / all });
        foreach (var prize in lineup) left -= prize.rate;
        lineup[^1].rate += left; // the sum must be One in spite of rounding
        return [.. lineup];
    }

    /// <summary>The prize that a number below <see cref="One"/> stands for.</summary>
    public static GachaLineupInfo Draw(GachaLineupInfo[] lineup, long number)
    {
        foreach (var prize in lineup)
        {
            number -= prize.rate;
            if (number < 0) return prize;
        }
        return lineup[^1];
    }

    private List<RewardCommon> Models(Rarity rarity)
    {
        var models = new List<RewardCommon>();
        bool mayBeFirst = Group == Find(Tutorial).Group;
        for (var row = CharModelContainer.instance.GetTop(); row.isValid; row.Next())
        {
            int id = row.container_key;
            if (row.rarity != rarity || row.is_non_playable || row.is_help) continue;
            // The first draw brings neither the character that everybody owns nor the one that the player has just been promised.
            if (mayBeFirst && id is (CharModelIds.Perry or SocialMethods.LastBonusModel)) continue;
            models.Add(new() { type = RewardType.CharModel, id = id, num = 1 });
        }
        return models;
    }

    private static List<RewardCommon> Capsules()
    {
        var capsules = new List<RewardCommon>();
        for (var row = CapsuleContainer.instance.GetTop(); row.isValid; row.Next())
            if (row.type == CapsuleType.Normal) capsules.Add(new() { type = RewardType.Capsule, id = row.container_key, num = 1 });
        return capsules;
    }
}
