namespace Game;

// Smoke hides all who stand in it. The player of this client sees himself there. The psychopath also sees those beside him, or he would
// strike at random.
public partial class GimmickObject
{
    // In metres, and metres a second
    private const float ownWindow = 1.2f, psychopathsWindow = 2.2f, windowSpeed = 7;

    private static readonly int windowProperty = PropertyId.Of("_Window");

    [Saved] public bool isSmoke;

    private readonly List<PlayerObject> hiddenPlayers = new();
    private float window;

    private void Hide(PlayerObject player)
    {
        player.SetInSmoke(true);
        hiddenPlayers.Add(player);
    }

    private void UpdateWindow(float seconds)
    {
        if (!isSmoke) return;
        float wanted = notifyTarget == null ? 0 : selfPlayer.data.type == PlayerType.Psychopath ? psychopathsWindow : ownWindow;
        if (window == wanted) return;
        window = window < wanted ? float.Min(window + windowSpeed * seconds, wanted) : float.Max(window - windowSpeed * seconds, wanted);
        propertyBlock.Set(windowProperty, window);
        waitDestroyParticle.Block = propertyBlock;
    }
}
