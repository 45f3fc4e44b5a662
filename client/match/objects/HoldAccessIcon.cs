namespace Game;

/// <summary>The sign over a player who is down: held, it starts a rescue.</summary>
public partial class HoldAccessIcon : Component
{
    [Saved] public HoldButton holdButton;
    [Saved] public Image holdIcon;

    public Color showColor => Color.White;
    public Color normalColor => Color.White;
    public Color notUselColor => new(1, 0, 0);

    public HoldButton button => holdButton;

    /// <param name="holdTime">Seconds until the rescue is done.</param>
    public void Initialize(float holdTime, string startEventName, int startEventId, string cancelEventName, int cancelEventId)
    {
        holdButton.Image.FillAmount = 1;
        holdButton.longDownTime = holdTime;
        (holdButton.clickEventName, holdButton.clickEventID) = (startEventName, startEventId);
        (holdButton.cancelEventName, holdButton.cancelEventID) = (cancelEventName, cancelEventId);
        // It hangs in the world, where no page is above it.
        holdButton.eventReceiver = PageManager.instance;
    }

    /// <summary>It shows only to a player who stands near enough.</summary>
    public void UpdateAccessIconShowState(Vector3 position, float showDistance)
    {
        if (showDistance <= 0 || PlayerManager.instance?.selfPlayer is not { } player || player.chara == null) return;
        bool isNear = Vector3.DistanceSquared(player.chara._position, position) < showDistance * showDistance;
        if (holdButton.Owner.ActiveSelf == isNear) return;
        holdButton.Owner.ActiveSelf = isNear;
        if (isNear) holdButton.Image.Color = showColor;
    }
}
