namespace Engine;

/// <summary>
/// Messages pushed to the device. A desktop has no such service: <see cref="Check"/> says so, unless a test or a trial
/// run pretends otherwise.
/// </summary>
public static partial class Push
{
    /// <summary>The service knows this device by a new token. Raised on the main thread.</summary>
    public static event Action<string>? TokenReceived;

    public static bool IsAvailable { get; set; }

    /// <summary>Whether messages can be had here: without an error they can.</summary>
    public static ServiceRequest Check() => new(IsAvailable ? "" : "There is no push service on this system.");

    /// <summary>Nobody here sends messages, about whatever topic.</summary>
    public static void Subscribe(string topic) { }

    /// <summary>The service's own side; any thread.</summary>
    public static void ReceiveToken(string token) => Background.Post(() => TokenReceived?.Invoke(token));
}
