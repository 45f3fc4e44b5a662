/*
 * Skill rows, which MasterData stores as the table "skill". What a skill does comes from the
 * efficacy it names. Stamps has a call for each of these six, under StampIds.OfSkill plus the
 * skill's id.
 */
using static Game.SkillType;
using static Game.SkillUseCondition;

namespace Game.Content;

internal static class Skills
{
    /// <summary>
    /// Durations in the texts are read from Efficacies when this array is built, so they follow
    /// that table and need no change here. LastBreath alone has the condition Weakness, because it
    /// is meant for a player who is already down.
    /// </summary>
    public static readonly SkillContainer.Row[] Rows =
    [
        new(SkillIds.SecondSight, "Second sight", $"See the island from above for {Efficacies.Seconds(EfficacyIds.SecondSight)} seconds.",
            Active, SkillIds.SecondSight, Normal, false, "", 30, EfficacyIds.SecondSight, "skill_sight"),
        new(SkillIds.Mine, "Buried mine", "Others see only loose sand. It hurts whoever steps on it.",
            Active, SkillIds.Mine, Normal, true, "put", 20, EfficacyIds.Mine, "skill_mine"),
        new(SkillIds.Smoke, "Smoke", "Make a cloud in which nobody sees you.", Active, SkillIds.Smoke, Normal, true, "throw", 25, EfficacyIds.Smoke, "skill_smoke"),
        new(SkillIds.LastBreath, "Last breath", "Get up again with half of your health.",
            Active, SkillIds.LastBreath, Weakness, false, "", 120, EfficacyIds.LastBreath, "skill_breath"),
        new(SkillIds.Reaper, "Reaper", "Kills whoever stands next to you. Once, in the last two minutes.",
            Active, SkillIds.Reaper, Normal, false, "reap", 220, EfficacyIds.Reaper, "skill_reaper"),
        new(SkillIds.Disguise, "Disguise",
            $"Look like the nearest drifter for {Efficacies.Seconds(EfficacyIds.Disguise)} seconds, or until you hit somebody or the raft.",
            Active, SkillIds.Disguise, Normal, false, "", 45, EfficacyIds.Disguise, "skill_disguise"),
    ];
}
