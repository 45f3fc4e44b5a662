using Shape = Game.Content.PropTemplate.Shape;

namespace Game.Content;

/// <summary>Templates of the fixed installations, each in its three states.</summary>
public sealed class FacilityTemplates : ContentPart
{
    // Where players work on the raft and board it, seen from its middle.
    private static readonly Vector3 beach = new(0, 0, 2.1f);

    public override void Build(Pack pack)
    {
        foreach (var facility in All()) pack.Add("xor/one/facility/fac_" + facility.facilityID, facility.Owner);
    }

    internal static FacilityObject[] All() =>
    [
        Make(FacilityIds.Bonfire, Shape.Round, ["fire0", "fire1", "fire2"]),
        Make(FacilityIds.Distiller, Shape.Round, ["still0", "still1", "still2"]),
        Raft(),
        Make(FacilityIds.Stores, Shape.Box, ["inventory", "inventory", "inventory"]),
        Make(FacilityIds.Camp, Shape.Box, ["camp", "camp", "camp"]),
        Make(FacilityIds.Landing, Shape.None, ["start", "start", "start"]),
    ];

    /// <param name="front">Where bots go who attack it.</param>
    private static FacilityObject Make(int key, Shape shape, string[] models, Vector3 front = default)
    {
        var facility = PropTemplate.Make("", shape, ModelBuilder.Get(models[2]).Bounds).Add<FacilityObject>();
        facility.facilityID = key;
        facility.accessIconEventNames = ["", "", ""];
        string[] states = ["unfinished", "broken", "complete"];
        for (int i = 0; i < states.Length; i++)
        {
            var state = AddChild(facility, states[i], front);
            PropTemplate.AddModel(state, "model", models[i]).Transform.LocalPosition = -front;
            state.ActiveSelf = i == 0;
            facility.activateObjectsOfState[i] = state;
        }
        if (key is not (FacilityIds.Raft or FacilityIds.Landing)) PropTemplate.AddShade(facility.Owner, PropTemplate.ShadeOf(models[2])); // those are flat
        return facility;
    }

    private static FacilityObject Raft()
    {
        var raft = Make(FacilityIds.Raft, Shape.Box, ["raft0", "raft1", "raft2"], beach);
        // Players who walk up to it repair the raft, or board the finished one.
        raft.accessIconEventNames = [HudEvents.FacilityRaft, HudEvents.FacilityRaft, HudEvents.RaftGimmick];
        raft.botGoal = AddChild(raft, "Beach", beach).Transform;
        raft.accessIconOverridePosition = AddChild(raft, "Icon", beach with { Y = 1.2f }).Transform;
        // An area for each state: a player who already stands there when the raft is finished enters the new area.
        foreach (var state in raft.activateObjectsOfState)
        {
            var area = PropTemplate.AddChild(state, "Area").Add<BoxCollider>();
            (area.Size, area.Center, area.IsTrigger) = (new Vector3(4, 1, 1.4f), new Vector3(0, 0.5f, 0), true);
            area.Add<FacilityAccessTrigger>().facilityObject = raft;
        }
        // A player who has got off boards again by this sign, or by walking up.
        var sign = WorldSigns.AccessIcon("raft");
        sign.Transform.SetParent(raft.activateObjectsOfState[(int)FacilityState.Complete].Transform, keepWorld: false);
        raft.icon_AccessIcon = sign.Get<AccessIcon>();

        // Trodden sand, which is seen whatever the raft looks like.
        var trodden = AddChild(raft, "Trodden", beach);
        PropTemplate.AddShade(trodden, 1.2f);
        trodden.Transform.Child(0).Add<CompassChecker>().compassType = CompassChecker.CompassType.BaseCamp;

        var smoke = WeatherParticles.Smoke();
        smoke.Transform.SetParent(raft.Transform, keepWorld: false);
        smoke.Transform.LocalPosition = new Vector3(0.7f, 0.9f, 0.4f);
        raft.breakEff = smoke.Get<ParticleSystem>();

        raft.createPrefab = Boat();
        raft.createObjectPosition = AddChild(raft, "Boat", default).Transform;
        // The game reads only the size of this collider.
        var ship = AddChild(raft, "ShipArea", default).Add<BoxCollider>();
        (ship.Size, ship.Enabled) = (new Vector3(3.4f, 2, 3.4f), false);
        raft.goalDirectionShipArea = ship;
        return raft;
    }

    /// <summary>Timber that drifts beside the raft until it is complete.</summary>
    private static SceneObject Boat()
    {
        var boat = new SceneObject("boat").Add<BoatObject>();
        var timber = PropTemplate.AddChild(boat.Owner, "timber");
        boat.effectRoot = timber.Transform;
        foreach (var (place, turn) in new[] { (new Vector3(2.6f, -0.42f, -2.6f), 35f), (new Vector3(-2.9f, -0.45f, -2.2f), 100f), (new Vector3(0.6f, -0.44f, -3.6f), 78f) })
        {
            var log = PropTemplate.AddModel(timber, "log", "log");
            (log.Transform.LocalPosition, log.Transform.LocalEuler, log.Transform.LocalScale) = (place, new Vector3(0, turn, 0), new Vector3(0.6f));
        }
        return boat.Owner;
    }

    private static SceneObject AddChild(FacilityObject facility, string name, Vector3 place)
    {
        var child = PropTemplate.AddChild(facility.Owner, name);
        child.Transform.LocalPosition = place;
        return child;
    }
}
