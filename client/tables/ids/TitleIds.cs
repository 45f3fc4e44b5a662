namespace Game;

/// <summary>Keys of the table of titles.</summary>
public static class TitleIds
{
    public const int Newcomer = 1, StormRunner = 2, RaftBuilder = 3, FieldMedic = 4, FoxOnTheRun = 5, NightMare = 6, Landlord = 7;
    public const int LegendOfTheTide = 101, WeeksBest = 102;
}
