/*
 * Builds the templates of three animals and their dens, and adds them to the pack together with a
 * behaviour tree for each and one enemy manager. Build goes through the table of kinds: MakeAnimal
 * puts together the animal with its colliders and enemy component, MakeHome its den, and MakeTree
 * the order in which its tasks are tried. Motions turns the kind's gait function into animation
 * clips that move only the nodes "body" and "shade", while the root stays free for walking. The
 * names in the table of motions tie clips, gaits and strike events together, so they must be
 * changed in step.
 */
using static Game.EnemyTaskIds;

namespace Game.Content;

/// <summary>Bees, rabbits and snakes, and their dens. An animal has no joints: its body moves as a whole.</summary>
public sealed class Animals : ContentPart
{
    /// <summary>Where the body is at a moment of a motion (0 to 1), and how it is turned.</summary>
    private delegate (Vector3 Place, Vector3 Turn) Gait(string motion, float part);

    /// <summary>
    /// The model number also picks the component in MakeAnimal, and the name serves as model name
    /// and as the key by which the enemy loads its behaviour. Height only places the health bar.
    /// </summary>
    private static readonly (int Model, string Name, string Home, float Height, Gait Gait)[] kinds =
    [
        (1, "bee", "hive", 1.2f, Fly), (2, "rabbit", "burrow", 0.75f, Hop), (3, "snake", "nest", 0.7f, Crawl),
    ];

    // Seconds in which a dead animal falls, lies there, and sinks into the ground
    private const float Falls = 0.7f, Lies = 4, Sinks = 1;

    // A snake has no joint to lay down its head. So all of it gets this much lower when it dies.
    private const float DeadSnake = 0.4f;

    /// <summary>
    /// Used twice: for the shade as it is built, and in Motions, whose scale channel sets the size
    /// outright and so has to multiply it in again.
    /// </summary>
    private const float Shade = 0.3f;

    /// <summary>
    /// The gaits choose their pose by these names, and a name they don't list gets the pose for
    /// walking. "dead" lasts 0.7 + 4 + 1 = 5.7 seconds, the sum of the phases that Motions tells
    /// apart.
    /// </summary>
    private static readonly (string Name, float Length, bool Loops)[] motions =
    [
        ("idle", 2, true), ("walk", 0.8f, true), ("run", 0.5f, true), ("attack", 0.6f, false), ("damage", 0.4f, false), ("dead", Falls + Lies + Sinks, false), ("end", 2, true),
    ];

    /// <summary>
    /// Shared by all three kinds, since MakeAnimal hands the same object to each enemy. It finds
    /// its motion by the name "attack".
    /// </summary>
    private static readonly AnimEventData bite = new()
    {
        Name = "bite",
        stateInfos =
        [
            MotionEvents.On("attack", MotionEvents.Sound(0.1f, SOUND_ID.SE_AttackKnife),
                MotionEvents.Strike(0.25f, new Vector3(0, 0.4f, 0.6f), 0.5f), MotionEvents.Strike(0.3f, new Vector3(0, 0.4f, 0.7f), 0.5f)),
        ],
    };

    public override void Build(Pack pack)
    {
        foreach (var (model, name, home, height, gait) in kinds)
        {
            // The number is padded to eight digits, so the bee lies at enemy_00000001 and its den
            // at fenm_00000001. The tree goes by the name instead, as loadBehaviorName does.
            pack.Add($"xor/one/enm_model/enemy_{model:D8}", MakeAnimal(model, name, height, gait).Owner);
            pack.Add($"xor/one/field_enemy/fenm_{model:D8}", MakeHome(home).Owner);
            pack.Add("xor/one/enemy_behavior/" + name, MakeTree(model).ToTree(name, new(0, "stateValue", 0), new(0, "damageStateValue", 0), new(0, "attackStateValue", 0)));
        }
        var manager = new SceneObject("EnemyManager").Add<EnemyManager>();
        (manager.loader, manager.characterRoot) = (manager.Add<AssetLoader>(), AddNode(manager.Transform, "Enemies"));
        pack.Add("xor/one/setting/enemymanager", manager.Owner);
    }

