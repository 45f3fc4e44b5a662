/*
 * Turns a reward, given by type, id and number, into text for the player. GetRewardName and
 * GetRewardReceiveText both ask GetOwnName for the name in the table of that type, and use the
 * general name of the type when the answer is empty. The first makes short entries, which
 * GetRewardLines strings together, the second the message on receipt.
 */
namespace Game;

// The names of rewards
public static partial class GameUtility
{
    /// <summary>A reward with its number, as "Rope x3".</summary>
    public static string GetRewardName(RewardType type, int id, int count)
    {
        string name = GetOwnName(type, id);
        if (name != "" && type == RewardType.Title)
            name = $"{StringContainer.GetText("PresentBoxItemDescription", (int)RewardType.Title)}: {name}";
        // A count of 0 means that no number is shown. A character or title whose name isn't found
        // keeps its number, so it reads like the type's name with "x1".
        if (name != "" && type is RewardType.CharModel or RewardType.Title) count = 0;
        if (name == "") name = StringContainer.GetText("PresentBoxItemName", (int)type);
        return count == 0 ? name : $"{name} x{count}";
    }

    /// <summary>Each reward in a line of its own.</summary>
    public static string GetRewardLines(cache.RewardCommon[] rewards) =>
        string.Concat(Array.ConvertAll(rewards, static reward => GetRewardName(reward.type, reward.id, reward.num) + "\n"));

    /// <summary>The text for a player who gets a reward. For a character it also tells how often he has got it.</summary>
    public static string GetRewardReceiveText(RewardType type, int id, int count)
    {
        string name = GetOwnName(type, id);
        if (type == RewardType.CharModel && name != "")
        {
            // Both stay 0 without a UserManager, which leads to JoinsYou. With now 2 and max 5 the
            // text is IsAboard, with 5 and 5 IsAboardInGlitter.
            int now = 0, max = 0;
            if (UserManager.instance != null) UserManager.instance.GetKiraModeCountModel(id, out now, out max);
            return string.Format((now == 0 ? TextIds.JoinsYou : now != max ? TextIds.IsAboard : TextIds.IsAboardInGlitter).text, name, now, max);
        }
        if (type == RewardType.Title && name != "")
        {
            // Emptying the name sends a known title into the fallback below, so the message holds
            // only the type's name.
            name = "";
            count = 0;
        }
        if (name == "") name = StringContainer.GetText("PresentBoxItemName", (int)type);
        return count == 0 ? name : $"{name} x {count}";
    }

    /// <summary>Empty for rewards without a name of their own.</summary>
    private static string GetOwnName(RewardType type, int id)
    {
        // Without its container a case fails its guard and ends in the default, with the same
        // empty text as an unknown id.
        switch (type)
        {
            case RewardType.CharModel when CharModelContainer.instance != null:
                var model = CharModelContainer.instance.Get(id);
                return model.isValid ? model.name : "";
            case RewardType.Item when ItemContainer.instance != null:
                var item = ItemContainer.instance.Get(id);
                return item.isValid ? item.name : "";
            case RewardType.Capsule when CapsuleContainer.instance != null:
                var capsule = CapsuleContainer.instance.Get(id);
                return capsule.isValid ? capsule.name : "";
            case RewardType.Title when TitleContainer.instance != null:
                var title = TitleContainer.instance.Get(id);
                return title.isValid ? title.name : "";
            default:
                return "";
        }
    }
}
