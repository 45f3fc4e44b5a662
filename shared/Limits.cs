using System.Globalization;

namespace Game;

/// <summary>Numbers that the client shows or keeps to, and that the servers hold everybody to.</summary>
public static class Limits
{
    // The longest texts, in UTF-16 units
    public const int UserName = 12, UserComment = 256, RoomName = 16, RoomComment = 64;

    /// <summary>From one change of the name to the next.</summary>
    public static readonly TimeSpan NameChangeLock = TimeSpan.FromSeconds(300);

    /// <summary>Seconds from the start of a match to its end.</summary>
    public const int MatchLength = 300;

    /// <summary>More nobody can carry in a match.</summary>
    public const int ItemSlots = 8, CapsuleSlots = 2;

    /// <summary>Pockets that everybody has in a match on top of those of his character.</summary>
    public const int ExtraPockets = 2;

    /// <summary>After his first fall a player gets up without help when he has lain for so many seconds.</summary>
    public const int GetsUpAfter = 20;

    /// <summary>Then nobody can hurt him for so many seconds.</summary>
    public const int SafeAtFirst = 4;

    /// <summary>The middle of the ring before the raft lies so many metres before the raft's own.</summary>
    public const float RaftRing = 1.9f;

    /// <summary>A player is in the ring when he is so near to its middle. The pieces that he carries are handed in, and the raft takes him along.</summary>
    public const float RaftRingReach = 3.8f;

    /// <summary>The raft sails so many seconds after the first of the crew is aboard.</summary>
    public const int RaftDeparture = 15;

    /// <summary>Seconds that the crew wins for the raft by defeating the psychopath for good.</summary>
    public const int VictoryTime = 20;

    /// <summary>Once nobody is left who could still come, the raft sails after so many seconds: everybody should read why.</summary>
    public const int RaftLastCall = 5;

    /// <summary>No lightning strikes players who are so near to the middle of a shelter.</summary>
    public const float ShelterReach = 1.3f;

    /// <summary>How much faster players strike with the favourite weapons of their job.</summary>
    public const float FavouriteSpeed = 1.25f;

    /// <summary>Whether a text would look empty, though it may have letters.</summary>
    public static bool IsBlank(string text)
    {
        foreach (var sign in (text ?? "").EnumerateRunes())
            if (!IsInvisible(sign)) return false;
        return true;
    }

    // Unicode counts some invisible signs as letters. Accents alone are not visible text either.
    private static bool IsInvisible(Rune sign) => sign.Value is 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0 || Rune.GetUnicodeCategory(sign)
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator
        or UnicodeCategory.ParagraphSeparator or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.OtherNotAssigned;
}
