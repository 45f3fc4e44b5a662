namespace Game;

/// <summary>The clock of the match.</summary>
public partial class RemainTime : Component
{
    [Saved] public TextEx txt_Time;

    /// <summary>The text beside the time; may be missing.</summary>
    [Saved] public TextEx txt_Remain;

    /// <summary>In the last seconds the clock has this colour.</summary>
    [Saved] public int hurryUpTime = 30;
    [Saved] public Color hurryUpColor = new(1, 0, 0);

    private int oldTimeSec = -1;
    private Color? calmColor;

    /// <summary>True when it shows something else now.</summary>
    public bool UpdateTime(PageBase page, int seconds)
    {
        if (seconds == oldTimeSec) return false;
        oldTimeSec = seconds;
        var time = Temporary.GetStringBuilder();
        time.Append((char)('0' + seconds / 600)).Append((char)('0' + seconds / 60 % 10)).Append(':');
        time.Append((char)('0' + seconds % 60 / 10)).Append((char)('0' + seconds % 10));
        txt_Time.SetText(ref time);
        calmColor ??= txt_Time.Color;
        txt_Time.Color = seconds > hurryUpTime ? calmColor.Value : hurryUpColor;
        if (txt_Remain != null) txt_Remain.Color = txt_Time.Color;
        return true;
    }
}
