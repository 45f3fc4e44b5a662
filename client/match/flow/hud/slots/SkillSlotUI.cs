namespace Game;

/// <summary>The player's skills.</summary>
public partial class SkillSlotUI : Component
{
    [Saved] public SkillSlotItem[] skillSlots = [];
    [Saved] public AssetLoader loader;

    public void Initialize(List<PlayerObject.SkillInfo> skills) { }
    public void UpdateSkillNum(List<PlayerObject.SkillInfo> skills) { }
    public void UpdateSkill() { }
    public void UpdateGauge(int slot, float rate, int remainSeconds) { }
}
