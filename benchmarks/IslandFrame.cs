/*
 * Times a frame of a populated island. The set-up packs the content into a temporary folder,
 * points the file paths there, creates the managers, loads the stage, and then furnishes it and
 * wakes the enemies. Loading goes on over frames, so the helpers run frames until each step is
 * done before the next one uses its result. The benchmark then runs single frames on the scene
 * left behind, which keeps changing from call to call.
 */
using System.IO;
using BenchmarkDotNet.Attributes;
using Game.Content;
using Quoll.BehaviorTree;
using Servers;

namespace Benchmarks;

/// <summary>
/// A frame on the first island without a window: 120 things stand there, 40 lie on the ground, 12 enemies roam round a player,
/// and it rains. Aim: under a millisecond, and no garbage.
/// </summary>
public class IslandFrame
{
    private readonly string folder = Directory.CreateTempSubdirectory("brackwater-").FullName;

    [GlobalSetup]
    public void Open()
    {
        Runtime.Reset();
        // Packing comes first, because the folders set next and the server tables are read from
        // its output.
        Packer.Run(AllContent.Parts(), folder, static _ => true);
        Files.ShippedFolder = Path.Combine(folder, "shipped");
        Files.PrivateFolder = Path.Combine(folder, "private");
        ProceduralEventFormat.InitializeID();
        BehaviorTreeTaskListBase.RuntimeInitialize();
        BehaviorTreeCustomTaskList.RuntimeInitialize();
        AgentTypes.Apply();
        MatchLayers.Apply();
        EffectManager.nameToPath = static (string name, out AssetPath path) => path = new AssetPath("xor/one/ef_prefab/" + name);
        var main = new SceneObject("Main") { SurvivesLoads = true };
        var assets = main.Add<AssetLoadManager>();
        main.Add<InstantiateManager>();
        main.Add<ActionObjectUpdater>();
        main.Add<EffectManager>();
        // The flag is on only while Managers.Render builds its object, which is then instantiated
        // as a normal one.
        SceneObject.MakeTemplates = true;
        var render = Managers.Render();
        SceneObject.MakeTemplates = false;
        InstantiateUtility.Instantiate(render);
        assets.LoadInternalManifest(withSaved: false, ignoreLoadError: true);
        while (assets.isLoading) Runtime.Frame();
        ServerTables.Load(Path.Combine(folder, FileServer.FolderName));

        var loader = main.Add<AssetLoader>();
        loader.LoadScene(new AssetPath("off/one/stage/stg_01"), additive: true);
        main.Add<UserManager>();
        main.Add<RoomManager>();
        main.Add<InGameManager>().isGameStart = true;
        foreach (string setting in (string[])["ingamesetting", "playermanager", "enemymanager"])
            loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/setting/" + setting), main.Transform);
        // The managers among these prefabs must exist before Furnish and WakeEnemies use them.
        Wait(loader.Wait());
        Furnish(main, loader);
        WakeEnemies(loader);
        // Lets the scene settle, so that what follows the spawning isn't measured.
        for (int i = 0; i < 600; i++) Runtime.Frame();
    }

    [GlobalCleanup]
    public void Close()
    {
        Runtime.Reset();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark]
    public void Frame() => Runtime.Frame();

