/*
 * Sets up enough of a match on an IslandView for its managers to run without a server. SetUp is a
 * coroutine whose steps build on each other: tables first, then managers, camera, user and room,
 * then the settings and player manager from the island's templates, and last the input and the
 * items. User 1 is both the one logged in and the first of the crew.
 */
using Engine;
using Game;
using proto;
using Quoll;
using PlayerData = Game.IngameMsgPackGen.PlayerData;

namespace Desktop;

/// <summary>A match on the gallery's island: its tables and managers, and no server. W A S D and space are the player's.</summary>
internal static class MatchView
{
    public const string Settings = "xor/one/setting/ingamesetting", Manager = "xor/one/setting/playermanager";

    /// <param name="crew">Their users are numbered from 1. The first is the player's own.</param>
    public static IEnumerator SetUp(IslandView island, SceneObject match, (int Model, string Name)[] crew)
    {
        match.Transform.SetParent(island.Root!.Transform, keepWorld: false);
        // The tables are waited for before any manager is made.
        yield return match.Add<ContainerLoader>().Wait();
        ProceduralEventFormat.InitializeID();
        MatchLayers.Apply();
        match.Add<ActionObjectUpdater>();
        match.Add<InGameManager>().isGameStart = true;
        AddCamera(match, island.Camera);
        LogIn(match.Add<UserManager>());
        Enter(match.Add<RoomManager>(), crew);
        var items = match.Add<ItemManager>();
        match.Add<BulletManager>();
        match.Add<EffectManager>();
        EffectManager.nameToPath = static (string name, out AssetPath path) => path = new AssetPath("xor/one/ef_prefab/" + name);
        // Add by address takes both from the island's loader, so they have to be among the
        // templates given to IslandView.Open.
        island.Add(Settings, Vector3.Zero);
        island.Add(Manager, Vector3.Zero);

        InGameSettingsManager.instance.gameSetting.accessIcon = null; // nothing here can be touched
        island.Owner.Add<InputArea>().SetMain();
        match.Add<PlayerInput>();
        match.Add<AttackKey>();
        yield return items.Run(items.Initialize());
        foreach (var effect in InGameSettingsManager.instance.playerObject.buffFxSettings) EffectManager.instance.LoadAhead(effect.name);
    }

    /// <summary>The manager takes the picture's camera, and leaves it its place and its picture.</summary>
    private static void AddCamera(SceneObject match, Camera camera)
    {
        camera.Owner.Tag = "MainCamera";
        camera.CullingMask = ~0; // the characters change their layers
        var picture = camera.Target;
        // Made inactive so that the manager has its camera before it wakes.
        var holder = new SceneObject("Render") { ActiveSelf = false };
        holder.Transform.SetParent(match.Transform, keepWorld: false);
        var render = holder.Add<RenderManager>();
        render.mainCamera = camera;
        holder.ActiveSelf = true;
        render.smoothParam.movedFov = camera.FieldOfView;
        // Puts back the texture noted above, so that the camera goes on drawing into the gallery's
        // picture whatever the manager did to its target.
        camera.Target = picture;
    }

    // Nobody has logged in here.
    private static void LogIn(UserManager user)
    {
        // Set by reflection, in place of a login. The 1 has to match the id that Enter gives to
        // the first of the crew.
        typeof(UserManager).GetProperty(nameof(user.userId))!.SetValue(user, 1);
        typeof(UserManager).GetProperty(nameof(user.diffMgr))!.SetValue(user, new DiffResultDataManagerGen
        {
            server_const = new ServerConstInfo { player_dead_time_from_weakness = 30, player_recover_time_from_weakness = 3 },
        });
    }

    private static void Enter(RoomManager room, (int Model, string Name)[] crew)
    {
        var start = IngameMsgPackGen.Start.Get();
        for (int i = 0; i < crew.Length; i++)
        {
            // The list and the room's members take the same ids, index plus one: a crew of three
            // has 1, 2 and 3.
            start.player_list.Add(new PlayerData { userid = i + 1, name = crew[i].Name, modelid = crew[i].Model, hp = 100, hpMax = 100 });
            room.roomMemeber.Add(new(new() { userid = i + 1, name = crew[i].Name }));
        }
        room.SetData(start);
        // The message goes back only after SetData has read it, and is not to be used from here
        // on.
        start.Release();
    }

    private sealed class AttackKey : Component
    {
        protected override void OnFrame()
        {
            if (Input.KeyDown(Key.Space)) PlayerInput.instance.OnAtkButtonDown();
            // Runs in each frame in which the key is not held, not just in the one where it is let
            // go.
            if (!Input.KeyHeld(Key.Space)) PlayerInput.instance.OnAtkButtonUp();
        }
    }
}
