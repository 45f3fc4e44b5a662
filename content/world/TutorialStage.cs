/*
 * Builds the tutorial's beach twice from one method, Make: once for the story and once for
 * practice. Make takes the stage from StageBuilder, hangs a root under it and fills a
 * TutorialSetup with the points, gimmicks, raft and signs that it refers to. The helpers Put, Area
 * and Hang place these under the root, with a Vector2 standing for X and Z on the ground. Signs
 * that are not to show from the start are left inactive. Only the story gets the area at the
 * rescue point.
 */
using State = Game.TutorialSetup.TutorialState;

namespace Game.Content;

/// <summary>The beach of the tutorial with all that its story needs, and the same beach to practise on.</summary>
public sealed class TutorialStage : ContentPart
{
    /// <summary>
    /// Shared by the box areas and the walk aim, whose colliders are triggers.
    /// </summary>
    private const int AreaLayer = 26;

    // Where the player comes ashore, where the raft lies and where he works on it
    private static readonly Vector2 landing = new(0, 5.5f), raftPlace = new(0, 18), beach = new(0, 15.9f);

    /// <summary>
    /// Name goes onto the placed object and matches an objName in Make's list, while Template picks
    /// the model; a new kind needs both. Turn is in degrees.
    /// </summary>
    private static readonly (string Name, string Template, Vector2 Place, float Turn)[] things =
    [
        ("Tree", "tree", new(9.2f, 9.6f), 40), ("Tree", "tree", new(-4, 8.6f), 200), ("Tree", "tree", new(14.5f, 15), 100), ("Tree", "tree", new(-9.4f, 14.6f), 10),
        ("Rock", "rock", new(-10.6f, 11.4f), 20), ("Rock", "rock", new(-5, 15.4f), 250),
        ("Crate", "crate", new(-7.6f, 14), 200), ("Crate", "crate", new(-7.8f, 16.2f), 150),
    ];

    public override void Build(Pack pack)
    {
        pack.AddScene("off/one/stage/tutorial", Make(isPractice: false));
        pack.AddScene("off/one/stage/tutorial_psychopath", Make(isPractice: true));
    }

    internal static SceneObject Make(bool isPractice)
    {
        // The builder gets the crates' places in the story too, although no crates are put there.
        var scene = StageBuilder.Build("tutorial", [.. things.Select(static thing => thing.Place), beach]);
        var root = PropTemplate.AddChild(scene, "Tutorial");
        // The area reaches all around the raft, for players who come along the shore.
        var setup = Area(root, "Setup", (raftPlace + beach) / 2 - Vector2.UnitY, new Vector3(6.4f, 1, 6.6f)).Add<TutorialSetup>();
        setup.isPsychopathMode = isPractice;
        // In the practice two blows bring the drifter down.
        setup.defaultAtk = isPractice ? 20 : 10;
        setup.tutorialRoot = root;
        setup.playerRoot = Put(root, "Player", landing);
        setup.walkAimRoot = Put(root, "WalkAim", new Vector2(0.5f, 9.5f));
        // Reach reads this point below, so it has to be placed before.
        setup.rescueRoot = Put(root, "Rescue", isPractice ? new Vector2(2, 8) : new Vector2(6.4f, 14.4f));
        setup.psychoAttackRoot = Put(root, "PsychoAttack", new Vector2(10.4f, 14));
        setup.gimmickNameList =
        [
            new() { objName = "Tree", gimmickID = GimmickIds.Tree, dropItemID = ItemIds.Log },
            new() { objName = "Rock", gimmickID = GimmickIds.BigRock, dropItemID = ItemIds.Stone },
            new() { objName = "Crate", gimmickID = GimmickIds.Crate, dropItemID = ItemIds.Rope, isCrate = true },
        ];
        // Must exist before the loop, which hangs the things under it.
        setup.gimmickRoot = Put(root, "Gimmicks", default);
        // The story shows crates only after the capsule, as if that had made them.
        foreach (var (name, template, place, turn) in things)
            if (isPractice || name != "Crate") Add(setup.gimmickRoot, name, template, place, turn);
        setup.facilityRoot = Put(root, "Facilities", default);
        AddRaft(setup.facilityRoot);

        setup.guideArrow = WorldSigns.GuideArrow();
        setup.guideArrow.Transform.SetParent(root.Transform, keepWorld: false);
        // Hidden at first, like the aim, the raft's marker and the raft's breaking effect.
        setup.guideArrow.Owner.ActiveSelf = false;
        setup.aimEffect = Aim(root);
        setup.facilityEffect = Marker(root, beach);
        // In the story, an area around the rescue point carries the PsychopathEnter state;
        // practice has none.
        if (!isPractice) Reach(root, setup, State.PsychopathEnter, setup.rescueRoot);
        return scene;
    }

