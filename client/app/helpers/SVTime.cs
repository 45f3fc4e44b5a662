namespace Game;

/// <summary>
/// An estimate of the room server's clock that never runs ahead of it: of all samples it keeps the one that is least ahead
/// of the local clock.
/// </summary>
public static partial class SVTime
{
    [SurvivesReset] private static double svTime, lastLocalTime;

    /// <summary>Offers a time that the server has just sent, in seconds since 1970.</summary>
    public static void SetSVTime(double seconds)
    {
        double now = Time.UnscaledNow;
        if (svTime != 0 && svTime - lastLocalTime <= seconds - now) return;
        svTime = seconds;
        lastLocalTime = now;
    }

    /// <summary>The server's time in seconds since 1970; without a sample the time since the start.</summary>
    public static double GetNowTime() => svTime + (Time.UnscaledNow - lastLocalTime);

    /// <summary>The server's time as a local date; without a sample the device's own.</summary>
    public static DateTime GetNowDataTime() => svTime == 0 ? DateTime.Now : CreateSVDateTime(GetNowTime());

    public static DateTime CreateSVDateTime(double seconds) => DateTime.UnixEpoch.AddSeconds(seconds).ToLocalTime();

    /// <summary>Forgets the sample, for the next server.</summary>
    public static void ResetSvTime() => svTime = lastLocalTime = 0;
}
