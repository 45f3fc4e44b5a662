namespace Game;

/// <summary>The keys of the match. Controls get theirs through an <see cref="ActionKey"/>.</summary>
public static partial class MatchKeys
{
    private static readonly Key[] keys = new Key[Enum.GetValues<MatchAction>().Length];

    static MatchKeys()
    {
        Set(MatchAction.MoveUp, Key.W, Key.A, Key.S, Key.D);
        Set(MatchAction.Attack, Key.Space, Key.RightMouse);
        Set(MatchAction.Use, Key.F);
        Set(MatchAction.Skill1, Key.Q, Key.E, Key.R, Key.T, Key.V, Key.B);
        Set(MatchAction.Capsule1, Key.Z, Key.X);
        Set(MatchAction.Item1, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8);
        Set(MatchAction.Weapon, Key.G);
        Set(MatchAction.Stamp1, Key.Y, Key.U, Key.I, Key.O, Key.P);
        Set(MatchAction.Craft, Key.C, Key.M, Key.H);
        Set(MatchAction.WatchPrevious, Key.Q, Key.E);
        Set(MatchAction.Skip, Key.Enter);
        Set(MatchAction.Leave, Key.Escape);
        Set(MatchAction.FullScreen, Key.F11);
    }

    private static bool isTouched;
    private static int seenFrame;

    /// <summary>The player has a keyboard, and sees which keys there are: until a finger touches the screen, and from the next key on.</summary>
    public static bool isAtHand
    {
        get
        {
            Watch();
            return !isTouched;
        }
    }

    /// <summary>Each frame of a match: a finger may come before any control shows its key.</summary>
    public static void Watch()
    {
        if (seenFrame == Time.FrameCount) return;
        if (seenFrame > Time.FrameCount) isTouched = false; // the game has restarted
        seenFrame = Time.FrameCount;
        foreach (var touch in Input.Touches)
            if (touch.Began && touch.Id != 0) isTouched = touch.Id < Input.KeyTouches;
        for (var action = MatchAction.MoveUp; action <= MatchAction.MoveRight; action++) isTouched &= !Input.KeyDown(Get(action));
    }

    public static Key Get(MatchAction action) => keys[(int)action];

    public static MatchAction GetAction(int skillId) => MatchAction.Skill1 + skillId - SkillIds.SecondSight;

    /// <summary>The name on the key; "" for an action without a key.</summary>
    public static string GetName(MatchAction action) => Get(action) switch
    {
        Key.None => "",
        Key.Escape => "Esc",
        Key.RightMouse => "right mouse button",
        Key.F11 when OperatingSystem.IsMacOS() => "⌃⌘F", // macOS keeps F11 for itself
        >= Key.Digit0 and <= Key.Digit9 and var digit => ((char)('0' + (digit - Key.Digit0))).ToString(),
        >= Key.A and <= Key.Z and var letter => Window.LetterOn(letter).ToString(),
        var key => key.ToString(),
    };

    /// <summary>A text with the names of keys in place of actions in brackets, such as "[Use]".</summary>
    public static string WriteNames(string text)
    {
        foreach (var action in Enum.GetValues<MatchAction>()) text = text.Replace($"[{action}]", GetName(action));
        return text;
    }

    /// <summary>The first action and those after it.</summary>
    private static void Set(MatchAction first, params Key[] keys) => keys.CopyTo(MatchKeys.keys, (int)first);
}
