/*
 * Names fixed texts of the game by group and number, so that callers needn't repeat either. A
 * TextId holds only this address; the words are looked up in StringContainer when its text is
 * read. The static fields can therefore be set before InitialContainerLoader has loaded that
 * table. A row of the table can be built from a TextId as well, which keeps writer and reader on
 * the same key.
 */
namespace Game;

/// <summary>A text of the table: its group, and its number there.</summary>
public readonly record struct TextId(string group, int key)
{
    /// <summary>
    /// Looks the text up anew at each read and keeps nothing, so a read before the table is loaded
    /// gives "" and a later one gives the words. Quit.text, for example, asks for entry 0 of the
    /// group "Quit". An unknown entry gives "" too, so a mistyped number shows as a blank or as
    /// another text.
    /// </summary>
    public string text => StringContainer.GetText(group, key);
}

/// <summary>Texts that code shows one by one. Others are chosen by a number, such as <see cref="MessageIds"/>.</summary>
public static class TextIds
{
    public static readonly TextId PlainQuestion = new("common", 100);

    // Logging in, and a new name
    public static readonly TextId LoginFailed = new("LoginErr", 0), Maintenance = new("LoginErr", 1), AccountClosed = new("LoginErr", 2);
    /// <summary>
    /// Goes on with the numbers of the line above: "LoginErr" runs from 0 to 8 over three lines,
    /// and a new name must not reuse one of them.
    /// </summary>
    public static readonly TextId AccountHasMoved = new("LoginErr", 3), AccountIsPaused = new("LoginErr", 4), ProgramIsOld = new("LoginErr", 5);
    public static readonly TextId PlayerIsMissing = new("LoginErr", 6), HostLacksPlayer = new("LoginErr", 7), HostHasOther = new("LoginErr", 8);
    public static readonly TextId NameNotAllowed = new("UserNameErr", 1);

    // The disk
    public static readonly TextId SettingUp = new("Download", 0), NeedsDiskSpace = new("Download", 1), Loading = new("LoadingScreen", 0);
    public static readonly TextId DamagedSettings = new("Files", 0), NothingIsSaved = new("Files", 1), DiskIsFull = new("Files", 2);
    public static readonly TextId DamagedPreferences = new("Files", 3), NewPlayer = new("Files", 4), HeldFiles = new("Files", 5);

    // Leaving a game or a match
    public static readonly TextId ConnectionLost = new("InGameError", 0);
    public static readonly TextId FriendsArePlaying = new("Host", 0), GameNotChanged = new("Host", 1), LeaveFriends = new("Host", 2);
    public static readonly TextId StopHosting = new("Host", 3), AskStopHosting = new("Host", 4), NoNetwork = new("Host", 5);
    public static readonly TextId Quit = new("Quit", 0), Stay = new("Quit", 1), QuitEndsForFriends = new("Quit", 2);
    public static readonly TextId AskLeaveMatch = new("InGameRetire", 0), LeaveMatch = new("InGameRetire", 1), StayInMatch = new("InGameRetire", 2);

    // Players and characters
    public static readonly TextId Somebody = new("Unknown", 0), EndlessSkill = new("Skill", 0);
    public static readonly TextId NoWeapon = new("Equipment", 0), BetweenWeapons = new("Equipment", 100);
    public static readonly TextId Abilities = new("CharaDetail", 0), FavouriteWeapons = new("CharaDetail", 6);
    public static readonly TextId JoinsYou = new("RewardCharModelText", 0), IsAboard = new("RewardCharModelText", 1), IsAboardInGlitter = new("RewardCharModelText", 2);

    // The first draw
    public static readonly TextId FirstDrawTitle = new("TutorialGacha", 0), FirstCharacterTitle = new("TutorialGacha", 1);
    /// <summary>
    /// These share their group with the two titles above, which have 0 and 1, and start at 10.
    /// </summary>
    public static readonly TextId LookAtBottle = new("TutorialGacha", 10), DrawNow = new("TutorialGacha", 11), FirstCharacter = new("TutorialGacha", 12);

    // Gems, advertisements, and telling others
    public static readonly TextId GemsHaveRunOut = new("LossPointMessage", 0), MoreGiftsLater = new("AdsPlacement", 0), AskReview = new("Review", 0);
    public static readonly TextId ShareText = new("SNSShare", 0), ShareInvitation = new("SNSShare", 1), ThanksForSharing = new("SNSShare", 2);
}
