using static Game.PlayerType;
using static Game.ScoreAddPattern;

namespace Game.Content;

/// <summary>What earns points in a match, for drifters from 1 and for the psychopath from 101 on.</summary>
internal static class Scores
{
    public static readonly ScoreContainer.Row[] Rows =
    [
        // The last numbers: points, stars, and the place in the list, where greater numbers come first.
        // What a piece adds to the raft, its bringer gets, too.
        new(1, "Material brought to the raft", FacilitySetMaterial, Drifters, 0, 1, 0, 90),
        new(2, "Crew member rescued", PlayerResurrect, Drifters, 0, 100, 1, 80),
        new(3, "Psychopath hit", PsychopathDamage, Drifters, 0, 10, 0, 70),
        new(4, "Psychopath brought down", PsychopathWeakness, Drifters, 0, 200, 2, 60),
        new(5, "Psychopath defeated", PsychopathDeath, Drifters, 0, 200, 3, 50),
        new(6, "Escaped", ResultEscapeSuccess, Drifters, 0, 500, 2, 110),
        new(7, "Crew member escaped", ResultEscapeSuccessOther, Drifters, 0, 100, 1, 100),
        new(8, "Most stone", MaterialStoneMvp, Drifters, 0, 50, 1, 43),
        new(9, "Most wood", MaterialWoodMvp, Drifters, 0, 50, 1, 42),
        new(10, "Most machine parts", MaterialMachineMvp, Drifters, 0, 50, 1, 41),
        new(11, "Most things broken", ObjectBreakMvp, Drifters, 0, 50, 1, 40),

        new(101, "Drifter hit", DriftersDamage, Psychopath, 0, 15, 0, 40),
        new(102, "Drifter brought down", DriftersWeakness, Psychopath, 0, 100, 1, 30),
        new(103, "Drifter defeated", DriftersDeath, Psychopath, 0, 150, 2, 20),
        new(104, "Damage to the raft", FacilityDamage, Psychopath, 0, 10, 0, 10),
        new(105, "Nobody escaped", ResultEscapeFail, Psychopath, 0, 700, 3, 60),
        new(106, "Drifter left behind", ResultEscapeFailOther, Psychopath, 0, 50, 1, 50),
        new(107, "Won as a ghost", ResultEscapeSuccess, Psychopath, 0, 100, 1, 5),
    ];
}
