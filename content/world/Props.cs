using Shape = Game.Content.PropTemplate.Shape;

namespace Game.Content;

/// <summary>Templates of what stands and lies about on the islands, by the addresses that the tables name.</summary>
public sealed class Props : ContentPart
{
    private static readonly (string Name, string Model, Shape Shape)[] gimmicks =
    [
        ("palm", "palm", Shape.Trunk), ("tree", "tree", Shape.Trunk), ("rock", "rock", Shape.Round), ("machine", "machine", Shape.Round),
        ("crate", "crate", Shape.Box), ("crate_for_two", "chest", Shape.Box), ("idol", "idol", Shape.Box), ("barricade", "fence", Shape.Box),
        ("mine", "mine", Shape.Trap), ("trap", "trap", Shape.Trap), ("false_treasure", "i.parcel", Shape.Trap), ("powder_keg", "keg", Shape.Trap),
        ("smoke", "smoke", Shape.Trap), ("rest", "rest", Shape.Trap), ("fire", "fire2", Shape.Round), ("distiller", "still2", Shape.Round),
        ("raft", "raft2", Shape.Box),
    ];

    /// <summary>By model number: how each facility looks unfinished, broken and complete.</summary>
    private static readonly string[][] facilities =
    [
        ["fire0", "fire1", "fire2"], ["still0", "still1", "still2"], ["raft0", "raft1", "raft2"],
        ["inventory", "inventory", "inventory"], ["camp", "camp", "camp"], ["start", "start", "start"],
    ];

    private static readonly (int Item, string Model)[] items =
    [
        (Items.Stone, "i.stone"), (Items.Log, "i.wood"), (Items.Rope, "i.rope"), (Items.Cloth, "i.cloth"), (Items.Gear, "i.machine"),
        (Items.Coconut, "i.food"), (Items.Water, "i.water"), (Items.Herb, "i.herb"), (Items.Toadstool, "i.poison"), (Items.Parcel, "i.parcel"),
        (Items.Salve, "i.salve"), (Items.TaintedCoconut, "i.food"),
        (Items.Knife, "knife"), (Items.Hammer, "hammer"), (Items.Axe, "axe"), (Items.Bow, "bow"), (Items.Machete, "machete"),
        (Items.Longbow, "longbow"), (Items.Sickle, "sickle"),
    ];

    private static readonly (string Name, string Model)[] islandModels =
    [
        ("trees_1", "thicket"), ("trees_2", "thicket"), ("trees_3", "thicket"), ("campfire_1", "fire2"), ("well_1", "well"),
        ("tent_1", "camp"), ("treasure_1", "chest"), ("grave_1", "grave"), ("ship_1", "raft2"),
    ];

    public override void Build(Pack pack)
    {
        foreach (var (name, model, shape) in gimmicks)
        {
            var gimmick = PropTemplate.Make(name, shape, ModelBuilder.Get(model).Bounds);
            // The raft at sea is taken away by this name while another one sails.
            var shown = PropTemplate.AddModel(PropTemplate.AddChild(gimmick, "models"), name == "raft" ? "ShipRoot" : "model", model);
            if (name == "smoke") PropTemplate.Fade(shown, 0.7f);
            else if (name != "raft") PropTemplate.AddShade(gimmick, PropTemplate.ShadeOf(model));
            pack.Add("xor/one/gimmick_object/" + name, gimmick);
        }
        for (int i = 0; i < facilities.Length; i++)
        {
            var facility = PropTemplate.Make("", i == 5 ? Shape.None : Shape.Box, ModelBuilder.Get(facilities[i][2]).Bounds);
            string[] states = ["unfinished", "broken", "complete"];
            for (int state = 0; state < states.Length; state++)
                PropTemplate.AddModel(facility, states[state], facilities[i][state]).ActiveSelf = state == 0;
            if (i is not (2 or 5)) PropTemplate.AddShade(facility, PropTemplate.ShadeOf(facilities[i][2])); // rafts and the landing place are flat
            pack.Add($"xor/one/facility/fac_{i + 1}", facility);
        }
        foreach (var (item, model) in items) pack.Add($"xor/one/item_model/item_{item:D8}", PropTemplate.MakeItem(model));
        foreach (var (name, model) in islandModels)
        {
            var thing = new SceneObject(name);
            PropTemplate.AddModel(thing, "model", model).Transform.LocalEuler = new Vector3(0, name is "trees_2" ? 100 : name is "trees_3" ? 220 : 0, 0);
            pack.Add("xor/one/island_model/" + name, thing);
        }
    }
}
