/*
 * Runs the game's client and its web and room servers in one process, so that a test can log in
 * and restart either side alone. The servers are made first, because the client's settings take
 * their address. RestartServers builds a new World over the same players folder; RestartClient
 * wipes the static state, then loads the tables and adds the client's components again. LogIn
 * turns frames until the client's callbacks have come, and Dispose stops the servers before the
 * folder is deleted.
 */
using Game.Content;
using Kyv;
using Servers;
using Servers.Players;
using Servers.Rooms;

namespace Harness;

/// <summary>
/// A client without a window and the stand-in servers it plays against, each with a memory of its own that survives
/// <see cref="RestartClient"/> and <see cref="RestartServers"/>.
/// </summary>
public sealed class ServerWorld : TestWorld
{
    public WebServer Servers;

    /// <summary>Faults of the servers, by method.</summary>
    public readonly Faults Faults = new(Path.GetFileNameWithoutExtension);

    /// <summary>
    /// Each RestartServers replaces it, so a test must read it anew afterwards.
    /// </summary>
    public World World;

    private RoomServer rooms;

    public ServerWorld()
    {
        RestartServers();
        RestartClient();
    }

    /// <summary>The address that the client calls first.</summary>
    public string Address;

    /// <summary>
    /// Looked up at each use, since RestartClient adds another UserManager.
    /// </summary>
    public UserManager User => UserManager.instance;

    public void RestartClient()
    {
        // Reset leaves only the files, so preferences still in memory have to reach the disk
        // first.
        Preferences.Save();
        Reset();
        Files.PrivateFolder = Path.Combine(Folder, "client");
        Files.MakeFolder(Files.PrivateFolder);
        Settings.Load([]);
        LoadTables();
        // This class hands over the address nowhere else: after RestartServers, restart the client
        // too if the address has changed.
        Settings.LoginAddress = Address;
        Scenes.Register("Reset", static () => []);
        var main = new SceneObject("Main");
        main.Add<HttpClient>();
        main.Add<NetworkManager>();
        main.Add<UserManager>();
    }

    public void RestartServers()
    {
        // Null on the first call, which comes from the constructor.
        Servers?.Dispose();
        rooms?.Dispose();
        rooms = new RoomServer();
        World = new World(new PlayerStore(Path.Combine(Folder, "players")), rooms);
        Servers = new WebServer(World, inFront: Faults.Serve);
        Address = Servers.Address;
    }

    /// <summary>The whole log-in, until all of the player's data is there.</summary>
    public void LogIn()
    {
        bool isIn = false;
        // Two answers are needed in turn: that of the log-in, then that of SendEnableDiff, which
        // sets the flag. If one never comes, Until throws a TimeoutException.
        User.Login(_ => User.SendEnableDiff(() => isIn = true), null);
        Until(() => isIn, "the log-in");
    }

    public override void Dispose()
    {
        Servers.Dispose();
        rooms.Dispose();
        World.Players.Written.Wait(); // its folder is about to go
        base.Dispose();
    }

    private static void LoadTables()
    {
        Load<CharModelContainer, CharModelContainer.Row>(
            new(1, "Castaway", kira_get_count: 3), new(2, "Sailor", rarity: Rarity.Rare, kira_get_count: 2),
            new(3, "Captain", rarity: Rarity.SuperRare), new(9, "Helper", is_help: true));
        Load<CapsuleContainer, CapsuleContainer.Row>(
            new(1, "Speed", 1, "", CapsuleType.Normal, CapsuleEffectType.MoveSpeedUp, 1), new(2, "Heal", 2, "", CapsuleType.Normal, CapsuleEffectType.HealHp, 2));
        Load<UserLevelContainer, UserLevelContainer.Row>(new(1, 0), new(2, 100, 1), new(3, 300, 1));
        Load<RewardFixContainer, RewardFixContainer.Row>(
            new(1, 1, RewardType.Money, 0, 100), new(2, 1, RewardType.Title, 5, 1), new(2, 2, RewardType.Money, 0, 50), new(301, 1, RewardType.Title, 7, 1));
        Load<MissionContainer, MissionContainer.Row>(
            new(10001, MissionCycle.Daily, "Do all", MissionClearType.MissionDailyComplete, reward_id: 1),
            new(10100, MissionCycle.Daily, "Play", MissionClearType.Count, nameof(MissionCountType.GamePlay), 1, reward_id: 1),
            new(20100, MissionCycle.Weekly, "Watch", MissionClearType.Ads, "MissionAd", reward_id: 2));
        Load<RenovationMissionContainer, RenovationMissionContainer.Row>(
            new(1, "Fire", 3600, 1, 0, 0, 0, 0, 0, 0, 0, AreaItem.CampFire, 1),
            new(2, "Well", 3600, 1, 1, RenovationMissionType.IngamePlay, 2, RenovationMissionType.MvpAcquired, 2, 0, 0, AreaItem.Well, 1));
        // Mission 20100 above names "MissionAd" as well, so a new name has to go into both rows.
        Load<AdsPlacementContainer, AdsPlacementContainer.Row>(
            new("HomeBonus", intervalSec: 60, adsRewardType: AdsRewardType.HomeBonus, type_1: RewardType.Paypoint, id_1: 1, num_1: 2),
            new("MissionAd", adsRewardType: AdsRewardType.Mission), new("Renovation", adsRewardType: AdsRewardType.IslandBuild),
            new("PsychopathFix", adsRewardType: AdsRewardType.PsychopathFix), new("InGameDoubleReward", adsRewardType: AdsRewardType.InGameDoubleReward));
        Load<PostContainer, PostContainer.Row>(new(1, PostType.Review), new(2, PostType.Sns));
        Load<StringContainer, StringContainer.Row>(
            new(TextIds.LoginFailed, "Something went wrong."), new(TextIds.AccountClosed, "Banned."), new(TextIds.AccountHasMoved, "Not you."),
            new(TextIds.AccountIsPaused, "Paused."), new(TextIds.ProgramIsOld, "Too old."));
    }

    /// <summary>
    /// Through dynamic, _SetInstance is looked up on the table's own type at run time, so a table
    /// without it fails here and not in the build.
    /// </summary>
    private static void Load<TTable, TRow>(params TRow[] rows) where TTable : KeyColumnContainerBase =>
        ((dynamic)(TTable)TableWriter.Write(rows))._SetInstance();
}
