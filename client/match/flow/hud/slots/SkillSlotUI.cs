/*
 * Binds the player's skill list to a fixed row of slots by position, so a skill's index in the
 * list is also its slot's index. Initialize or UpdateSkillNum comes first; UpdateSkill then
 * refreshes the active slots.
 */
namespace Game;

/// <summary>The player's skills.</summary>
public partial class SkillSlotUI : Component
{
    [Saved] public SkillSlotItem[] skillSlots = [];
    [Saved] public AssetLoader loader;

    public void Initialize(List<PlayerObject.SkillInfo> skills) => UpdateSkillNum(skills);

    /// <summary>Shows a slot for each of these skills.</summary>
    public void UpdateSkillNum(List<PlayerObject.SkillInfo> skills)
    {
        for (int i = 0; i < skillSlots.Length; i++)
        {
            skillSlots[i].Owner.ActiveSelf = i < skills.count;
            if (i < skills.count) skillSlots[i].Initialize(loader, i, skills.datas[i].id);
        }
    }

    public void UpdateSkill()
    {
        foreach (var slot in skillSlots)
            if (slot.ActiveAndEnabled) slot.UpdateSlot();
    }

    /// <summary>
    /// The slot indexes skillSlots directly, so it must be in range.
    /// </summary>
    public void UpdateGauge(int slot, float rate, int remainSeconds) => skillSlots[slot].UpdateGauge(rate, remainSeconds);
}
