namespace Game;

/// <summary>What a key can do in a match.</summary>
public enum MatchAction
{
    None,
    MoveUp, MoveLeft, MoveDown, MoveRight,
    Attack,

    /// <summary>Uses the thing or player in front: help up, open, get on.</summary>
    Use,

    Skill1, Skill2, Skill3, Skill4,
    Capsule1, Capsule2,
    Item1, Item2, Item3, Item4, Item5, Item6, Item7, Item8, Weapon,
    Stamp1, Stamp2, Stamp3, Stamp4, HelpStamp,
    Craft, Missions, Help,

    /// <summary>Who only watches looks at the others one after the other.</summary>
    WatchPrevious, WatchNext,

    /// <summary>Ends a cutscene.</summary>
    Skip,

    /// <summary>Goes back, and out of the match in the end. The page hears this key itself.</summary>
    Leave,
}
