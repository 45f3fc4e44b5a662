namespace Game;

/// <summary>The clock of the match.</summary>
public partial class RemainTime : Component
{
    [Saved] public TextEx txt_Remain, txt_Time;

    /// <summary>From so many seconds on, in this colour.</summary>
    [Saved] public int hurryUpTime = 30;
    [Saved] public Color hurryUpColor = Color.Red;

    /// <summary>True when it shows something else now. A clock that has reached 0 stays there.</summary>
    public bool UpdateTime(PageBase page, int seconds) => default;
}
