/*
 * Sets up the client's side of a match with real content, and lets the test take the server's
 * part. The constructor loads the catalogue, fills in the account and the room, and only then
 * makes the managers, since they read from what came before. From then on Add, Report and Hit hand
 * packets to the managers, while the client's own requests go through Server.Client and are read
 * at Server. Time stands still until Wait, Walk or Until runs frames.
 */
using ClientTests.Net;
using Game.Content;
using proto;
using Quoll.BehaviorTree;
using Servers;

namespace ClientTests.Match;

/// <summary>
/// A small match without pages and servers: the game's content, flat ground, the managers, and players where the test puts
/// them. The test plays the server: it calls the managers' handlers for the server's packets.
/// </summary>
public sealed class MatchWorld : TestWorld
{
    /// <summary>The user of this client.</summary>
    public const int Self = 5;

    /// <summary>
    /// One file server is shared by all the worlds of a test run; being static, it is not closed
    /// with any of them.
    /// </summary>
    private static readonly FileServer files = new(Path.Combine(GameWorld.Content, FileServer.FolderName));

    /// <summary>
    /// The world made last. Wait and Frame are static and find the server's line through it, so two
    /// worlds can't run side by side.
    /// </summary>
    private static MatchWorld current;

    /// <summary>The server's end of the line.</summary>
    public readonly Peer Server = new();

    public readonly AssetLoader Loader;
    public readonly RoomManager Room;
    public readonly InGameManager Game;
    public readonly InGameSettingsManager Settings;
    public readonly PlayerManager Players;
    public readonly ItemManager Items;
    public readonly BulletManager Bullets;

    public MatchWorld(int selfModel = 1, PlayerType selfType = PlayerType.Drifters)
    {
        current = this;
        // The same seed for each world gives the same random numbers in each run.
        RandomNumbers.Seed(1);
        ProceduralEventFormat.InitializeID();
        BehaviorTreeTaskListBase.RuntimeInitialize();
        BehaviorTreeCustomTaskList.RuntimeInitialize();
        AgentTypes.Apply();
        MatchLayers.Apply();
        Files.ShippedFolder = Path.Combine(GameWorld.Content, "shipped");
        Files.ServedFolder = files.Folder;
        Files.PrivateFolder = Path.Combine(Folder, "client");
        // Effects are asked for by name alone, and this adds their folder. It has to be set before
        // the first effect is loaded.
        EffectManager.nameToPath = static (string name, out AssetPath path) => path = new AssetPath("xor/one/ef_prefab/" + name);

        var main = new SceneObject("Main") { SurvivesLoads = true };
        var assets = main.Add<AssetLoadManager>();
        main.Add<InstantiateManager>();
        var ui = new SceneObject("UI");
        ui.Transform.SetParent(main.Transform, keepWorld: false);
        ui.Add<UIManager>();
        ui.Add<PageManager>();
        main.Add<ActionObjectUpdater>();
        main.Add<EffectManager>();
        AddCamera();
        assets.LoadInternalManifest(withSaved: false, ignoreLoadError: true);
        assets.SetDownloadURL(files.Address + AssetBundleUtility.GetActivePlatformName());
        assets.LoadMainManifest(files.Version.ToString(), files.Version.ToString(), addCacheAvoidQuery: false, useDirect: true);
        // Nothing can be loaded by its path until the catalogue is there.
        Until(() => !assets.isLoading, "the catalogue");
        ServerTables.Load(files.Folder);
        LogIn(main.Add<UserManager>());
        Room = main.Add<RoomManager>();
        // Sends the requests about the player into this world's own line, where a test reads them
        // with Server.ReceivePackets.
        Set(Room, nameof(Room.playerHandler), new PlayerPacketHandler(Server.Client, Self));
        // The room must have its start data before Add uses them for the players and their status.
        Enter(selfModel, selfType);

        AddGround();
        var match = new SceneObject("Match");
        match.Add<PlayerInput>();
        Loader = match.Add<AssetLoader>();
        Game = match.Add<InGameManager>();
        // Load goes through Loader, so the two lines that use it have to stay below the one that
        // makes it.
        Settings = Load("ingamesetting").Get<InGameSettingsManager>();
        Players = Load("playermanager").Get<PlayerManager>();
        Items = match.Add<ItemManager>();
        // Initialize goes on over several frames. Its handle is kept, for the wait below needs to
        // know when it is done.
        var items = Items.Run(Items.Initialize());
        Bullets = match.Add<BulletManager>();
        // Loaded ahead, the effects of the buffs don't appear late in a test that counts frames.
        foreach (var effect in Settings.playerObject.buffFxSettings) EffectManager.instance.LoadAhead(effect.name);
        // Items, bullets and effects load side by side, and a test may begin only when all three
        // are ready.
        Until(() => items.IsDone && !Bullets.Get<AssetLoader>().isLoading && !EffectManager.instance.isLoading, "the items");
        Game.isGameStart = Game.isInGameTopPageStart = true;
    }