    private static void Add(Transform root, string name, string template, Vector2 place, float turn)
    {
        // The found template itself is renamed and moved, not a copy. So All() is called for each
        // thing: with one shared list, the same tree would only move from place to place.
        var thing = Array.Find(GimmickTemplates.All(), gimmick => gimmick.Name == template).Owner;
        thing.Name = name;
        thing.Transform.SetParent(root, keepWorld: false);
        (thing.Transform.LocalPosition, thing.Transform.LocalEuler) = (new Vector3(place.X, 0, place.Y), new Vector3(0, turn, 0));
    }

    private static void AddRaft(Transform root)
    {
        // Taken as it is, like the gimmicks, and turned to face back toward the landing.
        var raft = Array.Find(FacilityTemplates.All(), static facility => facility.facilityID == FacilityIds.Raft);
        raft.Transform.SetParent(root, keepWorld: false);
        (raft.Transform.LocalPosition, raft.Transform.LocalEuler) = (new Vector3(raftPlace.X, 0, raftPlace.Y), new Vector3(0, 180, 0));
        raft.breakEff.Owner.ActiveSelf = false;
    }

    /// <summary>Marks one goal after the other.</summary>
    private static TutorialWalkAim Aim(SceneObject root)
    {
        var thing = PropTemplate.AddChild(root, "Aim");
        thing.Layer = AreaLayer;
        // A ball of 0.7 around the aim, as a trigger, so it blocks nobody.
        var area = thing.Add<SphereCollider>();
        (area.Radius, area.IsTrigger) = (0.7f, true);
        var aim = thing.Add<TutorialWalkAim>();
        aim.eff = Hang(WorldSigns.AimRing(), thing);
        aim.head = Hang(WorldSigns.AimHead(), thing);
        // Goes inactive only after its parts are hung on, and hides them with it.
        thing.ActiveSelf = false;
        return aim;
    }

    /// <summary>Hangs over the raft's own ring on the ground.</summary>
    private static SceneObject Marker(SceneObject root, Vector2 place)
    {
        // The marker stands at the beach point and not at the raft's own place, which is 2.1
        // further on.
        var marker = Put(root, "RaftMarker", place).Owner;
        Hang(WorldSigns.AimHead(), marker).LocalPosition = new Vector3(0, 1.8f, 0); // before the wreck, and below the task
        marker.ActiveSelf = false;
        return marker;
    }

    private static void Reach(SceneObject root, TutorialSetup setup, State state, Transform place)
    {
        // Takes X and Z of the place as they are, which fits because both hang under the same
        // root. Around (6.4, 14.4) the area spans X 3.9 to 8.9 and Z 12.4 to 16.4.
        var area = Area(root, "Reach", new Vector2(place.LocalPosition.X, place.LocalPosition.Z), new Vector3(5, 1, 4)).Add<TutorialAreaCollider>();
        (area.setup, area.state) = (setup, state);
    }

    /// <summary>
    /// Makes a trigger box centred on the place. The one for the setup lies around (0, 15.95) and
    /// spans Z 12.65 to 19.25, so it holds both the beach point and the raft's place.
    /// </summary>
    private static SceneObject Area(SceneObject root, string name, Vector2 place, Vector3 size)
    {
        var area = Put(root, name, place).Owner;
        area.Layer = AreaLayer;
        var box = area.Add<BoxCollider>();
        box.Size = size;
        // Raised by half of the height of 1 that the callers pass, so the box stands on the
        // ground.
        box.Center = new Vector3(0, 0.5f, 0);
        box.IsTrigger = true;
        return area;
    }

    private static Transform Hang(SceneObject sign, SceneObject on)
    {
        // The sign's position counts from its new parent from here on, and the returned transform
        // lets the caller shift it, as Marker does.
        sign.Transform.SetParent(on.Transform, keepWorld: false);
        return sign.Transform;
    }

    /// <summary>
    /// Y of the place becomes Z in the scene, at height 0 and relative to the root.
    /// </summary>
    private static Transform Put(SceneObject root, string name, Vector2 place)
    {
        var point = PropTemplate.AddChild(root, name).Transform;
        point.LocalPosition = new Vector3(place.X, 0, place.Y);
        return point;
    }
}
