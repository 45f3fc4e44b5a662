using Shape = Game.Content.PropTemplate.Shape;

namespace Game.Content;

/// <summary>Templates of all gimmicks: everything on the island that can be broken, opened, used or stepped into.</summary>
public sealed class GimmickTemplates : ContentPart
{
    public override void Build(Pack pack)
    {
        foreach (var gimmick in All()) pack.Add("xor/one/gimmick_object/" + gimmick.Name, gimmick.Owner);
    }

    internal static GimmickObject[] All() =>
    [
        Make("palm", "palm", Shape.Trunk), Make("tree", "tree", Shape.Trunk), Make("driftwood", "driftlogs", Shape.Box),
        Make("rock", "rock", Shape.Round), Make("machine", "machine", Shape.Round), Make("crate", "crate", Shape.Box), Barricade(),
        Mine(), Ignored(Make("trap", "trap", Shape.Trap)), Make("false_treasure", "i.parcel", Shape.Trap),
        Keg(), Smoke(), SeaChest(), Shelter(), Campfire(), Lasting(Make("distiller", "still2", Shape.Round)), Raft(),
    ];

    private static GimmickObject Make(string name, string model, Shape shape)
    {
        var thing = PropTemplate.Make(name, shape, ModelBuilder.Get(model).Bounds);
        var models = PropTemplate.AddChild(thing, Rocking.Part);
        var shown = PropTemplate.AddModel(models, "model", model).Get<MeshRenderer>();
        PropTemplate.SeeThrough(shown.Owner);
        PropTemplate.AddShade(thing, PropTemplate.ShadeOf(model));
        var gimmick = thing.Add<GimmickObject>();
        gimmick._colliderField = thing.Get<Collider>();
        gimmick.highLightTargets = [shown];
        return gimmick;
    }

    /// <summary>Bots on their way home walk through this gimmick rather than around it.</summary>
    private static GimmickObject Ignored(GimmickObject gimmick)
    {
        gimmick.Add<NavigationModifier>();
        return gimmick;
    }

    /// <summary>Blows are never meant for this gimmick, so it isn't highlighted and doesn't rock.</summary>
    private static GimmickObject Lasting(GimmickObject gimmick)
    {
        gimmick.Transform.FindChild(Rocking.Part).Name = "model";
        gimmick.highLightTargets = [];
        return gimmick;
    }

    private static GimmickObject Barricade()
    {
        var barricade = Ignored(Make("barricade", "fence", Shape.Box));
        barricade.Owner.Tag = PlayerTaskBase.fenceTag;
        return barricade;
    }

    /// <summary>A thing that hurts players who strike it. It has no highlight, and a warning for those who come near.</summary>
    /// <param name="height">Of the sign above it.</param>
    private static GimmickObject Explosive(string name, string model, float height)
    {
        var explosive = Lasting(Make(name, model, Shape.Trap));
        explosive.accessIcon = Put(WorldSigns.Warning(), explosive, new Vector3(0, height, 0)).Get<AccessIcon>();
        return explosive;
    }

    /// <summary>A mine. Players who haven't buried it see only loose sand.</summary>
    private static GimmickObject Mine()
    {
        var mine = Explosive("mine", "mine", 0.85f);
        mine.trace = PropTemplate.AddModel(mine.Owner, "trace", "loosesand");
        mine.trace.ActiveSelf = false;
        return mine;
    }

    /// <summary>A powder keg. Its fuse burns as long as it stands there.</summary>
    private static GimmickObject Keg()
    {
        var keg = Explosive("powder_keg", "keg", 1.4f); // inside the ring of its remaining time
        Put(WeatherParticles.Fuse(), keg, new Vector3(0.15f, 0.77f, 0.03f));
        return keg;
    }

    /// <summary>A cloud of smoke. Nobody can hit it, so it has no collider. It hides players from bots.</summary>
    private static GimmickObject Smoke()
    {
        var smoke = new SceneObject("smoke").Add<GimmickObject>();
        smoke.isSmoke = true;
        smoke.waitDestroyParticle = Put(WeatherParticles.Cloud(), smoke, default).Get<ParticleSystem>();
        return smoke;
    }

    /// <summary>A chest that opens when somebody stands on each of the two plates beside it.</summary>
    private static GimmickObject SeaChest()
    {
        var chest = Make("crate_for_two", "chest", Shape.Box);
        var compass = chest.highLightTargets[0].Add<CompassChecker>();
        (compass.compassType, compass.isHideOnDisable) = (CompassChecker.CompassType.Treasure, true);
        compass._hideProgressMore = QuestProgress.StandbyEscape; // then the way to the raft must stand out
        chest.accessPoints = new GimmickObject.AccessPoint[2];
        (chest.notAccessedMaterial, chest.accessedMaterial) = (WorldMaterials.Thing, WorldMaterials.Lit);
        for (int i = 0; i < chest.accessPoints.Length; i++)
        {
            var plate = PropTemplate.AddModel(chest.Owner, "plate" + i, "plate");
            plate.Transform.LocalPosition = new Vector3(i == 0 ? -1.3f : 1.3f, 0, 0);
            var area = PropTemplate.AddChild(plate, "area");
            area.Layer = MatchLayers.Notify; // blows and arrows pass through it
            var sphere = area.Add<SphereCollider>();
            sphere.Radius = 0.8f; // the plate, and a small step around it
            sphere.Center = new Vector3(0, 0.3f, 0);
            sphere.IsTrigger = true;
            var trigger = area.Add<GimmickAccessTrigger>();
            (trigger.gimmickObject, trigger.accessIdx) = (chest, i);
            chest.accessPoints[i] = new GimmickObject.AccessPoint { transform = plate.Transform, accessMesh = plate.Get<MeshRenderer>() };
        }
        return Lasting(chest);
    }

    private static GimmickObject Shelter()
    {
        var shelter = Lasting(Make("rest", "rest", Shape.Trap));
        shelter.Owner.Layer = MatchLayers.Notify; // blows and arrows reach players who lie there
        shelter.accessIcon = Put(WorldSigns.AccessIcon("bed"), shelter, new Vector3(0, 1.2f, 0)).Get<AccessIcon>();
        WorldSigns.AddShelterRing(shelter.Owner, Limits.ShelterReach);
        shelter.accessIcon.btn.Get<ActionKey>().holdTime = ActionKey.shortHold; // the same key picks up items beside the bed: one press too many would send the player to sleep
        return shelter;
    }

    private static GimmickObject Campfire()
    {
        var fire = Lasting(Make("fire", "fire2", Shape.Round));
        Put(WorldParticles.Sparks(), fire, new Vector3(0, 0.5f, 0));
        PropTemplate.AddGlow(fire.Owner, 2.2f);
        return fire;
    }

    /// <summary>The game hides the object named "ShipRoot" while the raft of the closing scene sails.</summary>
    private static GimmickObject Raft()
    {
        var raft = Make("raft", "raft2", Shape.Box);
        raft.highLightTargets[0].Name = "ShipRoot";
        return raft;
    }

    private static SceneObject Put(SceneObject part, GimmickObject on, Vector3 place)
    {
        part.Transform.SetParent(on.Transform, keepWorld: false);
        part.Transform.LocalPosition += place;
        return part;
    }
}