    public override void Dispose()
    {
        Server.Dispose();
        base.Dispose();
    }

    /// <summary>Puts a player on the ground; negative ids are bots that somebody else runs.</summary>
    public PlayerManager.PlayerInfo Add(int userId, float x, float z, int modelId = CharModelIds.Perry, PlayerType type = PlayerType.Drifters)
    {
        // This client's player has had his data since Enter, so model and type are ignored for him
        // here and belong in the constructor. Anybody else is new and is entered in the room's
        // start data too.
        var data = userId == Self ? Room.selfStartData : NewData(userId, modelId, type);
        if (userId != Self) Room.startData.playerData.Add(data);
        data.transform.pos = new Vector3(x, 0, z);
        PlayerManager.PlayerInfo player = null;
        Players.CreatePlayer(Loader, data.modelid, false, userId, userId == Self, userId < 0, data.type, data.transform.pos, made => player = made);
        // The player is made over several frames and handed over in the callback; SetupData needs
        // him complete.
        Until(() => player is not null, "the player");
        player.SetupData(data, Room.startData.playerStatus, null);
        // Name and signs over the head are requested by now and come later. Waiting here keeps
        // them out of the test's own time.
        Until(() => !InstantiateManager.instance.isRequesting, "what hangs over the player");
        return player;
    }

    /// <summary>The server's regular report on one player, who has changed in some way.</summary>
    public void Report(PlayerManager.PlayerInfo player, Action<IngameMsgPackGen.PlayerData> change)
    {
        var notice = IngameMsgPackGen.StatusNotice.Get();
        var data = new IngameMsgPackGen.PlayerData();
        // A report holds the whole state of a player. It starts as a copy of what the client
        // knows, so whatever the change doesn't touch stays as it was.
        player.data.CopyTo(data);
        change(data);
        notice.player_list.Add(data);
        Players.OnRecvStatusNotice(notice);
        // The notice comes from Get and goes back with Release, so nothing may use it after this
        // line.
        notice.Release();
    }

    /// <summary>The server has taken health from a player.</summary>
    public void Hit(PlayerManager.PlayerInfo player, int damage, DamageCauseType cause, int causeId)
    {
        var notice = PlayerMsgPackGen.RecvDamage.Get();
        notice.damage = damage;
        // The client is told the health that is left and doesn't work it out: a hit of 20 on 120
        // sends 100.
        notice.remain_hp = player.data.hp - damage;
        notice.cause_type = cause;
        notice.cause_id = causeId;
        Game.RecvPlayerDamage(player.id, notice);
        notice.Release();
    }

    /// <summary>The raft tells the server who repairs and strikes it.</summary>
    public void Connect(FacilityObject raft) => Set(raft, nameof(raft.handler), new FacilityPacketHandler(Server.Client, FacilityType.Raft));

    /// <summary>The player of this client drags the stick for a time: x to the right, y ahead.</summary>
    public void Walk(float x, float y, float seconds)
    {
        // The direction is given again before each frame, as a held stick would do. 0.8 seconds
        // make 24 frames.
        for (int i = FrameCount(seconds); i > 0; i--)
        {
            PlayerInput.instance.onInputMove(new Vector3(x, 0, y));
            Frame();
        }
    }

    /// <summary>Fingers and keys reach the signs in the world, as the HUD lets them.</summary>
    public void AddTouch()
    {
        var hud = new SceneObject("HUD");
        hud.Add<EventSystem>();
        hud.Add<InputModule>();
        hud.Add<Canvas>();
        hud.Add<GraphicRaycaster3D>();
        Frame();
    }

