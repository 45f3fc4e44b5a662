/*
 * Title rows, which MasterData stores as the table "title". Players come by each of them through a
 * row of type Title in RewardFixes, so a new title needs a row there, too.
 */
namespace Game.Content;

/// <summary>Titles and their plates: a ribbon, or a shield for the rarest, in a tint.</summary>
internal static class Titles
{
    /// <summary>
    /// The three numbers at the end are the tint. Only LegendOfTheTide and WeeksBest have the
    /// shield.
    /// </summary>
    public static readonly TitleContainer.Row[] Rows =
    [
        new(TitleIds.Newcomer, "Fresh off the wreck", "title_ribbon", 60, 140, 149),
        new(TitleIds.StormRunner, "Storm runner", "title_ribbon", 150, 92, 64),
        new(TitleIds.RaftBuilder, "Raft builder", "title_ribbon", 72, 98, 140),
        new(TitleIds.FieldMedic, "Field medic", "title_ribbon", 88, 120, 46),
        new(TitleIds.FoxOnTheRun, "Fox on the run", "title_ribbon", 168, 92, 40),
        new(TitleIds.NightMare, "Bad company", "title_ribbon", 176, 62, 40),
        new(TitleIds.Landlord, "Lord of the island", "title_ribbon", 140, 110, 50),
        new(TitleIds.LegendOfTheTide, "Legend of the tide", "title_shield", 163, 106, 20),
        new(TitleIds.WeeksBest, "Best of the week", "title_shield", 108, 84, 150),
    ];
}
