/*
 * Builds one template object per facility and adds each to the pack under a key that ends in its
 * facilityID. The shared Make sets up the body, the ID and three child objects, one for each
 * state. Most facilities go through the private overload, which takes the size from a model and
 * hangs a model under each state, while RaftTemplate calls the shared Make and AddChild itself and
 * adds its own parts.
 */
using Shape = Game.Content.PropTemplate.Shape;

namespace Game.Content;

/// <summary>Templates of the facilities, such as the raft, each with its three states.</summary>
public sealed class FacilityTemplates : ContentPart
{
    public override void Build(Pack pack)
    {
        foreach (var facility in All()) pack.Add("xor/one/facility/fac_" + facility.facilityID, facility.Owner);
    }

    internal static FacilityObject[] All() =>
    [
        Make(FacilityIds.Bonfire, Shape.Round, "fire0", "fire1", "fire2"),
        Make(FacilityIds.Distiller, Shape.Round, "still0", "still1", "still2"),
        RaftTemplate.Make(),
        Make(FacilityIds.Stores, Shape.Box, "inventory", "inventory", "inventory"),
        Make(FacilityIds.Camp, Shape.Box, "camp", "camp", "camp"),
        Make(FacilityIds.Landing, Shape.None, "start", "start", "start"),
    ];

    /// <param name="states">The places of the objects for its states, and the places that bots attack it from.</param>
    internal static FacilityObject Make(int key, Shape shape, in Bounds body, Vector3 states = default)
    {
        var facility = PropTemplate.Make("", shape, body).Add<FacilityObject>();
        facility.facilityID = key;
        facility.accessIconEventNames = ["", "", ""];
        // The order is the state's number: RaftTemplate reads this array with
        // (int)FacilityState.Complete. Only the first child stays active below.
        facility.activateObjectsOfState = Array.ConvertAll((string[])["unfinished", "broken", "complete"], name => AddChild(facility, name, states));
        for (int i = 1; i < 3; i++) facility.activateObjectsOfState[i].ActiveSelf = false;
        return facility;
    }

    internal static SceneObject AddChild(FacilityObject facility, string name, Vector3 place)
    {
        var child = PropTemplate.AddChild(facility.Owner, name);
        child.Transform.LocalPosition = place;
        return child;
    }

    /// <summary>
    /// Needs exactly three models, in state order. The last one gives the body and the shade for
    /// all states.
    /// </summary>
    private static FacilityObject Make(int key, Shape shape, params string[] models)
    {
        var facility = Make(key, shape, ModelBuilder.Get(models[2]).Bounds);
        for (int i = 0; i < models.Length; i++) PropTemplate.SeeThrough(PropTemplate.AddModel(facility.activateObjectsOfState[i], "model", models[i]));
        if (key != FacilityIds.Landing) PropTemplate.AddShade(facility.Owner, PropTemplate.ShadeOf(models[2])); // the landing is flat
        return facility;
    }
}
