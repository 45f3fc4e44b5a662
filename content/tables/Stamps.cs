using static Game.StampType;

namespace Game.Content;

/// <summary>The calls of players.</summary>
internal static class Stamps
{
    // Key, type, the stamp whose picture it shows, seconds, text
    public static readonly StampContainer.Row[] Rows =
    [
        new(StampIds.Ahoy, Greeting, StampIds.Ahoy, 3, "Ahoy!"),
        new(StampIds.HeyYou, Name, StampIds.HeyYou, 3, "Hey, you!"),
        new(StampIds.Help, Relief, StampIds.Help, 4, "Help!"),
        new(StampIds.Ouch, Relief, StampIds.Ouch, 2, "Ouch!"),
        new(StampIds.HelpAtChest, Relief, StampIds.Help, 12, "Help me with the chest!"), // what the server makes of "Help!" there. Bots come while it shows.
        new(StampIds.ToTheRaft, Relief, StampIds.ToTheRaft, 3, "To the raft!"),
        new(StampIds.OfSkill + SkillIds.SecondSight, Relief, StampIds.Ouch, 3, "{0}: there you all are.", PlayerState.SecondSight),
        new(StampIds.OfSkill + SkillIds.Mine, Relief, StampIds.Ouch, 3, "{0}: watch your step!"),
        new(StampIds.OfSkill + SkillIds.Smoke, Relief, StampIds.Ouch, 3, "{0}: catch me now!"),
        new(StampIds.OfSkill + SkillIds.LastBreath, Relief, StampIds.Ouch, 3, "{0}: up again!"),
        new(StampIds.OfSkill + SkillIds.Reaper, Relief, StampIds.Ouch, 3, "{0}: your turn!"),
        new(StampIds.OfSkill + SkillIds.Disguise, Relief, StampIds.Ouch, 3, "I'm just one of you."),
        new(StampIds.Suspicion, Doubt, StampIds.Suspicion, 3, "It's you, isn't it?"),
        new(StampIds.OverHere, Search, StampIds.OverHere, 3, "Over here!"),
    ];
}