    private static EnemyModelBase MakeAnimal(int model, string name, float height, Gait gait)
    {
        var animal = new SceneObject(name);
        animal.Add<Animator>().Controller = Motions(name, gait);
        var area = animal.Add<SphereCollider>(); // as far as it strikes
        area.Radius = 1;
        area.Center = new Vector3(0, 0.4f, 0);
        area.IsTrigger = true;
        // With gravity off and height and rotation frozen, physics can only push the animal
        // sideways. Hopping, flying and falling over happen in the child "body", through the
        // animation.
        var body = animal.Add<RigidBody>();
        (body.UseGravity, body.Freeze) = (false, Freeze.PositionY | Freeze.Rotation);
        // The channels in Motions look for the name "body", so the two must stay the same.
        PropTemplate.AddModel(animal, "body", name);
        PropTemplate.AddShade(animal, Shade);
        // Its health bar hangs right over it, lower than that of a player.
        var bar = AddNode(animal.Transform, "HUD");
        bar.LocalPosition = new Vector3(0, height + 0.5f, 0);
        bar.Owner.Add<TransformBillboard>().lookAtTarget = TransformBillboard.LookAtTarget.Screen;

        // Any number other than 1 and 2 becomes a snake, so a further kind needs its own case
        // here.
        EnemyModelBase enemy = model switch { 1 => animal.Add<EnemyBee>(), 2 => animal.Add<EnemyRabbit>(), _ => animal.Add<EnemySnake>() };
        (enemy.loadBehaviorName, enemy.animEventData) = (name, bite);
        enemy.agent = animal.Add<NavigationAgent>();
        enemy.behavior = animal.Add<EnemyBehaviorBase>();
        // The enemy and its behaviour each hold the other, so both links have to be set.
        enemy.behavior.enemyBase = enemy;
        enemy.navMeshSurface = animal.Add<NavigationSurface>();
        // Only things that don't move count as obstacles.
        (enemy.navMeshSurface.Size, enemy.navMeshSurface.LayerMask) = (new Vector3(24, 4, 24), 1);
        return enemy;
    }

