namespace Game;

/// <summary>What many screens need: times, levels and the texts made of them.</summary>
public static partial class GameUtility
{
    /// <summary>The servers' times count in seconds from here.</summary>
    public static readonly DateTime utcDateTime = new(1970, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    // The float above 0.01
    private const float MinSquaredMove = 0.010000001f;

    /// <summary>The local time of a moment that a server gave in seconds.</summary>
    public static DateTime CreateDateTime(uint seconds) => utcDateTime.AddSeconds(seconds).ToLocalTime();

    /// <inheritdoc cref="CreateDateTime(uint)"/>
    public static DateTime CreateDateTime(double seconds) => utcDateTime.AddSeconds(seconds).ToLocalTime();

    public static DateTime CreateNowDateTime() => DateTime.Now;

    /// <summary>Whether somebody has moved or turned enough to be told to the others.</summary>
    public static bool IsChageMoveStatus(in Vector3 position, float direction, in Vector3 targetPosition, float targetDirection) =>
        Vector3.DistanceSquared(position, targetPosition) > MinSquaredMove || float.Abs(direction - targetDirection) >= 1;

    /// <summary>The camera's picture may be of another size than the screen.</summary>
    public static Ray ScreenPointToRay(Camera camera, Vector2 screenPoint) =>
        camera.ScreenToRay(screenPoint * new Vector2(camera.PixelWidth, camera.PixelHeight) / Screen.Size);

    public static int GetUserLevel(long exp)
    {
        var row = UserLevelContainer.instance == null ? default : UserLevelContainer.instance.GetTop();
        int max = MaxUserLevel, level = 1;
        while (row.isValid && exp >= row.need_total_exp)
        {
            level = row.container_key;
            if (level == max || !row.Next()) break;
        }
        return level;
    }

    /// <summary>
    /// Experience missing to the next level, and the progress from the last one. Both are 0 at the highest level.
    /// </summary>
    public static void GetNextLevelNeedExp(long exp, int level, out long need, out float progress)
    {
        need = 0;
        progress = 0;
        if (level >= MaxUserLevel || UserLevelContainer.instance == null) return;
        var now = UserLevelContainer.instance.Get(level);
        var next = UserLevelContainer.instance.Get(level + 1);
        if (!now.isValid || !next.isValid || next.need_total_exp < 1) return;
        need = next.need_total_exp - exp;
        long length = next.need_total_exp - now.need_total_exp;
        if (length > 0) progress = (float)(exp - now.need_total_exp) / length;
    }

    /// <summary>The weapons that a job is good at.</summary>
    public static string GetJobWeaponText(AvatarJobContainer.Access job)
    {
        string separator = TextIds.BetweenWeapons.text, text = "";
        if (job.equipType1 != 0) text += StringContainer.GetText("Equipment", (int)job.equipType1);
        if (job.equipType2 != 0) text += separator + StringContainer.GetText("Equipment", (int)job.equipType2);
        if (job.equipType3 != 0) text += separator + StringContainer.GetText("Equipment", (int)job.equipType3);
        return text != "" ? text : TextIds.NoWeapon.text;
    }

    /// <summary>The time left in its largest unit, in the words of the page.</summary>
    public static string GetRemainDaysText(PageBase page, long ticks)
    {
        var left = TimeSpan.FromTicks(ticks);
        var (number, unit) = left switch
        {
            { TotalDays: >= 1 } => ((int)double.Ceiling(left.TotalDays), "STR_DAYS"),
            { Hours: > 0 } => (left.Hours, "STR_HOURS"),
            { Minutes: > 0 } => (left.Minutes, "STR_MINUTES"),
            _ => (0, "STR_MINUTES"),
        };
        return page.GetString("STR_REMAIN", number.ToString(), page.GetString(unit));
    }

    /// <summary>The time left in hours, minutes and seconds. Whole days are not shown.</summary>
    public static string GetIslandRemainDaysText(PageBase page, long ticks)
    {
        var left = TimeSpan.FromTicks(ticks);
        return page.GetString("STR_REMAIN_HOURS", left.Hours.ToString(), left.Minutes.ToString("D2"), left.Seconds.ToString("D2"));
    }

    private static int MaxUserLevel => UserManager.instance == null ? 0 : UserManager.instance.serverConstInfo?.user_level_max ?? 0;
}
