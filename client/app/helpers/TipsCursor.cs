namespace Game;

/// <summary>Chooses which of the game's tips shows. Its clock runs on while the game is paused.</summary>
public class TipsCursor
{
    private const string group = "Tips";

    public static readonly float defaultIntervalTime = 5;

    /// <summary>How many tips there are.</summary>
    public readonly int maxCount;

    public int nowIndex;

    /// <summary>When the tip changed last.</summary>
    public float lastUpdateTime;

    /// <summary>Seconds until the next one comes by itself.</summary>
    public float intervalTime = defaultIntervalTime;

    public TipsCursor()
    {
        maxCount = StringContainer.instance == null ? 0 : StringContainer.instance.Get(group).length;
        lastUpdateTime = Now;
    }

    /// <summary>Tips are numbered from 1.</summary>
    public string text => StringContainer.GetText(group, nowIndex + 1);

    private static float Now => Time.UnscaledNow;

    /// <summary>Chooses any other tip, unless there is only one.</summary>
    public int Random()
    {
        if (maxCount < 2) return UpdateIndex(0);
        int index = RandomNumbers.Range(0, maxCount - 1);
        return UpdateIndex(index < nowIndex ? index : index + 1);
    }

    public int Prev() => UpdateIndex(nowIndex <= 0 ? int.Max(maxCount - 1, 0) : nowIndex - 1);
    public int Next() => UpdateIndex(nowIndex < maxCount - 1 ? nowIndex + 1 : 0);

    public int UpdateIndex(int index)
    {
        lastUpdateTime = Now;
        return nowIndex = index;
    }

    public void SetIntervalTime(float seconds) => (intervalTime, lastUpdateTime) = (seconds, Now);

    /// <summary>True when another tip has come.</summary>
    public bool Update()
    {
        if (Now <= lastUpdateTime + intervalTime) return false;
        Random();
        return true;
    }
}
