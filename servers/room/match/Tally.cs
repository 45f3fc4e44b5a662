namespace Servers.Matches;

/// <summary>What a player has done, beside what the score table counts.</summary>
internal sealed class Tally
{
    // Pieces brought to the raft, and the points that came of them
    public int Pieces, Stone, Wood, Machine, Repaired;
    public int Broken, ChestsOpened, FacilityDamage, SkillUses;

    public void Bring(ItemMaterialType material, int points)
    {
        Pieces++;
        Repaired += points;
        if (material == ItemMaterialType.Stone) Stone++;
        if (material == ItemMaterialType.Wood) Wood++;
        if (material == ItemMaterialType.Machine) Machine++;
    }
}
