using static Game.StampType;

namespace Game.Content;

/// <summary>The calls of players. 310 + skill: what only the one who uses that skill sees over himself.</summary>
internal static class Stamps
{
    public static readonly StampContainer.Row[] rows =
    [
        new(1, Greeting, 1, 3, "Ahoy!"),
        new(2, Greeting, 2, 3, "Thank you!"),
        new(3, Greeting, 3, 3, "Well done!"),
        new(100, Name, 100, 3, "Hey, you!"),
        new(300, Relief, 300, 4, "Help!"),
        new(301, Relief, 301, 2, "Ouch!"),
        new(302, Relief, 302, 3, "On my way!"),
        new(310 + Skills.SecondSight, Relief, 301, 3, "{0}: there you all are.", PlayerState.SecondSight),
        new(310 + Skills.Mine, Relief, 301, 3, "{0}: watch your step!"),
        new(310 + Skills.Smoke, Relief, 301, 3, "{0}: catch me now!"),
        new(310 + Skills.LastBreath, Relief, 301, 3, "{0}: not yet!"),
        new(310 + Skills.Reaper, Relief, 301, 3, "{0}: your turn!"),
        new(310 + Skills.Disguise, Relief, 301, 3, "{0}: guess who I am."),
        new(400, Doubt, 400, 3, "It's you, isn't it?"),
        new(401, Doubt, 401, 3, "I was with you all the time!"),
        new(1000, Search, 1000, 3, "Over here!"),
        new(1001, Search, 1001, 3, "Treasure!"),
        new(1002, Search, 1002, 3, "Let's go home."),
    ];
}
