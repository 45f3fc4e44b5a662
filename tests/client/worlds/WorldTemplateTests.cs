/*
 * Packs only the content that a test needs, loads models from the resulting bundles and looks at
 * them as the game would show them. One test walks through the server's tables and asks for each
 * model they name. The others copy a figure, start its animation, let frames pass and measure
 * where a hand or the vertices have got to. Pack comes first in each test, as nothing can be
 * loaded before the update has brought the bundles in.
 */
using Game.Content;
using Servers;

namespace ClientTests.Worlds;

/// <summary>Models and characters as they come out of their bundles.</summary>
public sealed class WorldTemplateTests : IDisposable
{
    private readonly AssetWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void EveryModelThatTheTablesNameIsThere()
    {
        Pack(new MasterData(), new Characters(), new Props(), new GimmickTemplates(), new FacilityTemplates(), new Animals());
        ServerTables.Load(world.Server.Folder);
        // Collected rather than asserted one by one, so that a failure lists all the missing
        // models at once.
        var missing = new List<string>();
        for (var row = CharModelContainer.instance.GetTop(); row.isValid; row.Next()) Check(row.asset_name);
        for (var row = GimmickContainer.instance.GetTop(); row.isValid; row.Next()) Check(row.templatePath);
        for (var row = IslandModelContainer.instance.GetTop(); row.isValid; row.Next()) Check(row.assetName, "xor/one/island_model/");
        // Keys are padded to eight digits: 12 becomes item_00000012. Items without a model of
        // their own are left out.
        for (var row = ItemContainer.instance.GetTop(); row.isValid; row.Next())
            if (row.is_model) Look($"xor/one/item_model/item_{row.container_key:D8}");
        for (var row = FacilityContainer.instance.GetTop(); row.isValid; row.Next()) Look("xor/one/facility/fac_" + row.modelID);
        for (var row = EnemyContainer.instance.GetTop(); row.isValid; row.Next()) Look($"xor/one/enm_model/enemy_{row.modelID:D8}");
        for (var row = EnemyFieldContainer.instance.GetTop(); row.isValid; row.Next()) Look($"xor/one/field_enemy/fenm_{row.fieldModelID:D8}");
        Assert.Empty(missing);

        // Rows write their path into a string that the caller passes by reference, so the method
        // itself is handed over, not its result.
        void Check(PathReader read, string folder = "")
        {
            AsciiString path = default;
            read(ref path);
            Look(folder + path);
        }
        void Look(string address)
        {
            if (world.Load<SceneObject>(new AssetPath(address)) == null) missing.Add(address);
        }
    }

    [Fact]
    public void ACharacterSwingsAndLetsGoWhileItWalks()
    {
        Pack(new Characters());
        var figure = EngineObject.Copy(world.Load<SceneObject>(new AssetPath("xor/one/character/perry")));
        var animator = figure.Get<Animator>();
        var hand = figure.GetInChildren<SkinnedMeshRenderer>().BoneTransforms[Skeleton.Index("handR")];
        animator.CrossFade("walk", 0.2f);
        // The attack runs on layer 1 above the walk on layer 0, so both go on at once and can be
        // asked for separately.
        animator.CrossFade("attack_axe", 0.2f, layer: 1);
        var streak = figure.GetInChildren<Trail>(inactiveToo: true).Get<MeshRenderer>();
        float highest = 0;
        int longest = 0;
        // Keeps the extremes of all 30 frames, so the test doesn't depend on the frame in which
        // the swing is at its peak.
        for (int i = 0; i < 30; i++)
        {
            Runtime.Frame();
            highest = float.Max(highest, hand.Position.Y);
            // The streak may have no mesh yet, which counts as length 0. More than 12 indices mean
            // more than four triangles.
            longest = int.Max(longest, streak.Mesh == null ? 0 : streak.Mesh.Indices.Length);
        }
        Assert.True(highest > 0.6f, $"The axe rises no higher than {highest}.");
        Assert.True(longest > 12, "The blade leaves no streak.");
        Assert.Equal(Animator.Hash("attack_axe"), animator.Current(1).NameHash);

        // The attack was still in its state after 30 frames; this parameter lets it go. Layer 1
        // must then reach its end while layer 0 walks on.
        animator.Set("attack_end", true);
        for (int i = 0; i < 10; i++) Runtime.Frame();
        Assert.Equal(Animator.Hash("end"), animator.Current(1).NameHash);
        Assert.Equal(Animator.Hash("walk"), animator.Current().NameHash);

        // How far the hand swings back and forth without a tool, as the measure for the same walk
        // with one: after 0.4, less than 0.2 is asked for.
        float swinging = Swing();
        animator.Set("tool", 1f);
        Assert.True(Swing() < swinging / 2, "A tool is held upright.");

        // Lets 30 frames pass and returns the distance between the foremost and the rearmost place
        // of the hand.
        float Swing()
        {
            var (least, most) = (float.MaxValue, float.MinValue);
            for (int i = 0; i < 30; i++)
            {
                Runtime.Frame();
                (least, most) = (float.Min(least, hand.Position.Z), float.Max(most, hand.Position.Z));
            }
            return most - least;
        }
    }

