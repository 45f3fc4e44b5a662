namespace Servers.Matches;

/// <summary>Counts what a player has done and the score table doesn't count.</summary>
internal sealed class Tally
{
    // Pieces brought to the raft, and their points
    public int Stone, Wood, Machine, Repaired;
    public int Broken, ChestsOpened, RaftDamage, SkillUses;

    public void Bring(ItemMaterialType material, int points)
    {
        Repaired += points;
        if (material == ItemMaterialType.Stone) Stone++;
        if (material == ItemMaterialType.Wood) Wood++;
        if (material == ItemMaterialType.Machine) Machine++;
    }
}
