using System.Globalization;
using System.IO;
using proto;
using Servers.Players;
using Servers.Rooms;
using Servers.Social;

namespace Servers;

/// <summary>What the login, social and room servers share.</summary>
public sealed class World
{
    public readonly PlayerStore Players;
    public readonly Lobby Lobby;

    /// <summary>The host's local time. Tests set their own.</summary>
    public Func<DateTime> Clock = static () => DateTime.Now;

    /// <summary>Where the servers are found, with a slash at the end.</summary>
    public string LoginUrl = "", ApiUrl = "", ResourceUrl = "", WebUrl = "";

    /// <summary>
    /// What the programs of friends fetch, see <see cref="Servers.Invitation"/>. Null while only this machine can call.
    /// </summary>
    public byte[]? Invitation;

    /// <summary>Version of the assets that the file server has.</summary>
    public int PatchVersion = 1;

    /// <summary>The rules of the game that clients are told.</summary>
    public static readonly ServerConstInfo Constants = new()
    {
        player_dead_time_from_weakness = 30,
        player_recover_time_from_weakness = 3,
        ingame_stamp_interval_time = 3,
        gacha_alt_money_item_full = 50,
        renovation_shortening_time = 300,
        tutorial_gacha_id = Gacha.Tutorial,
        user_level_max = 50,
        user_level_unlock_psychopath_select = 3,
        user_level_unlock_player_matching = 2,
        beginner_max_level = 5,
        user_rank_a_win_border = 0.7f,
        user_rank_b_win_border = 0.6f,
        user_rank_c_win_border = 0.5f,
        user_rank_d_win_border = 0.4f,
        user_rank_e_win_border = 0.3f,
        user_rank_f_win_border = 0.2f,
        user_rank_aggregate_count = 20,
        user_rank_aggregate_bot_count_border = 3,
        user_stat_confirm_psychopath = 1,
        user_stat_ingame_result_bonus = 2,
        user_stat_change_name = 3,
        user_stat_rank_match_entry_restrict = 4,
    };

    /// <summary>When this program was made. A clock that is earlier has lost its time.</summary>
    public static readonly DateTime Made = File.GetLastWriteTime(typeof(World).Assembly.Location);

    // A player sends no requests during a match, or while he only reads.
    private static readonly TimeSpan longestSilence = TimeSpan.FromMinutes(30);

    private readonly RoomServer rooms;
    private readonly Dictionary<int, DateTime> lastRequests = [];

    public World(PlayerStore players, RoomServer rooms)
    {
        Players = players;
        Lobby = new Lobby(rooms);
        this.rooms = rooms;
        rooms.Latest = user => players.Has(user.userid) ? new SocialMethods(this, players.Look(user.userid), Caller.Own).ForRoom() : user;
        rooms.IsHere = IsHere;
        rooms.LossesInARow = id => players.Has(id) ? players.Look(id).LossesInARow : 0;
        rooms.OnSettled = (_, match, mine) => Settle(match, mine);
        rooms.Written = () => players.Written;
        rooms.OnMatchOver = room => Lobby.OpenAgain(room, StageAfter(room.Order.content_id));
    }

    public DateTime Now => Clock();
    public uint UnixNow => Unix(Now);

    /// <summary>
    /// The date alone, without a time zone. With one, a player's file would give back another hour once the host has travelled, and where
    /// summer time begins at midnight.
    /// </summary>
    public DateTime Today => DateTime.SpecifyKind(Now.Date, DateTimeKind.Unspecified);

    /// <summary>Seconds since 1970. They go on evenly when somebody sets the clock.</summary>
    public double Seconds => rooms.Now;

    /// <summary>
    /// So much time has passed since a moment. Also true for a moment that is still to come: then the clock has been set back, and nobody
    /// should have to wait so long.
    /// </summary>
    public bool HasPassed(TimeSpan span, DateTime since) =>
        Now.ToUniversalTime() - since.ToUniversalTime() is var passed && (passed >= span || passed < TimeSpan.Zero);

    public static uint Unix(DateTime time) => (uint)new DateTimeOffset(time).ToUnixTimeSeconds();

    /// <summary>
    /// A time in the form that the client reads. Its offset makes it the same moment for a friend in another time zone. The offset has no
    /// colon, because the client cuts the seconds off at the last one.
    /// </summary>
    public static string Text(DateTime time) => time.ToString("yyyy/MM/dd HH:mm:ss ") + time.ToString("zzz").Replace(":", "");

    /// <summary>The time in such a text, in universal time: it can be reckoned with when summer time begins or ends.</summary>
    public static DateTime Read(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture).ToUniversalTime();

    /// <summary>Notes that the player is in the game.</summary>
    public void See(int playerId) => lastRequests[playerId] = Now;

    /// <summary>The player is in a room, or has done something at home or before a result a few minutes ago.</summary>
    public bool IsHere(int playerId) => Lobby.IsInRoom(playerId) || lastRequests.TryGetValue(playerId, out var time) && !HasPassed(TimeSpan.FromMinutes(5), time);

    /// <summary>Nobody else has been in the game for half an hour.</summary>
    public bool IsAlone(int playerId)
    {
        foreach (var (id, time) in lastRequests)
            if (id != playerId && !HasPassed(longestSilence, time)) return false;
        return true;
    }

    /// <summary>The island after this one: they take turns. A player without a match has 0.</summary>
    public int StageAfter(int stage)
    {
        int next = int.MaxValue, first = int.MaxValue;
        foreach (int id in rooms.Stages.Keys)
        {
            first = Math.Min(first, id);
            if (id > stage) next = Math.Min(next, id);
        }
        return next < int.MaxValue ? next : first < int.MaxValue ? first : 1;
    }

    /// <summary>Pays a player for a match that has ended for him. Called once for each match.</summary>
    public void Settle(proto.IngameResult match, PlayerResultInfo mine) =>
        Change(mine.userid, player => new SocialMethods(this, player, Caller.Own).TakeMatchResult(match, mine, rooms.Rules.Length));

    // The switch --room opens rooms for users without an account.
    private void Change(int playerId, Action<Player> change)
    {
        if (!Players.Has(playerId)) return;
        try
        {
            change(Players[playerId]);
            Players.Commit();
        }
        catch
        {
            Players.Rollback();
            throw;
        }
    }
}
