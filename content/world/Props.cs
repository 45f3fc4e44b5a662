namespace Game.Content;

/// <summary>Templates of the things on the islands and of the players' buildings, by the addresses that the tables name.</summary>
public sealed class Props : ContentPart
{
    private static readonly (int Item, string Model)[] items =
    [
        (ItemIds.Stone, "i.stone"), (ItemIds.Log, "i.wood"), (ItemIds.Rope, "i.rope"), (ItemIds.Cloth, "i.cloth"), (ItemIds.Gear, "i.machine"),
        (ItemIds.Coconut, "i.food"), (ItemIds.Water, "i.water"), (ItemIds.Herb, "i.herb"), (ItemIds.Fungus, "i.poison"), (ItemIds.Parcel, "i.parcel"),
        (ItemIds.Salve, "i.salve"), (ItemIds.TaintedCoconut, "i.food"),
        (ItemIds.Knife, "knife"), (ItemIds.Hammer, "hammer"), (ItemIds.Axe, "axe"), (ItemIds.Bow, "bow"), (ItemIds.Machete, "machete"),
        (ItemIds.Longbow, "longbow"), (ItemIds.Sickle, "sickle"),
    ];

    private static readonly (string Name, string Model)[] islandModels =
    [
        ("trees_1", "thicket"), ("trees_2", "thicket"), ("trees_3", "thicket"), ("campfire_1", "fire2"), ("well_1", "well"),
        ("tent_1", "tent"), ("treasure_1", "chest"), ("grave_1", "grave"), ("ship_1", "raft2"), ("site", "site"),
    ];

    public override void Build(Pack pack)
    {
        foreach (var (item, model) in items) pack.Add($"xor/one/item_model/item_{item:D8}", PropTemplate.MakeItem(model));
        foreach (var (name, model) in islandModels)
        {
            var thing = new SceneObject(name);
            PropTemplate.AddModel(thing, "model", model).Transform.LocalEuler = new Vector3(0, name is "trees_2" ? 100 : name is "trees_3" ? 220 : 0, 0);
            pack.Add("xor/one/island_model/" + name, thing);
        }
    }

    /// <summary>Fails if an item has no model here. In a match it would be there, and nobody would see it.</summary>
    public override void Finish(Pack pack)
    {
        foreach (var row in Items.Rows)
            if (row.is_model && !Array.Exists(items, item => item.Item == row.container_key)) throw Pack.Error("Props.items", $"\"{row.name}\" has no model");
    }
}
