namespace Servers.Social;

/// <summary>
/// A made-up player, so that a world with few players is not empty. Residents befriend players, open rooms and
/// stand in the ranking.
/// </summary>
/// <param name="Points">An hour, on average.</param>
/// <param name="Title">0 for none.</param>
public sealed record Resident(int Id, string Name, string Comment, int Points, int Title)
{
    // Nobody plays all the time.
    private const int HoursBetweenMatches = 6;

    /// <summary>Nobody should take him for a stranger in his own network.</summary>
    public string Introduction => $"A bot. {Comment}".TrimEnd();

    public static readonly Resident[] All =
    [
        new(1, "Marlow", "Twelve rafts built, eleven sunk.", 41, 101),
        new(2, "Inés", "I bring the rope.", 39, 3),
        new(3, "Tobias", "Looking for a calm crew.", 37, 2),
        new(4, "Wren", "Stone first, questions later.", 36, 2),
        new(5, "Okoro", "Never leave anyone on the beach.", 34, 4),
        new(6, "Saskia", "", 33, 0),
        new(7, "Finn", "A match every evening.", 31, 5),
        new(8, "Beatrix", "I know a shortcut.", 30, 3),
        new(9, "Jorun", "New here!", 9, 1),
        new(10, "Halvard", "The sea owes me a boat.", 28, 2),
        new(11, "Pia", "", 26, 0),
        new(12, "Cormac", "Gone fishing.", 25, 6),
        new(13, "Odette", "Back from the long trip, a little out of practice.", 24, 4),
        new(14, "Lark", "Sings while repairing.", 23, 0),
        new(15, "Teodor", "Ask me about knots.", 22, 3),
        new(16, "Sunniva", "Early bird.", 21, 0),
        new(17, "Pax", "Not the psychopath. Honestly.", 20, 6),
        new(18, "Henrik", "Coconuts are a vegetable.", 19, 0),
        new(19, "Amara", "I patch you up, you patch the raft.", 18, 4),
        new(20, "Jonas", "", 17, 0),
        new(21, "Mireille", "Slow boat, good company.", 16, 1),
        new(22, "Osk", "Will trade stones for stories.", 14, 0),
        new(23, "Linnea", "Playing with my two boys.", 13, 0),
        new(24, "Bao", "One more match, then dinner.", 12, 1),
        new(25, "Roswitha", "Has seen worse islands.", 11, 0),
        new(26, "Ewan", "", 10, 0),
        new(27, "Tilde", "Counts the waves.", 8, 0),
        new(28, "Zoran", "Always on the left side of the beach.", 7, 0),
        new(29, "Nadia", "Lost my map again.", 5, 0),
        new(30, "Quentin", "Here for the sunsets.", 3, 1),
    ];

    public static Resident? Find(int id) => Array.Find(All, resident => resident.Id == id);

    /// <summary>The ranking points that he has after so many hours of a week. They are the same every week.</summary>
    public int PointsIn(int week, int hours)
    {
        var random = new Random(week * 1000 + Id);
        double points = 0;
        for (int hour = 0; hour < hours; hour++)
        {
            double luck = random.NextDouble() * 2;
            if (random.Next(HoursBetweenMatches) == 0) points += luck * Points * HoursBetweenMatches;
        }
        return (int)points;
    }
}
