namespace Game;

/// <summary>What an item is to a player depends on the role and, for repairs, on the character.</summary>
public static class ItemContainerExtension
{
    // Specialty rates and repair bonuses are counted in ten-thousandths, 10000 being the plain value.
    private const int One = 10000;

    public static string GetItemNameBySpecificRole(this ItemContainer.Access item, PlayerType role)
    {
        if (!item.isValid) return "";
        string other = role == PlayerType.Psychopath ? item.nameForPsychopass : "";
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
}