    private static void Furnish(SceneObject main, AssetLoader loader)
    {
        // The asset can be read only after the wait below.
        var places = loader.Load<GimmickLocationContainer>(new AssetPath("xor/one/gimmick_location", 1), AssetLoadFlag.Numeric | AssetLoadFlag.UseBundle);
        Wait(loader.Wait());
        // Collects each row of each kind as a start location, numbered from 1 by the count so far.
        var start = new RoomManager.StartDataCL();
        for (var kind = places.GetAsset<GimmickLocationContainer>().GetTop(); kind.isValid; kind.Next())
            for (var row = kind.GetTop(); row.isValid; row.Next())
                start.gimmickLocations.Add(new(start.gimmickLocations.count + 1, kind.container_key, row.key));
        var gimmicks = main.Add<GimmickManager>();
        Wait(gimmicks.Run(gimmicks.InitializeStage(1, start)));
        // Trees fill up whatever the stage placed, to 120 things; if it placed that many, none are
        // added. They stand in a row 1.8 apart: number 105 at x = 0, number 119 at 25.2.
        for (int i = gimmicks.All.list.count; i < 120; i++) gimmicks.CreateGimmick(1000 + i, GimmickIds.Tree, (i - 105) * 1.8f, 0, -9.5f, 0, i * 30, 0, visible: true);

        var items = main.Add<ItemManager>();
        Wait(items.Run(items.Initialize()));
        // Four item kinds in turn, on a grid of ten columns and four rows. Item 23 lies at x = 3 *
        // 4 - 18 = -6 and z = 2 * 5 - 8 = 2.
        for (int i = 0; i < 40; i++)
            items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = 5000 + i, itemid = ItemIds.Stone + i % 4, pos = new Vector3(i % 10 * 4 - 18, 0, i / 10 * 5 - 8) });

        var storm = loader.Load<SceneObject>(new AssetPath("xor/one/ui_prefab/globaleventthunderstorm"));
        Wait(loader.Wait());
        // Copies just the rain effect, not the whole storm event.
        EngineObject.Copy(storm.GetAsset<SceneObject>().Get<GlobalEventThunderstorm>().effPerticleRainPrefab);
    }

    /// <summary>They stand still while nobody is near.</summary>
    private static void WakeEnemies(AssetLoader loader)
    {
        const int count = 12;
        // Set by the callback once the player is made; the loop below runs frames until then.
        PlayerManager.PlayerInfo player = null;
        PlayerManager.instance.CreatePlayer(loader, 1, false, 1, false, false, PlayerType.Drifters, new Vector3(0, 0, 6), made =>
        {
            made.SetupData(new() { userid = 1, name = "Player", modelid = CharModelIds.Perry, hp = 120, hpMax = 120 }, null, null);
            player = made;
        });
        while (player is null) Runtime.Frame();
        var enemies = EnemyManager.instance;
        var ours = new InGameManager.RecvControllEnemyData();
        for (int i = 1; i <= count; i++)
        {
            ours.ctrl_uniq_ids.Add(100 + i);
            // Places the enemies on a circle of radius 9 round the player at (0, 0, 6). Number 3
            // of 12 has sin 1 and cos 0 and stands at (9, 0, 6).
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            enemies.CreateEnemyField(i, i % 3 + 1, new Vector3(sin * 9, 0, 6 + cos * 9), Vector3.Zero);
        }
        // Each location must exist before enemies are generated for it.
        for (int i = 1; i <= count; i++)
            while (enemies.GetField(i) == null) Runtime.Frame();
        // Hands over the ids 101 to 112, the same ones that the enemies get below.
        enemies.RecvControllEnemy(ours);
        for (int i = 1; i <= count; i++)
            enemies.RecvGenerateEnemy(new() { locationID = i, enemyInfo = [new() { uniq_id = 100 + i, location_id = i, status = new() { hp = 20 } }] });
        for (int i = 1; i <= count; i++)
            while (enemies.GetEnemy(100 + i) == null) Runtime.Frame();
        // Checks the first enemy only: if it hasn't moved after 300 frames, the set-up fails
        // rather than let a scene of idle enemies be measured.
        var start = enemies.GetEnemy(101)._position;
        for (int i = 0; i < 300; i++) Runtime.Frame();
        if (enemies.GetEnemy(101)._position == start) throw new InvalidOperationException("The enemies don't move.");
    }

    /// <summary>
    /// Runs frames until the steps are done, with no time limit.
    /// </summary>
    private static void Wait(StepFunction steps)
    {
        while (!steps.IsDone) Runtime.Frame();
    }
}
