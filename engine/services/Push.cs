namespace Engine;

/// <summary>
/// Messages pushed to the device. A desktop has no such service: <see cref="Check"/> says so, unless a test or a trial
/// run pretends otherwise.
/// </summary>
public static partial class Push
{
    private static List<string> topics = [];

    /// <summary>The service knows this device by a new token. Raised on the main thread.</summary>
    public static event Action<string>? TokenReceived;

    /// <summary>Raised on the main thread.</summary>
    public static event Action<string>? MessageReceived;

    public static bool IsAvailable { get; set; }

    /// <summary>What the device wants messages about.</summary>
    public static IReadOnlyList<string> Topics => topics;

    /// <summary>Whether messages can be had here: without an error they can.</summary>
    public static ServiceRequest Check() => new(IsAvailable ? "" : "There is no push service on this system.");

    public static void Subscribe(string topic)
    {
        if (IsAvailable && !topics.Contains(topic)) topics.Add(topic);
    }

    // The service's own side; any thread.

    public static void ReceiveToken(string token) => Background.Post(() => TokenReceived?.Invoke(token));
    public static void ReceiveMessage(string message) => Background.Post(() => MessageReceived?.Invoke(message));
}
