using static Game.SkillType;
using static Game.SkillUseCondition;

namespace Game.Content;

/// <summary>The numbers are known to the bots and to the practice match.</summary>
internal static class Skills
{
    public const int SecondSight = 1, Mine = 2, Smoke = 3, LastBreath = 4, Reaper = 5, Disguise = 6;

    public static readonly SkillContainer.Row[] rows =
    [
        new(SecondSight, "Second sight", "See the island from above, and everyone on it.", Active, 1, Normal, false, "", 30, 2001, "skill_sight"),
        new(Mine, "Buried mine", "Bury a mine where you stand.", Active, 2, Normal, true, "put", 20, 2002, "skill_mine"),
        new(Smoke, "Smoke", "Vanish in a cloud, and leave it behind.", Active, 3, Normal, true, "throw", 25, 2003, "skill_smoke"),
        new(LastBreath, "Last breath", "Get up again with half of your health.", Active, 4, Weakness, false, "", 120, 2004, "skill_breath"),
        new(Reaper, "Reaper", "Whoever stands next to you is gone. Once a match.", Active, 5, Normal, false, "reap", 300, 2005, "skill_reaper"),
        new(Disguise, "Disguise", "Look like the drifter nearest to you until you strike.", Active, 6, Normal, false, "", 45, 2006, "skill_disguise"),
    ];
}