    /// <summary>Taps the action button.</summary>
    public void Strike()
    {
        // Down and up come without a frame between them, which makes it a tap and not a hold.
        PlayerInput.instance.OnAtkButtonDown();
        PlayerInput.instance.OnAtkButtonUp();
    }

    /// <summary>Lets a time pass, at 30 frames a second.</summary>
    public static new void Wait(float seconds)
    {
        // Hides the Wait of the base class, because here each frame has to serve the line to the
        // server as well.
        for (int i = FrameCount(seconds); i > 0; i--) Frame();
    }

    private static void Frame()
    {
        // The line is served after the frame, when the frame's own requests have been made.
        Runtime.Frame();
        current.Server.Client.Poll();
    }

    /// <summary>
    /// Rounds to whole frames: 0.1 seconds are 3, 0.04 are 1, and anything below a sixtieth of a
    /// second is none at all.
    /// </summary>
    private static int FrameCount(float seconds) => (int)MathF.Round(seconds * 30);

    private SceneObject Load(string setting)
    {
        SceneObject made = null;
        Loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/setting/" + setting), Loader.Transform,
            onInstantiated: () => made = AssetLoadManager.current.GetAsset<SceneObject>());
        // Runs frames until the callback has handed over the object, so the caller can use it at
        // once.
        Until(() => made != null, setting);
        return made;
    }

    private static void AddCamera()
    {
        // What is made while this is on becomes a template. It has to be off again before the
        // copy, which is the camera that the match uses.
        SceneObject.MakeTemplates = true;
        var template = Managers.Render();
        SceneObject.MakeTemplates = false;
        EngineObject.Copy(template);
    }

    private static void AddGround()
    {
        // The ground is laid once for each of the two layers. The box is 1 high with its middle at
        // -0.5, so its top is at y 0, where Add puts the players. It reaches 30 to each side and
        // 20 ahead and back.
        foreach (int layer in (int[])[MatchLayers.Floor, MatchLayers.Ground])
        {
            var box = new SceneObject("Ground") { Layer = layer }.Add<BoxCollider>();
            (box.Center, box.Size) = (new Vector3(0, -0.5f, 0), new Vector3(60, 1, 40));
        }
    }

    /// <summary>Sets the parts of the account that a match needs, without a log-in.</summary>
    private static void LogIn(UserManager user)
    {
        // Only the user id, the level and two times are filled in: 30 seconds until a fallen
        // player dies and 3 to help him up.
        Set(user, nameof(user.userId), Self);
        Set(user, nameof(user.diffMgr), new DiffResultDataManagerGen
        {
            user = new UserInfo { userid = Self, level = 1 },
            server_const = new ServerConstInfo { player_dead_time_from_weakness = 30, player_recover_time_from_weakness = 3 },
        });
    }

    private void Enter(int selfModel, PlayerType selfType)
    {
        // Writes the packet that begins a match, with this client's player as the only one in it;
        // the others come through Add. The five slots are the bag size that the item tests count
        // on.
        var start = IngameMsgPackGen.Start.Get();
        start.stage_id = StageIds.MangroveCove;
        start.player_type = selfType;
        start.player_list.Add(NewData(Self, selfModel, selfType));
        start.player_status.hp = 120;
        start.player_status.hpMax = 120;
        start.player_status.inventory_slot = 5;
        (start.player_status.move_speed, start.player_status.repair) = (10000, 10000);
        Room.SetData(start);
        // Released only after the room has taken its data from it.
        start.Release();
    }

    /// <summary>
    /// Everybody starts with full health, the same 120 as in the status that Enter sends.
    /// </summary>
    private static IngameMsgPackGen.PlayerData NewData(int userId, int modelId, PlayerType type) =>
        new() { userid = userId, name = "Player " + userId, type = type, modelid = modelId, hp = 120, hpMax = 120 };

    /// <summary>
    /// Goes through reflection, as SetValue also works where a public property has a setter that
    /// isn't public. The property is looked up by name, so callers pass nameof.
    /// </summary>
    private static void Set(object target, string property, object value) => target.GetType().GetProperty(property).SetValue(target, value);
}
