namespace Harness;

/// <summary>The guest of <see cref="Friends"/> in a <see cref="SecondGame"/>.</summary>
public static class JoiningFriend
{
    /// <summary>The events of the guest's game, one a line.</summary>
    public static string Diary { get; private set; } = "";

    public static void Play(string[] settings, Action awaitTurn)
    {
        using var game = new GameWorld(settings, awaitTurn) { WaitsForAnswers = true };
        Friends.Join(static text => Diary += text + "\n");
        while (true) GameWorld.Frame();
    }
}
