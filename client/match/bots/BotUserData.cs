namespace Game;

/// <summary>What a bot carries. Its character decides how much.</summary>
public class BotUserData : Inventory
{
    public BotUserData(int modelId)
    {
        modelID = modelId;
        var model = modelId > 0 ? CharModelContainer.instance.Get(modelId) : default;
        if (model.isValid) UpdateInventoryLimit(model.inventory_slot + Limits.ExtraPockets);
    }
}