    /// <summary>The server lets an arrow fly as soon as it hears of the shot.</summary>
    [Fact]
    public void ABowPointsAheadWhenItsArrowFlies()
    {
        Pack(new Characters());
        var figure = EngineObject.Copy(world.Load<SceneObject>(new AssetPath("xor/one/character/fenn")));
        var hand = figure.GetInChildren<SkinnedMeshRenderer>().BoneTransforms[Skeleton.Index("handR")];
        figure.Get<Animator>().CrossFade("attack_bow", 0.2f, layer: 1);
        // Only six frames after the shot began, the hand must already be near the middle and in
        // front of the body.
        for (int i = 0; i < 6; i++) Runtime.Frame();
        Assert.InRange(hand.Position.X, -0.15f, 0.15f);
        Assert.InRange(hand.Position.Z, 0.2f, 1);
    }

    [Fact]
    public void ADeadSnakeLiesOnTheGround()
    {
        Pack(new Animals());
        var animal = EngineObject.Copy(world.Load<SceneObject>(new AssetPath($"xor/one/enm_model/enemy_{EnemyIds.Snake:D8}")));
        // A blend of 0 seconds starts the animation at once, and two seconds of frames give it
        // time to come to rest.
        animal.Get<Animator>().CrossFade("dead", 0);
        for (int i = 0; i < 2 * Runtime.FramesPerSecond; i++) Runtime.Frame();
        var body = animal.Transform.FindChild("body");
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        foreach (var vertex in body.Get<MeshRenderer>().Mesh.Vertices)
        {
            // Vertices are relative to the body, so they are brought into the world before their
            // height is compared with the ground at 0.
            float height = Vector3.Transform(vertex.Position, body.LocalToWorld).Y;
            (lowest, highest) = (float.Min(lowest, height), float.Max(highest, height));
        }
        // The lowest point shows that the snake neither floats nor sinks in, the highest that it
        // lies flat but isn't squashed to nothing.
        Assert.InRange(lowest, -0.1f, 0.1f);
        Assert.InRange(highest, 0.1f, 0.3f);
    }

    /// <summary>
    /// A delegate of its own, because Func and Action can't take a parameter by reference.
    /// </summary>
    private delegate void PathReader(ref AsciiString path);

    /// <summary>
    /// Materials and motions go into every pack, ahead of the parts that the test names.
    /// </summary>
    private void Pack(params ContentPart[] parts)
    {
        world.Pack(pack =>
        {
            new WorldMaterials().Build(pack);
            new FigureMotions().Build(pack);
            foreach (var part in parts) part.Build(pack);
        });
        Assert.True(world.Update());
    }
}
