namespace Game;

/// <summary>What food does to a player, and whether he eats it.</summary>
public static class Food
{
    private const int mostOfSnack = 30; // health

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
    /// Food as it lies about, but no salve. A drifter whose pockets are full puts it down for a piece, until the raft is
    /// finished; the psychopath needs all of it for his recipes.
    /// </summary>
    public static bool MakesRoomForRaft(this ItemContainer.Access item, PlayerType role, QuestProgress progress) =>
        progress == QuestProgress.Raft && role == PlayerType.Drifters && item.IsFood() && item.GetHealing() <= mostOfSnack;

    /// <summary>How much health eating it brings. A tainted coconut looks as if it brought as much as the good one with its icon.</summary>
    public static int GetHealing(this ItemContainer.Access food)
    {
        var step = EfficacyContainer.instance.Get(ItemContainer.instance.Get(food.iconID).effectParameter1).GetTop();
        return step is { isValid: true, type: EfficacyFuncType.HealHp } ? step.value1 : 0;
    }
}
