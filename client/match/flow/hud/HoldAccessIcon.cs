namespace Game;

/// <summary>The sign over a player who is down: held, it starts a rescue.</summary>
public partial class HoldAccessIcon : Component
{
    [Saved] public HoldButton holdButton;
    [Saved] public Image holdIcon;

    public Color showColor => Color.White;
    public Color normalColor => Color.White;
    public Color notUselColor => Color.Red;

    public HoldButton button => holdButton;

    /// <param name="holdTime">Seconds until the rescue is done.</param>
    public void Initialize(float holdTime, string startEventName, int startEventId, string cancelEventName, int cancelEventId) { }

    /// <summary>It shows only to a player who stands near enough.</summary>
    public void UpdateAccessIconShowState(Vector3 position, float showDistance) { }
}
