/*
 * Packs a stage with its tables and models, loads it as the client does and puts every gimmick at
 * the place that its table gives. Agents of several widths then search paths from the landing
 * place, which the test's parameters give. The first part collects all complaints about gimmicks
 * and their access points before it fails; the second goes over the island in a grid and looks for
 * spots where a player could hide from bots. Walkers are added after the gimmicks, because a
 * walkable surface is built from what stands there at that moment.
 */
using Game.Content;
using Servers;

namespace ClientTests.Worlds;

/// <summary>The islands on which matches are played, as they come out of their bundles.</summary>
public sealed class StageTests : IDisposable
{
    private const int Ground = 1 << 12;

    /// <summary>The camera, seen from the player.</summary>
    private static readonly Vector3 camera = new(0, 4.3f, -7.4f);

    private readonly AssetWorld island = new();

    public void Dispose() => island.Dispose();

    [Theory]
    [InlineData(1, 0, 8)]
    [InlineData(2, 1.5, -4.6)]
    public void FromTheLandingPlaceOneCanWalkToEverythingAndBotsToEverybody(int stage, float x, float z)
    {
        island.Pack(pack =>
        {
            new MasterData().Build(pack);
            new StageScenes().Build(pack);
            new Props().Build(pack);
            new GimmickTemplates().Build(pack);
            new WorldMaterials().Build(pack);
        });
        Assert.True(island.Update());
        island.Loader.LoadScene(new AssetPath("off/one/stage/stg_0" + stage), additive: true);
        island.Finish();
        Runtime.Frame();
        Assert.Equal("StageLight", SceneObject.Find("Sun").Tag);
        Assert.NotNull(SceneObject.Find("Water"));

        // The tables come from the bundles packed above, and GimmickContainer is read from them
        // below.
        ServerTables.Load(island.Server.Folder);
        var things = new List<(string Name, Vector3 Place)>();
        var plates = new List<(string Name, Vector3 Place)>();
        var gimmicks = island.Load<GimmickLocationContainer>(new AssetPath("xor/one/gimmick_location", stage), AssetLoadFlag.Numeric | AssetLoadFlag.UseBundle);
        // The outer rows are kinds of gimmicks, whose key leads to name and template; the inner
        // rows are the places of one kind.
        for (var kind = gimmicks.GetTop(); kind.isValid; kind.Next())
        {
            var gimmick = GimmickContainer.instance.Get(kind.container_key);
            AsciiString path = default;
            gimmick.templatePath(ref path);
            var template = island.Load<SceneObject>(new AssetPath(path.ToString()));
            for (var row = kind.GetTop(); row.isValid; row.Next())
                Place($"{gimmick.name} {row.key}", template, new Vector3(row.x_position, row.y_position, row.z_position), row.y_rotation);
        }

        var walker = AddWalker(0.25f);
        var wrong = new List<string>();
        foreach (var (name, place) in things)
        {
            // The ray goes from 40 above to 40 below the place and meets only the ground layer. Of
            // the three checks, the first that fails is the one reported.
            if (!Physics.RayCast(place + new Vector3(0, 40, 0), -Vector3.UnitY, out var hit, 80, Ground)) wrong.Add(name + " stands in the sea");
            else if (MathF.Abs(hit.Point.Y) > 0.001f) wrong.Add(name + " stands on a slope");
            else if (!walker.SetDestination(place) || Vector3.Distance(walker.Corners[^1], place) > 1.6f) wrong.Add(name + " is out of reach");
        }
        foreach (var (name, place) in plates)
        {
            // One must stand on a plate almost exactly, while 1.6 is enough for a thing, whose own
            // body is in the way.
            if (!walker.SetDestination(place) || Vector3.Distance(walker.Corners[^1], place) > 0.2f) wrong.Add(name + " has a plate on which nobody can stand");
            // Looks from the camera to the plate, about 8.6 away. Anything of layer 0 in between
            // hides it.
            if (Physics.RayCast(place + camera, -camera, out _, camera.Length(), 1)) wrong.Add(name + " has a plate that nobody sees");
        }
        // Without these counts, empty tables would pass, as the loops would find nothing wrong.
        Assert.True(things.Count > 80);
        Assert.True(plates.Count >= 6);
        Assert.Empty(wrong);

        // People squeeze through gaps that are too narrow for the path search of bots. Behind one, nobody may have room out of reach of their blows.
        NavigationAgent slim = AddWalker(0.05f), bot = AddWalker(PlayerObject.bodyRadius);
        // 129 by 89 places, half a unit apart. They end at 32 and 22, within the surface's borders
        // at 35 and 25.
        for (float east = -32; east <= 32; east += 0.5f)
            for (float north = -22; north <= 22; north += 0.5f)
            {
                var place = new Vector3(east, 0, north);
                // Whether a body as wide as a player's fits here: the agent must take the place as
                // its goal without shifting it by 0.2 or more.
                bool hasRoom = bot.Warp(place) && bot.SetDestination(place) && Vector3.Distance(bot.Destination, place) < 0.2f;
                // The line above may have moved the bot to the place itself. It must start from
                // the landing place, where slim still stands, or it would reach every spot.
                bot.Warp(slim.Transform.Position);
                Assert.True(!hasRoom || ComesWithin(bot, 1.7f, place) || !ComesWithin(slim, 0.2f, place), $"No bot gets at somebody at {place}");
            }

        // Measures flat, so it needs a place whose height is 0.
        static bool ComesWithin(NavigationAgent walker, float reach, Vector3 place) =>
            walker.SetDestination(place) && Vector3.Distance(walker.Corners[^1] with { Y = 0 }, place) < reach;

        // Each walker gets an agent type and a surface of its own, since the radius decides which
        // gaps are open.
        NavigationAgent AddWalker(float radius)
        {
            var kind = new AgentType(Navigation.AgentTypes.Count, "Walker", radius);
            Navigation.AgentTypes.Add(kind);
            var surface = new SceneObject("Surface").Add<NavigationSurface>();
            (surface.AgentType, surface.Size) = (kind.Id, new Vector3(70, 4, 50));
            surface.Build();
            var walker = new SceneObject("Walker").Add<NavigationAgent>();
            walker.AgentType = kind.Id;
            Assert.True(walker.Warp(new Vector3(x, 0, z)));
            return walker;
        }

        void Place(string name, SceneObject template, Vector3 place, float turn)
        {
            var copy = EngineObject.Copy(template);
            (copy.Transform.Position, copy.Transform.LocalEuler) = (place, new Vector3(0, turn, 0));
            things.Add((name, place));
            // Read after the copy was moved and turned, so these are the plates' places in the
            // world.
            foreach (var point in copy.Get<GimmickObject>().accessPoints) plates.Add((name, point.transform.Position));
        }
    }
}
