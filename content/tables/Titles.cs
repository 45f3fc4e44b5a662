namespace Game.Content;

/// <summary>Titles and their plates: a ribbon, or a shield for the rarest, in a tint.</summary>
internal static class Titles
{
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

    /// <summary>Tells players of each title how it is won.</summary>
    public static readonly StringContainer.Row[] Sources = Array.ConvertAll(Rows, static title => new StringContainer.Row("TitleSource", title.container_key, Source(title.container_key)));

    private static string Source(int title)
    {
        int set = Array.Find(RewardFixes.Rows, reward => reward.type == RewardType.Title && reward.id == title).container_key;
        return set switch
        {
            RewardFixIds.WeekClassA => "Prize A in the ranking",
            RewardFixIds.WeekClassB => "Prize B in the ranking",
            _ when Array.Find(Missions.Rows, mission => mission.reward_id == set) is { } mission => mission.name,
            _ => "My island: " + Array.Find(RenovationMissions.Rows, mission => mission.reward_id == set).name,
        };
    }
}
