namespace Game;

public static class RepairPoints
{
    // Specialty rates and repair bonuses are counted in ten-thousandths, 10000 being the plain value.
    private const int One = 10000;

    /// <summary>What an item is worth for the raft. That depends on the player's role and character.</summary>
    public static int GetItemPoint(this ItemContainer.Access item, PlayerType role, int modelId, int repair)
    {
        if (!item.isValid) return 0;
        int points = role == PlayerType.Psychopath ? item.facility_point_2 : item.facility_point_1;
        int specialty = CharModelContainer.instance.Get(modelId).GetSpecialtyValue(item.materialType);
        int rate = CharModelStatusContainer.instance.Get(specialty).GetSpecialtyRate(item.materialType);
        return (int)MathF.Ceiling((float)(rate + repair - One) / One * points);
    }
}
