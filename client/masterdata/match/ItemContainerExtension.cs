namespace Game;

/// <summary>What an item is to a player depends on the role and, for repairs, on the character.</summary>
public static class ItemContainerExtension
{
    // Specialty rates and repair bonuses are counted in ten-thousandths, 10000 being the plain value.
    private const int One = 10000;

    private const int mostOfSnack = 30; // health

    /// <summary>As the player of this client knows it.</summary>
    public static string GetItemNameBySelfRole(this ItemContainer.Access item) =>
        item.GetItemNameBySpecificRole(self is { } player ? player.data.type : PlayerType.Drifters);

    /// <summary>Repair points that the player of this client gets for it.</summary>
    public static int GetItemPointBySelfRole(this ItemContainer.Access item) =>
        self is { } player ? item.GetItemPoint(player.data.type, player.controller.originalModelId, player.status.repair) : 0;

    /// <summary>Something to eat or drink, wholesome or not. It stays in the inventory when the player is at the raft.</summary>
    public static bool IsFood(this ItemContainer.Access item) => item.isValid
        && item.materialType is ItemMaterialType.Food or ItemMaterialType.Water or ItemMaterialType.Herb or ItemMaterialType.PoisonFood;

    /// <summary>Hurt players eat it by themselves. The psychopath sees which food is tainted.</summary>
    public static bool IsEatenBy(this ItemContainer.Access item, PlayerType role) =>
        item.isValid && item.effectParameter1 != 0 && (role != PlayerType.Psychopath || item.nameForPsychopass == "");

    /// <summary>None of it would be wasted.</summary>
    public static bool IsNeededBy(this ItemContainer.Access item, PlayerType role, int lostHealth) =>
        item.IsEatenBy(role) && lostHealth > 0 && lostHealth >= item.GetHealing();

    /// <summary>
    /// Food as it lies about, but no salve. A drifter whose pockets are full puts it down for a piece of the raft; the
    /// psychopath needs all of it for his recipes.
    /// </summary>
    public static bool IsSnack(this ItemContainer.Access item, PlayerType role) => role == PlayerType.Drifters && item.IsFood() && item.GetHealing() <= mostOfSnack;

    /// <summary>How much health eating it brings. A tainted coconut looks as if it brought as much as the good one with its icon.</summary>
    public static int GetHealing(this ItemContainer.Access food)
    {
        var step = EfficacyContainer.instance.Get(ItemContainer.instance.Get(food.iconID).effectParameter1).GetTop();
        return step is { isValid: true, type: EfficacyFuncType.HealHp } ? step.value1 : 0;
    }

    /// <summary>Outside of a match nobody has a role.</summary>
    public static string GetItemNameBySpecificRole(this ItemContainer.Access item, PlayerType role)
    {
        if (!item.isValid) return "";
        string other = role == PlayerType.Psychopath && PlayerManager.isValid ? item.nameForPsychopass : "";
        return string.IsNullOrEmpty(other) ? item.name : other;
    }

    /// <summary>Repair points that a player gets for the item.</summary>
    public static int GetItemPoint(this ItemContainer.Access item, PlayerType role, int modelId, int repair)
    {
        if (!item.isValid) return 0;
        int points = role == PlayerType.Psychopath ? item.facility_point_2 : item.facility_point_1;
        int specialty = CharModelContainer.instance.Get(modelId).GetSpecialtyValue(item.materialType);
        int rate = CharModelStatusContainer.instance.Get(specialty).GetSpecialtyRate(item.materialType);
        return (int)MathF.Ceiling((float)(rate + repair - One) / One * points);
    }

    private static PlayerManager.PlayerInfo self => PlayerManager.instance?.selfPlayer;
}
