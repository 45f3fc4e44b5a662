namespace Quoll;

/// <summary>Tagged lines in the log, each with the object it is about. Nothing is formatted while it is off.</summary>
public static partial class DebugLog
{
    [SurvivesReset] public static bool enabled = true;

    public static void Log(EngineObject context, string tag, string format, params object[] args)
    {
        if (enabled) Engine.Log.Info(Line(tag, format, args), context);
    }

    public static void LogWarning(EngineObject context, string tag, string format, params object[] args)
    {
        if (enabled) Engine.Log.Warning(Line(tag, format, args), context);
    }

    public static void LogError(EngineObject context, string tag, string format, params object[] args)
    {
        if (enabled) Engine.Log.Error(Line(tag, format, args), context);
    }

    private static string Line(string tag, string format, object[] args) => $"{tag}: {string.Format(format, args)}";
}
