namespace Game;

/// <summary>
/// Keys of the texts in the group "ExceptionDisplayComment": short messages in a match. The referee can show any of them to one player, to
/// the crew or to all. A result code of the server and the key of a food are keys there, too.
/// </summary>
public static class MessageIds
{
    // Skills and capsules
    public const int DeathSkill = 2, Disguise = 4, SkillCoolsDown = 10, SkillUsedUp = 11, SkillOnlyLying = 16, SkillOnlyStanding = 17, CapsuleOnlyStanding = 18;

    // What has become of somebody
    public const int Trap = 3, GetsUpAlone = 6, NeedsHelp = 7, ArrowHit = 14, BlowHit = 25;
    public const int PsychopathHasLeft = 23, PsychopathIsDown = 37, PsychopathIsDownAgain = 38, PsychopathIsDead = 39, PsychopathIsDeadInTime = 42;

    // The end of the match
    public const int LastCall = 28, RaftWaitsAgain = 29, CrewIsDown = 30, RaftIsLost = 41;

    // What things are for
    public const int Bow = 12, Parcel = 13, Food = 15, NotHurt = 19, HoldsOneAlready = 20, PlaceIsTaken = 24, Fungus = 26, FungusOfPsychopath = 27;
    public const int FoodPutDown = 32, ParcelPutDown = 36, Glitter = 33, GoldenGlitter = 34;
    public const int Bees = 21, Snakes = 22, FoughtBack = 31, Burrow = 35;

    public const int TooAngryToTalk = 1 << (int)PlayerState.Anger;
}
