/*
 * Runs the enemies of the island against one player without a server. The inner Open sets up the
 * match, the player's body and the enemy manager, waits for the dens, and registers the player by
 * hand. Wake then feeds the manager the messages that bring an enemy into each den, and the two
 * buttons send attack and damage messages through ForAll. Wake and ForAll share one rule for ids:
 * 900 plus the number of the field.
 */
using Engine;
using Game;
using Quoll;
using Quoll.BehaviorTree;

namespace Desktop;

/// <summary>The test scene of the enemies: a player on the island, and all its dens. W A S D and space.</summary>
internal static class EnemyScene
{
    private const string Enemies = "xor/one/setting/enemymanager", Body = "xor/one/character/perry";
    /// <summary>
    /// Health at the start. A hit takes a quarter, 5, so the fourth one brings it to 0.
    /// </summary>
    private const int Strength = 20;

    public static void Open(GalleryArea area)
    {
        area.Tell("Fetching the island …");
        IslandView.Open(area, [MatchView.Settings, MatchView.Manager, Enemies, Body], island => island.Run(Open(area, island)));
    }

    private static IEnumerator Open(GalleryArea area, IslandView island)
    {
        yield return MatchView.SetUp(island, new SceneObject("Match"), [(1, "Perry")]);
        // The task lists and agent types are set up before the enemy manager is added further
        // down.
        BehaviorTreeTaskListBase.RuntimeInitialize();
        BehaviorTreeCustomTaskList.RuntimeInitialize();
        AgentTypes.Apply();

        var body = new SceneObject("player");
        body.Transform.SetParent(island.Root!.Transform, keepWorld: false);
        body.Transform.LocalPosition = new Vector3(-10, 0, -4.5f);
        // The model is a child at the zero point, so it goes wherever the body is moved.
        island.Add(Body, Vector3.Zero, 0, body.Transform);
        RenderManager.instance.disableTrackPlayer = true; // the scene has its own way
        var enemies = island.Add(Enemies, Vector3.Zero).Get<EnemyManager>()!;
        var scene = body.Add<TestEnemyScene>();
        scene.player = body;
        scene.input = island.Get<InputArea>();
        scene.enemyManager = enemies;
        (scene.ingameSettings, scene.cameraInfo) = (InGameSettingsManager.instance.Owner, new() { cam = island.Camera, distance = new Vector3(0, 6.5f, -8) });
        while (enemies.locationContainer == null || enemies.GetAllEnemyFields().count < enemies.locationContainer.length) yield return null;

        // Enemies rest while no player of the match is near.
        var players = PlayerManager.instance;
        // The wait above has to be over, and PlayerObject and SelfController must be on the body
        // by now. The id 1 is also the key in the list and the one given as the cause of hits.
        players.selfPlayer = new PlayerManager.PlayerInfo(1, body.Get<PlayerObject>(), body.Get<SelfController>());
        players.playerList.Add(1, players.selfPlayer);
        players.selfPlayer.SetupData(RoomManager.instance.startData.playerData.datas[0], null, null);
        // Only after the player is registered and has its data, as enemies rest without a player
        // near.
        Wake(enemies);
        area.Tell("");
        area.Button("Attack", 0, 510, onClick: () => ForAll(enemies, static (enemies, enemy) =>
            enemies.RecvEnemyAttack(enemy.enemyUniqID, 0, false, enemy._position, default, PlayerManager.instance.selfPlayer.chara._position)));
        // The message carries the health that is left as well as the damage: from 20 it sends 15
        // and 5. The result is kept from falling below 0.
        area.Button("Hit", 180, 510, onClick: () => ForAll(enemies, static (enemies, enemy) =>
            enemies.RecvEnemyDamage(enemy.enemyUniqID, int.Max(enemy.status.hp - Strength / 4, 0), Strength / 4, DamageCauseType.Player, 1)));
    }

    /// <summary>What the server says when players come near: one animal for each den, all moved from here.</summary>
    private static void Wake(EnemyManager enemies)
    {
        var control = new InGameManager.RecvControllEnemyData();
        // The ids are handed over before the enemies exist, so each one is already under control
        // from here when it is generated.
        for (int i = 0; i < enemies.GetAllEnemyFields().count; i++) control.ctrl_uniq_ids.Add(900 + i);
        enemies.RecvControllEnemy(control);
        for (int i = 0; i < enemies.GetAllEnemyFields().count; i++)
        {
            // The enemy is tied to its den by the key of the field, not by the loop number, which
            // only makes the id.
            int location = enemies.GetAllEnemyFields().datas[i].locationContainerKey;
            enemies.RecvGenerateEnemy(new() { locationID = location, enemyInfo = [new() { uniq_id = 900 + i, location_id = location, status = new() { hp = Strength } }] });
        }
    }

    /// <summary>
    /// Goes through the ids that Wake gave out and passes over enemies that are missing or dead.
    /// The manager is handed to the action, which lets the callers use static lambdas that capture
    /// nothing.
    /// </summary>
    private static void ForAll(EnemyManager enemies, Action<EnemyManager, EnemyModelBase> act)
    {
        for (int i = 0; i < enemies.GetAllEnemyFields().count; i++)
            if (enemies.GetEnemy(900 + i) is { } enemy && !enemy.status.isDead) act(enemies, enemy);
    }
}
