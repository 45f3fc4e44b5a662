/*
 * Judges a fetched list although the servers' state moves on while the answer is under way. Look
 * is called before the press and then in each frame until the page rests, and gathers what would
 * have been right; Compare then reads the screen once. Both sides are turned into lines of text,
 * by Right from the servers and by Seen from the page, so a change to the wording of one needs the
 * same change in the other. An instance serves a single fetch, because its sets are never emptied.
 */
namespace Harness;

/// <summary>Compares a list with what the servers knew while it was fetched.</summary>
/// <param name="player">Who reads the list.</param>
public sealed class ListTruth(GameWorld game, int player)
{
    /// <summary>The presses that fetch a list, and the page on which it is.</summary>
    public static readonly Dictionary<string, string> Fetches = new()
    {
        [HomeTop.ToMultEvent] = "MultTop", [MultTop.UpdateListEvent] = "MultTop",
        [HomeTop.ToFriendEvent] = "FriendManagement", [HomeTop.ToPresentBoxEvent] = "PresentBox",
    };

    // The rows that were right in at least one frame, and those that were right in every frame
    private HashSet<string> once, always;

    /// <summary>Before the press, and in every frame until the page is there.</summary>
    public void Look(string page)
    {
        string[] now = [.. Right(page)];
        // Two copies, since the sets part ways: once can only grow, always can only shrink.
        if (once == null) (once, always) = ([.. now], [.. now]);
        once.UnionWith(now);
        always.IntersectWith(now);
    }

    /// <summary>Null if all is right.</summary>
    public string Compare(string page)
    {
        // A row is wrong if it was right in no frame, and missing if it was right in all of them.
        // If a room goes from 2/5 to 3/5 meanwhile, both are in once and neither in always, so
        // either may be shown, but 1/5 is wrong. Needs a Look before, or once is null and Except
        // throws.
        string[] seen = [.. Seen(page)], wrong = [.. seen.Except(once)], missing = [.. always.Except(seen)];
        return wrong.Length + missing.Length == 0 ? null : $"\"{page}\" shows [{string.Join(", ", wrong)}] instead of [{string.Join(", ", missing)}].";
    }

    private IEnumerable<string> Right(string page)
    {
        var me = game.World.Players.Look(player);
        switch (page)
        {
            case "MultTop":
                // A room he can return to is listed whatever its state. Others must be open, of
                // free play, with free entrance and not his own.
                foreach (var room in game.Rooms.Rooms)
                    if (room.CanReturn(player) || room.Order.userid != player
                        && room is { IsClosed: false, IsOver: false, Order: { worker_type: WorkerType.FreePlay, entrance_type: RoomEntranceType.Free } })
                        yield return $"{room.Order.user_name} {room.TakenSeats}/5"
                            + (room.AwaitsOwner && room.Order.userid != player ? " on the way" : "");
                break;
            case "FriendManagement":
                int requests = 0;
                foreach (var other in game.World.Players.All)
                {
                    // Friendship takes an entry on both sides. An entry only on the other's side
                    // is a request to him; one only on his side isn't shown in this list.
                    bool isAsked = me.Friends.ContainsKey(other.Id), hasAsked = other.Friends.ContainsKey(player);
                    if (isAsked && hasAsked) yield return other.User.name;
                    if (!isAsked && hasAsked) requests++;
                }
                yield return $"{requests} requests";
                break;
            case "PresentBox":
                // A limit of 0 means that the present doesn't expire, and the page counts those on
                // its second badge.
                yield return $"{me.Presents.Count(static present => present.limit_tm != 0)} in time, {me.Presents.Count(static present => present.limit_tm == 0)} others";
                break;
        }
    }

    private IEnumerable<string> Seen(string name)
    {
        // Chosen by the type of the page found; without a match there are no rows.
        switch (PageManager.instance.normalContext.FindPage(name))
        {
            case MultTop page:
                foreach (var row in RowsOf<RoomData>(page))
                    yield return $"{row.txt_RoomOwnerNameText.Content} {row.txt_RoomMemberNumText.Content}"
                        + (row.txt_RoomCommentText.Content.EndsWith("on the way.") ? " on the way" : "");
                break;
            case FriendManagement page:
                foreach (var row in RowsOf<FriendListModel>(page)) yield return row.txt_Name.Content;
                yield return $"{Number(page.requestBadge.root, page.requestBadge.txt)} requests";
                break;
            case PresentBox page:
                yield return $"{Number(page.badges[0].root, page.badges[0].num)} in time, {Number(page.badges[1].root, page.badges[1].num)} others";
                break;
        }
    }

    private static IEnumerable<T> RowsOf<T>(Page page) where T : Component
    {
        var rows = new List<T>();
        page.Owner.GetAllInChildren(rows);
        // Rows that are switched off or outside the screen may hold something else, so only those
        // he can see count.
        return rows.Where(static row => row.Owner.Active && GameWorld.IsOnScreen((UITransform)row.Transform));
    }

    /// <summary>
    /// The badge is hidden at zero, and its text isn't read then.
    /// </summary>
    private static string Number(SceneObject badge, TextEx number) => badge.ActiveSelf ? number.Content : "0";
}
