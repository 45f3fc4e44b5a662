/*
 * Works out which parts of a player's data differ from what was last reported, and packs just
 * those into a DiffResultReceiveData. Find goes through the categories one by one: One handles
 * single objects, Many handles lists whose entries have keys, and both ask IsNew, which compares
 * JSON texts. Finding a change also records it as told, so a second call with the same data
 * returns null, and a result that is dropped is not found again.
 */
using proto;
using Servers.Players;

namespace Servers.Social;

/// <summary>
/// Remembers what the client knows about its player, and finds the changes to send. Methods only change the player; the
/// client learns it with their answer.
/// </summary>
public sealed class Changes
{
    /// <summary>
    /// The JSON text last reported for each entry. Keys are held as objects, because their type
    /// differs between categories.
    /// </summary>
    private readonly Dictionary<(string Category, object Key), string> told = [];

    /// <summary>Null if nothing has changed.</summary>
    public DiffResultReceiveData? Find(Player player, ServerConstInfo constants, IEnumerable<AdsPopInfo> ads)
    {
        var diff = new DiffResultReceiveData();
        bool any = false;
        One("device", player.Device, info => diff.user_device = [new() { modify = [info] }]);
        One("points", player.Points, info => diff.pay_point = [new() { modify = [info] }]);
        One("user", player.User, info => diff.user = [new() { modify = [info] }]);
        One("debug", new DebugFlagCacheInfo(), info => diff.debug_flag_cache = [new() { modify = [info] }]);
        One("constants", constants, info => diff.server_const = [new() { modify = [info] }]);
        Many("models", player.Models, model => model.modelid, (modify, del) => diff.user_model = [new() { modify = modify, del = del }]);
        Many("stats", player.Stats, stat => stat.statid, (modify, del) => diff.user_stat = [new() { modify = modify, del = del }]);
        Many("renovations", player.Renovations, renovation => renovation.renovationid,
            (modify, del) => diff.renovation_mission_count = [new() { modify = modify, del = del }]);
        Many("items", player.Items, item => item.uniqid, (modify, del) => diff.user_item = [new() { modify = modify, del = del }]);
        Many("posts", player.Posts, post => post.postid, (modify, del) => diff.user_post_pop = [new() { modify = modify, del = del }]);
        Many("titles", player.Titles, title => title.titleid, (modify, del) => diff.user_title = [new() { modify = modify, del = del }]);
        Many("ads", ads, ad => ad.placementid, (modify, del) => diff.ads_pop = [new() { modify = modify, del = del }]);
        Many("missions", player.Missions, mission => mission.missionid, (modify, del) => diff.mission_receive = [new() { modify = modify, del = del }]);
        return any ? diff : null;

        void One<T>(string category, T info, Action<T> tell)
        {
            // A single object has no key of its own, so 0 serves for it.
            if (!IsNew((category, 0), Json.Write(info))) return;
            tell(info);
            any = true;
        }

        void Many<T, TKey>(string category, IEnumerable<T> entries, Func<T, TKey> keyOf, Action<T[], TKey[]> tell) where TKey : notnull
        {
            var modify = new List<T>();
            var gone = new HashSet<object>();
            // Starts with the keys known in this category. Those met among the entries are taken
            // out, and the rest have been deleted. If 1 and 2 were told and the entries are now 2
            // and 3, gone ends with 1, while modify gets 3, and 2 only if its text has changed.
            foreach (var (place, _) in told)
                if (place.Category == category) gone.Add(place.Key);
            foreach (var entry in entries)
            {
                var key = keyOf(entry);
                gone.Remove(key);
                if (IsNew((category, key), Json.Write(entry))) modify.Add(entry);
            }
            // Forgotten, so that an entry which comes back under the same key counts as new, even
            // with the same text.
            foreach (object key in gone) told.Remove((category, key));
            if (modify.Count == 0 && gone.Count == 0) return;
            tell([.. modify], [.. System.Linq.Enumerable.Cast<TKey>(gone)]);
            any = true;
        }
    }

    private bool IsNew((string, object) place, string text)
    {
        if (told.TryGetValue(place, out string? known) && known == text) return false;
        told[place] = text;
        return true;
    }
}
