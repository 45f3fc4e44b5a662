namespace Harness;

/// <summary>Opens a window in the middle of a match. It goes on there at real speed, and you play the person.</summary>
public static class MatchWindow
{
    /// <summary>Returns when you have closed the window, or come home after the match.</summary>
    public static void Play(GameWorld game)
    {
        if (!Window.Open("Match", Screen.Width, Screen.Height) || Window.IsOffscreen)
        {
            Log.Error("There is no display for the window.");
            return;
        }
        RenderManager.instance.GetMainCamera().Enabled = true;
        // The bot that has played so far may still hold the stick and the button.
        PlayerInput.instance.onInputMove(Vector3.Zero);
        PlayerInput.instance.OnAtkButtonUp();
        GameWorld.Frame(); // the first one that is drawn takes seconds, which the match must not lose
        Window.RunFrame = (seconds, isDrawn) =>
        {
            game.RunFrame = () => Runtime.Frame(seconds, isDrawn);
            GameWorld.Frame();
            if (GameWorld.TopPage == "HomeTop") Runtime.Quit();
        };
        Window.Run();
    }
}
