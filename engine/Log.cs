namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>All messages go through here, to standard error and to the listeners.</summary>
public static partial class Log
{
    /// <summary>Raised for every line, on the thread that wrote it.</summary>
    [SurvivesReset] public static event Action<LogLevel, string>? Written;

    /// <summary>Raised for every exception that game code let out, on the thread that did so.</summary>
    [SurvivesReset] public static event Action<Exception>? Caught;

    public static void Info(string text, EngineObject? context = null) => Write(LogLevel.Info, text, context);
    public static void Warning(string text, EngineObject? context = null) => Write(LogLevel.Warning, text, context);
    public static void Error(string text, EngineObject? context = null) => Write(LogLevel.Error, text, context);

    /// <summary>An exception that game code let out: logged with the object it came from, never passed on.</summary>
    public static void Exception(Exception exception, EngineObject? context = null)
    {
        Write(LogLevel.Error, exception.ToString(), context);
        Caught?.Invoke(exception);
    }

    private static void Write(LogLevel level, string text, EngineObject? context)
    {
        if (context is not null) text = $"[{context.Name}] {text}";
        Console.Error.WriteLine(level switch
        {
            LogLevel.Error => "error: " + text,
            LogLevel.Warning => "warning: " + text,
            _ => text,
        });
        if (Written is not { } listeners) return;
        try
        {
            listeners(level, text);
        }
        catch (Exception exception)
        {
            // Not by way of the log: the listener would be called again.
            Console.Error.WriteLine("error: A listener of the log failed: " + exception);
        }
    }
}
