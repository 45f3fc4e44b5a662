namespace Servers.Social;

/// <summary>
/// People who live in the world of the stand-in servers, so that it is not empty: they befriend players, open rooms and
/// stand in the ranking.
/// </summary>
public sealed record Resident(int Id, string Name, string Comment, int PointsPerHour)
{
    public static readonly Resident[] All =
    [
        new(1, "Marlow", "Twelve rafts built, eleven sunk.", 41),
        new(2, "Inés", "I bring the rope.", 37),
        new(3, "Tobias", "Looking for a calm crew.", 32),
        new(4, "Wren", "Stone first, questions later.", 28),
        new(5, "Okoro", "Never leave anyone on the beach.", 25),
        new(6, "Saskia", "", 21),
        new(7, "Finn", "Rank match every evening.", 17),
        new(8, "Beatrix", "I know a shortcut.", 13),
        new(9, "Juno", "New here!", 9),
        new(10, "Halvard", "The sea owes me a boat.", 6),
        new(11, "Pia", "", 3),
        new(12, "Cormac", "Gone fishing.", 1),
    ];

    /// <summary>Those who get to know every new player by themselves.</summary>
    public static readonly int[] Outgoing = [3, 9];

    public static Resident? Find(int id) => Array.Find(All, resident => resident.Id == id);
}
