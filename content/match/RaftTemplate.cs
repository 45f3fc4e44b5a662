using Shape = Game.Content.PropTemplate.Shape;

namespace Game.Content;

/// <summary>The raft of a match: where players work on it and board it, its pieces, and what lies round it.</summary>
internal static class RaftTemplate
{
    // Where players work on the raft and board it, seen from its middle.
    private static readonly Vector3 beach = new(0, 0, 2.1f);

    // Bots who attack the raft go for this place in its hull, and so stand close enough and face it.
    private static readonly Vector3 struck = new(0, 0, 1);

    /// <summary>
    /// A player who steps into this circle delivers his materials, or boards the finished raft. A ring on the ground shows it. It reaches
    /// round the raft's sides, where those arrive who come along the shore.
    /// </summary>
    private static readonly Vector3 delivery = new(0, 0, Limits.RaftRing);

    // A step beside the ring will do, for who runs past.
    private const float RingRadius = Limits.RaftRingReach - 0.9f;

    /// <summary>Where the crew stands on deck: before the mast first, looking at the beach.</summary>
    private static readonly Vector3[] deckPlaces = [new(0, 0.5f, 0.68f), new(-0.52f, 0.5f, 0.5f), new(0.52f, 0.5f, 0.5f), new(-0.7f, 0.5f, -0.5f), new(0.7f, 0.5f, -0.5f)];

    // The pieces of the raft by the step at which they appear and disappear. A quarter has three steps.
    private static readonly (string Model, int From, int Until)[] pieces =
    [
        ("raftkeel", 0, 101), ("raftwreck", 0, 25), ("raftlog", 8, 101), ("raftlogs", 17, 101), ("rafthulled", 25, 101),
        ("raftdeck1", 33, 101), ("raftdeck2", 42, 101), ("raftdeck3", 50, 101), ("raftmast", 58, 101), ("raftyards", 67, 101),
        ("raftrolled", 75, 100), ("raftstores", 83, 101), ("raftlamp", 92, 101), ("raftsail", 100, 101),
    ];

    public static FacilityObject Make()
    {
        // The hull alone gives the size: the oar reaches beyond it.
        var raft = FacilityTemplates.Make(FacilityIds.Raft, Shape.Box, ModelBuilder.Get("rafthulled").Bounds, struck);
        // Players who walk up to it repair the raft, or board the finished one.
        raft.accessIconEventNames = [HudEvents.FacilityRaft, HudEvents.FacilityRaft, HudEvents.RaftGimmick];
        raft.botGoal = FacilityTemplates.AddChild(raft, "Beach", beach).Transform;
        raft.accessIconOverridePosition = FacilityTemplates.AddChild(raft, "Icon", beach with { Y = 1.2f }).Transform;
        // An area for each state: a player who already stands there when the raft is finished enters the new area.
        foreach (var state in raft.activateObjectsOfState)
        {
            var place = PropTemplate.AddChild(state, "Area");
            place.Layer = MatchLayers.Notify; // blows and arrows pass through it
            var area = place.Add<CapsuleCollider>();
            area.Radius = Limits.RaftRingReach - PlayerObject.bodyRadius;
            area.Height = 1 + area.Radius * 2;
            area.IsTrigger = true;
            area.Center = delivery - struck + new Vector3(0, 0.5f, 0);
            area.Add<FacilityAccessTrigger>().facilityObject = raft;
        }
        WorldSigns.AddRaftRing(FacilityTemplates.AddChild(raft, "Delivery", delivery), RingRadius);
        // A player who has left the raft boards it again by this sign, or by walking up to it.
        var sign = WorldSigns.AccessIcon("raft");
        sign.Transform.SetParent(raft.activateObjectsOfState[(int)FacilityState.Complete].Transform, keepWorld: false);
        sign.Transform.LocalPosition += beach - struck;
        raft.icon_AccessIcon = sign.Get<AccessIcon>();

        // Its shade stays visible in all states of the raft.
        var shade = FacilityTemplates.AddChild(raft, "Shade", default);
        PropTemplate.AddShade(shade, 2.5f);
        shade.Transform.Child(0).Add<CompassChecker>().compassType = CompassChecker.CompassType.BaseCamp;

        raft.breakEff = Tar(FacilityTemplates.AddChild(raft, "Tar", new Vector3(-2.9f, 0, 1.3f)));
        raft.createPrefab = Boat();
        raft.createObjectPosition = FacilityTemplates.AddChild(raft, "Boat", default).Transform;
        // The game reads only the size of this collider.
        var ship = FacilityTemplates.AddChild(raft, "ShipArea", default).Add<BoxCollider>();
        (ship.Size, ship.Enabled) = (new Vector3(3.4f, 2, 3.4f), false);
        raft.goalDirectionShipArea = ship;
        return raft;
    }

    /// <summary>
    /// A pot of tar that boils as long as the raft needs repair. The fire is a child of the steam, which the game shows and hides.
    /// </summary>
    private static ParticleSystem Tar(SceneObject parent)
    {
        var pot = PropTemplate.AddModel(parent, "pot", "tarpot").Add<CapsuleCollider>();
        pot.Radius = 0.45f;
        pot.Height = 1.9f;
        pot.Center = new Vector3(0, 0.5f, 0);
        var steam = WeatherParticles.Steam();
        steam.Transform.SetParent(parent.Transform, keepWorld: false);
        steam.Transform.LocalPosition = new Vector3(0, 0.6f, 0);
        var fire = PropTemplate.AddModel(steam, "fire", "flame").Transform;
        (fire.LocalPosition, fire.LocalEuler) = (new Vector3(0, 0, -0.58f), new Vector3(90, 0, 0)); // particles fly forward, which is up there
        fire.LocalScale = new Vector3(0.5f);
        return steam.Get<ParticleSystem>();
    }

    /// <summary>The raft as far as it is built, and timber that drifts beside it until it is complete.</summary>
    private static SceneObject Boat()
    {
        var boat = new SceneObject("boat").Add<BoatObject>();
        var look = PropTemplate.AddChild(boat.Owner, "raft").Add<RaftLook>();
        look.pieces = Array.ConvertAll(pieces, piece => new RaftLook.Piece
        {
            model = PropTemplate.AddModel(look.Owner, piece.Model, piece.Model).Transform, from = piece.From, until = piece.Until, isSail = piece.Model == "raftsail",
        });
        foreach (var piece in look.pieces) piece.model.Owner.ActiveSelf = piece.from == 0;
        boat.deckPlaces = Array.ConvertAll(deckPlaces, place =>
        {
            var spot = PropTemplate.AddChild(boat.Owner, "place").Transform;
            spot.LocalPosition = place;
            return spot;
        });
        var smoke = WeatherParticles.Smoke();
        smoke.Transform.SetParent(Array.Find(look.pieces, static piece => piece.model.Name == "raftwreck").model, keepWorld: false);
        smoke.Transform.LocalPosition = new Vector3(0.2f, 0.7f, -1.1f);

        var timber = PropTemplate.AddChild(boat.Owner, "timber");
        boat.effectRoot = timber.Transform;
        foreach (var (place, turn) in new[] { (new Vector3(2.6f, -0.42f, -2.6f), 35f), (new Vector3(-2.9f, -0.45f, -2.2f), 100f), (new Vector3(0.6f, -0.44f, -3.6f), 78f) })
        {
            var log = PropTemplate.AddModel(timber, "log", "log");
            log.Transform.LocalPosition = place;
            log.Transform.LocalEuler = new Vector3(0, turn, 0);
            log.Transform.LocalScale = new Vector3(0.6f);
        }
        return boat.Owner;
    }
}
