namespace Game;

/// <summary>The character of a bot that this client runs.</summary>
public partial class BotPlayerObject : PlayerObject
{
    /// <summary>The last index handed out to a drifter; a match starts at 0.</summary>
    public static int settingsDriftersBotIndex;

    public BotController botController { get; private set; }
    public NavigationAgent agent { get; private set; }
    public InGameBotNav botNav { get; private set; }

    /// <summary>1, 2, 3 … for drifters in the order of their creation, else -1.</summary>
    public int driftersBotIndex { get; private set; } = -1;
}