    /// <summary>A den, with what its animals watch and the places between which they wander.</summary>
    private static EnemyField MakeHome(string model)
    {
        var field = new SceneObject(model).Add<EnemyField>();
        PropTemplate.AddModel(field.Owner, "model", model);
        field.characterRoot = AddNode(field.Transform, "Animals");
        field.noticeAreaIn = AddArea(field, "ObserveArea");
        field.generateAreaIn = AddArea(field, "GenerateArea");
        (field.fieldObserveAreaRoot, field.fieldAroundAreaRoot) = (field.noticeAreaIn.Transform, AddNode(field.Transform, "AroundArea"));
        const int places = 6;
        field.fieldMovePoints = new Transform[places];
        for (int i = 0; i < places; i++)
        {
            // The places lie 60 degrees apart. Even ones are at distance 1 and odd ones at 0.6,
            // which makes a star: place 1 comes to about (0.52, 0, 0.3).
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / places);
            field.fieldMovePoints[i] = AddNode(field.fieldAroundAreaRoot, "Point");
            field.fieldMovePoints[i].LocalPosition = new Vector3(sin, 0, cos) * (i % 2 == 0 ? 1 : 0.6f);
        }
        return field;
    }

    /// <summary>A round area of size 1. The field's table row scales it.</summary>
    private static NoticeAreaIn AddArea(EnemyField field, string name)
    {
        var node = AddNode(field.Transform, name);
        node.Owner.Layer = MatchLayers.Notify;
        var sphere = node.Add<SphereCollider>();
        (sphere.Radius, sphere.IsTrigger) = (1, true);
        return node.Add<NoticeAreaIn>();
    }

    /// <summary>
    /// With keepWorld off, the new node sits at its parent's origin, and a LocalPosition set later
    /// counts from there.
    /// </summary>
    private static Transform AddNode(Transform parent, string name)
    {
        var node = new SceneObject(name).Transform;
        node.SetParent(parent, keepWorld: false);
        return node;
    }

    /// <summary>The transition out of the flinch comes first, or the flinch would restart again and again.</summary>
    private static TreeNode MakeTree(int model) =>
        model == EnemyIds.Rabbit ? TreeNode.Selector(Dead, DamageWait, DamageStart, Run, Walk) : TreeNode.Selector(Dead, DamageWait, DamageStart, Attack, Run, Walk);

    private static AnimationController Motions(string name, Gait gait) => new()
    {
        Name = name,
        Layers =
        [
            new MotionLayer
            {
                // Each state gets its own clip, whose function is asked for one channel at a time.
                // The lambda captures the motion, the name and the gait, so one body of code
                // serves every animal.
                States = Array.ConvertAll(motions, motion => new MotionState
                {
                    Name = motion.Name,
                    Clip = new AnimationClip(motion.Name, motion.Length, motion.Loops,
                        [new("body", ChannelKind.Position), new("body", ChannelKind.Rotation), new("body", ChannelKind.Scale), new("shade", ChannelKind.Scale)], (channel, time) =>
                        {
                            bool isDead = motion.Name == "dead";
                            // Stays 0 until the fall and the rest are over, at 4.7 seconds, then
                            // rises to 1. At 5.2 seconds it is 0.5, and the body is 0.25 down
                            // because the depth grows with the square.
                            float sunk = isDead ? Math.Clamp((time - Falls - Lies) / Sinks, 0, 1) : 0;
                            // A dead animal finishes its gait within the fall and then holds the
                            // last pose. The other motions spread theirs over the whole clip.
                            float part = isDead ? MathF.Min(time / Falls, 1) : time / motion.Length;
                            // "end" follows an attack or a flinch and must look like "idle".
                            // Without this swap the gaits would take it for walking.
                            var (place, euler) = gait(motion.Name == "end" ? "idle" : motion.Name, part);
                            var turn = Rotation3.Euler(euler);
                            // The number is the index in the channel list above, so both must keep
                            // the same order. The shade shrinks as the body sinks, but never quite
                            // to zero.
                            return channel switch
                            {
                                0 => new Vector4(place - Vector3.UnitY * sunk * sunk, 0),
                                1 => new Vector4(turn.X, turn.Y, turn.Z, turn.W),
                                2 => new Vector4(1, isDead && name == "snake" ? float.Lerp(1, DeadSnake, part) : 1, 1, 0),
                                _ => new Vector4(new Vector3(MathF.Max(1 - sunk, 0.001f) * Shade), 0),
                            };
                        }),
                    Transitions = motion.Name is "attack" or "damage" ? [new() { To = "end" }] : [],
                }),
            },
        ],
    };

    /// <summary>
    /// Flies about 0.75 above the ground. Attack and flinch begin and end at that height, so they
    /// join the hovering without a jump. The fall speeds up with the square of the part: 0.6 high
    /// halfway, 0.15 at the end.
    /// </summary>
    private static (Vector3, Vector3) Fly(string motion, float part)
    {
        float height = 0.75f + 0.06f * Wave(part);
        return motion switch
        {
            "attack" => (new Vector3(0, height, 0.5f * Arc(part)), new Vector3(-50 * Arc(part), 0, 0)), // sting first
            "damage" => (new Vector3(0, height, -0.25f * Arc(part)), new Vector3(-20 * Arc(part), 60 * Arc(part), 0)),
            "dead" => (new Vector3(0, 0.75f - 0.6f * part * part, 0), new Vector3(0, 90 * part, 180 * part)),
            _ => (new Vector3(0, height, 0), new Vector3(motion == "idle" ? 0 : 14, 0, 5 * Wave(part, 2))),
        };
    }

    /// <summary>
    /// Walking and running are one leap per clip, from the ground and back to it, with the body
    /// tipping one way as it rises and the other as it comes down. Idle nods only in the first
    /// half, because the negative half of the wave is cut off.
    /// </summary>
    private static (Vector3, Vector3) Hop(string motion, float part) => motion switch
    {
        "idle" => (default, new Vector3(-3 * MathF.Max(Wave(part), 0), 0, 0)),
        "attack" => (new Vector3(0, 0.2f * Arc(part), 0.35f * Arc(part)), new Vector3(-20 * Wave(part), 0, 0)),
        "damage" => (new Vector3(0, 0.1f * Arc(part), -0.2f * Arc(part)), new Vector3(-15 * Arc(part), 0, 0)),
        "dead" => (new Vector3(0, 0.15f * Arc(part) + 0.1f * part, 0), new Vector3(0, 0, 90 * part)),
        _ => (new Vector3(0, (motion == "run" ? 0.28f : 0.18f) * Arc(part), 0), new Vector3(-16 * Wave(part), 0, 0)),
    };

    /// <summary>
    /// When moving, the turn runs a quarter wave ahead of the sideways shift: it is 12 degrees as
    /// the body crosses the middle and 0 where the shift is widest, so the snake seems to follow
    /// its own curve.
    /// </summary>
    private static (Vector3, Vector3) Crawl(string motion, float part) => motion switch
    {
        "idle" => (default, new Vector3(0, 4 * Wave(part), 0)),
        "attack" => (new Vector3(0, 0.05f * Arc(part), 0.5f * Arc(part)), new Vector3(18 * Arc(part), 0, 0)),
        "damage" => (new Vector3(0, 0, -0.2f * Arc(part)), new Vector3(-12 * Arc(part), 20 * Wave(part), 0)),
        "dead" => (new Vector3(0, 0.02f * part, 0), new Vector3(16 * part, 30 * part, 0)),
        _ => (new Vector3(0.08f * Wave(part), 0, 0), new Vector3(0, 12 * Wave(part, 1, 0.25f), 0)),
    };

    /// <summary>
    /// Whole numbers of waves end where they began, which keeps looping clips free of jumps.
    /// Wave(0.25f) is 1 and Wave(0.75f) is -1.
    /// </summary>
    private static float Wave(float part, int times = 1, float ahead = 0) => MathF.Sin((part * times + ahead) * MathF.Tau);

    /// <summary>Rises from 0 to 1 and falls back to 0.</summary>
    private static float Arc(float part) => MathF.Sin(part * MathF.PI);
}
