namespace Game;

/// <summary>The inventory of a bot. Its character decides how much fits in.</summary>
public class BotUserData : Inventory
{
    public BotUserData(int modelId)
    {
        modelID = modelId;
        var model = modelId > 0 ? CharModelContainer.instance.Get(modelId) : default;
        if (model.isValid) UpdateInventoryLimit(model.inventory_slot + Limits.ExtraPockets);
    }
}
