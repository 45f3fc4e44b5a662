namespace Game;

/// <summary>
/// Keys of the texts in the group "ExceptionDisplayComment": short messages in a match. The referee can show any of them to one player, to
/// the crew or to all. A result code of the server and the key of a food are keys there, too. A message says something, and does nothing else.
/// </summary>
public static class MessageIds
{
    // News about the reader himself, and his skills
    public const int DeathSkill = 2, Trap = 3, Disguise = 4, SkillCoolsDown = 12, SkillUsedUp = 13, HasHitSomebody = 14;

    // What becomes of the reader, who has fallen: from the first of these to the last
    public const int GetsUpSoon = 5, GetsUpAlone = 6, NeedsHelp = 7, TrapGetsUpAlone = 8, TrapNeedsHelp = 9, StaysDown = 10, HasLastBreath = 11;

    // News about other players
    public const int SomebodyHasDied = 20, SomebodyHasLeft = 21, SomebodyIsCutOff = 22, SomebodyIsBack = 23, WaitsForSomebody = 29;
    public const int PsychopathHasLeft = 24, PsychopathIsDown = 25, PsychopathIsDownAgain = 26, PsychopathIsDead = 27, PsychopathIsDeadInTime = 28;

    // The raft, and the end of the match
    public const int RaftIsStruck = 30, RaftSailsIn15 = 31, RaftSailsIn10 = 32, RaftSailsIn5 = 33, LastCall = 34, RaftWaitsAgain = 35;
    public const int CrewIsDown = 39, RaftIsLost = 40, CrewHasLeft = 41;

    // What things are for, and what animals and foes are after
    public const int PutDown = 49, Bow = 50, Glitter = 51, Parcel = 52, Food = 53, Fungus = 54, FungusOfPsychopath = 55, Bees = 56, Snakes = 57;
    public const int FoughtBack = 58, Crate = 59;

    /// <summary>Plus the key of the snack that stays on the ground.</summary>
    public const int LastPocket = 10000;

    // Why something doesn't work now
    public const int NotHurt = 60, HoldsOneAlready = 61, PlaceIsTaken = 62, QuarterHolds = 63, SafeForNow = 64, TooAngryToTalk = 1 << (int)PlayerState.Anger;
}
