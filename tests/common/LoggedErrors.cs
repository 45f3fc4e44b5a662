using System.Collections.Generic;
using System.Reflection;
using Engine;
using Xunit;
using Xunit.Sdk;

namespace Tests;

/// <summary>
/// The errors in the engine's log, which goes on after an exception in a hook, and the assets that were asked for and don't exist. A test
/// that leaves one unread fails, so a test that provokes one takes it: <c>Assert.Contains("no such page", LoggedErrors.TakeOne())</c>.
/// </summary>
public static class LoggedErrors
{
    private static readonly List<string> errors = [];

    /// <summary>The errors logged since the last call.</summary>
    public static string[] Take()
    {
        lock (errors)
        {
            string[] all = [.. errors];
            errors.Clear();
            return all;
        }
    }

    /// <summary>The same where there must be exactly one.</summary>
    public static string TakeOne() => Assert.Single(Take());

    internal static void Listen()
    {
        Log.Written -= Keep;
        Log.Written += Keep;
    }

    private static void Keep(LogLevel level, string text)
    {
        if (level != LogLevel.Error && !text.Contains("NotFoundInManifest")) return;
        lock (errors) errors.Add(text);
    }
}

/// <summary>Fails a test that has left errors in the log unread.</summary>
internal sealed class UnreadErrorsFailAttribute : BeforeAfterTestAttribute
{
    public override void After(MethodInfo test)
    {
        string[] errors = LoggedErrors.Take();
        Assert.True(errors.Length == 0, "Errors were logged by this test, or at the end of the one before:\n" + string.Join('\n', errors));
    }
}
