namespace Game;

/// <summary>Keys of the texts in the group "err", which tell players of failures: see <see cref="Main.GetErrMessage"/>.</summary>
public static class ErrorTextIds
{
    /// <summary>Takes the reason.</summary>
    public const int Failed = 1;

    public const int NoAnswer = 4, TimedOut = 5, UnreadableAnswer = 9;
    public const int UnreadableData = 6, NoPage = 7;

    /// <summary>The server, or for guests the game that they have joined, can't be reached.</summary>
    public const int NoServer = 8, NoHost = 10;

    /// <summary>Takes the HTTP status.</summary>
    public const int ServerFault = 500;

    // The answers to "try again?"
    public const int TryAgain = 11, BackToTitle = 12;
}
