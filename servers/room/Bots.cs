using proto;

namespace Servers.Rooms;

/// <summary>Makes the bots for empty seats, so that nobody has to play alone.</summary>
public static class Bots
{
    private static readonly string[] names =
        ["Coral", "Flint", "Reed", "Shelly", "Dune", "Kelp", "Pebble", "Marina", "Bram", "Tansy", "Gull", "Sorrel", "Cliff", "Misty", "Rusty", "Olive"];

    /// <summary>A bot with a name and a character that nobody else in the room has, as long as there are any left.</summary>
    public static UserRoomSvInfo Make(int id, string? name, IReadOnlyList<Member> others, Random random)
    {
        var models = new List<int>();
        for (var row = CharModelContainer.instance.GetTop(); row.isValid; row.Next())
            if (row is { is_help: false, is_non_playable: false }) models.Add(row.container_key);
        if (models.Count > 1) models.RemoveAt(0); // every new player has this character
        var capsules = new List<int>();
        for (var row = CapsuleContainer.instance.GetTop(); row.isValid; row.Next())
            if (row.type == CapsuleType.Normal) capsules.Add(row.container_key);
        return new()
        {
            userid = id,
            name = name ?? Pick(names, name => IsFree(other => other.User.name == name)),
            modelid = Pick(models, model => IsFree(other => other.User.modelid == model)),
            level = 1,
            capsuleid = capsules[random.Next(capsules.Count)],
        };

        T Pick<T>(IReadOnlyList<T> all, Predicate<T> isFree)
        {
            int first = random.Next(all.Count);
            for (int i = 0; i < all.Count; i++)
                if (isFree(all[(first + i) % all.Count])) return all[(first + i) % all.Count];
            return all[first];
        }

        bool IsFree(Predicate<Member> resembles)
        {
            foreach (var other in others)
                if (resembles(other)) return false;
            return true;
        }
    }
}
