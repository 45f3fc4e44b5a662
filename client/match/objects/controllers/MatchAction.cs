namespace Game;

/// <summary>What a key can do in a match.</summary>
public enum MatchAction
{
    None,
    MoveUp, MoveLeft, MoveDown, MoveRight,
    Attack,

    /// <summary>The same, also while the left mouse button drags the stick.</summary>
    MouseAttack,

    /// <summary>Does what the sign near the player offers, such as helping somebody up, opening a chest or boarding the raft.</summary>
    Use,

    // In the order of the table of skills: a skill has the same key whatever else the player has.
    Skill1, Skill2, Skill3, Skill4, Skill5, Skill6,
    Capsule1, Capsule2,
    Item1, Item2, Item3, Item4, Item5, Item6, Item7, Item8,

    /// <summary>Puts the weapon down. Its key lies beside the one that takes things.</summary>
    Weapon,
    Stamp1, Stamp2, Stamp3, Stamp4, HelpStamp,
    Craft, Missions, Help,

    /// <summary>Ghosts and escaped players look at the next player, or the one before.</summary>
    WatchPrevious, WatchNext,

    /// <summary>Ends a cutscene.</summary>
    Skip,

    /// <summary>Goes back, and finally leaves the match. The page handles this key itself.</summary>
    Leave,

    /// <summary>Fills the screen, in a match and elsewhere. The window handles this key itself.</summary>
    FullScreen,
}
