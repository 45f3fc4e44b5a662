using cache;
using proto;

namespace Servers.Social;

/// <summary>A draw of characters or capsules that players pay with coins, pearls or an advertisement.</summary>
public sealed record Gacha(int Id, int Group, string Name, RewardType Prizes, GachaPayType Pay, int Price, string Placement = "", int AdsNeeded = 0)
{
    /// <summary>Free for every new player, once. It belongs to the last group, which the game shows then.</summary>
    public const int Tutorial = 202;

    /// <summary>Chances are parts of this.</summary>
    public const long One = 1_000_000;

    public static readonly int[] Groups = [1, 2];

    public static readonly List<Gacha> All =
    [
        new(101, 1, "Driftwood capsules", RewardType.Capsule, GachaPayType.Money, 200),
        new(201, 2, "Castaways", RewardType.CharModel, GachaPayType.Money, 1500),
        new(202, 2, "Castaways of renown", RewardType.CharModel, GachaPayType.Paypoint, 5),
        new(203, 2, "A castaway on the house", RewardType.CharModel, GachaPayType.None, 0, "GachaFree", AdsNeeded: 3),
    ];

    // Of a hundred draws, by rarity.
    private static readonly int[] shares = [0, 70, 25, 5];

    public static Gacha Find(int id) => All.Find(gacha => gacha.Id == id) ?? throw new Refusal(SvErr.GachaNotFound, "There is no such draw.");

    /// <summary>The one of a group that is paid with an advertisement.</summary>
    public static Gacha? FreeOne(int group) => All.Find(gacha => gacha.Group == group && gacha.Placement != "");

    public static int RarityOf(RewardCommon reward) => reward.type == RewardType.CharModel ? (int)CharModelContainer.instance.Get(reward.id).rarity : 0;

    /// <summary>Every prize with its chance; together they make up <see cref="One"/>.</summary>
    public GachaLineupInfo[] Lineup()
    {
        var prizes = new List<(int Id, int Share)>();
        if (Prizes == RewardType.CharModel)
        {
            var counts = new int[shares.Length];
            for (var row = CharModelContainer.instance.GetTop(); row.isValid; row.Next())
                if (IsDrawn(row)) counts[(int)row.rarity]++;
            for (var row = CharModelContainer.instance.GetTop(); row.isValid; row.Next())
                if (IsDrawn(row)) prizes.Add((row.container_key, shares[(int)row.rarity] * 1000 / counts[(int)row.rarity]));
        }
        else
        {
            for (var row = CapsuleContainer.instance.GetTop(); row.isValid; row.Next())
                if (row.type == CapsuleType.Normal) prizes.Add((row.container_key, 1));
        }
        if (prizes.Count == 0) throw new Refusal(SvErr.GachaLineupNotFound, "There is nothing to draw today.");

        long all = 0, left = One;
        foreach (var prize in prizes) all += prize.Share;
        var lineup = prizes.ConvertAll(prize => new GachaLineupInfo { reward = { type = Prizes, id = prize.Id, num = 1 }, rate = One * prize.Share / all });
        foreach (var prize in lineup) left -= prize.rate;
        lineup[0].rate += left; // what rounding has lost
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

    private static bool IsDrawn(CharModelContainer.Access row) => !row.is_non_playable && !row.is_help && row.rarity is > Rarity.None and < Rarity.SizeofRarity;
}
