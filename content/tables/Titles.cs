namespace Game.Content;

/// <summary>Titles and their plates: a ribbon, or a shield for the rarest, in a tint.</summary>
internal static class Titles
{
    public const int Newcomer = 1, StormRunner = 2, RaftBuilder = 3, FirstAid = 4, FoxOnTheRun = 5, NightMare = 6, Landlord = 7;
    public const int LegendOfTheTide = 101, WeeksBest = 102;

    public static readonly TitleContainer.Row[] rows =
    [
        new(Newcomer, "Fresh off the wreck", "title_ribbon", 60, 140, 149),
        new(StormRunner, "Storm runner", "title_ribbon", 150, 92, 64),
        new(RaftBuilder, "Raft builder", "title_ribbon", 54, 112, 120),
        new(FirstAid, "First aid", "title_ribbon", 88, 120, 46),
        new(FoxOnTheRun, "Fox on the run", "title_ribbon", 168, 92, 40),
        new(NightMare, "Bad company", "title_ribbon", 176, 62, 40),
        new(Landlord, "Lord of the island", "title_ribbon", 140, 110, 50),
        new(LegendOfTheTide, "Legend of the tide", "title_shield", 163, 106, 20),
        new(WeeksBest, "Best of the week", "title_shield", 47, 106, 114),
    ];
}
