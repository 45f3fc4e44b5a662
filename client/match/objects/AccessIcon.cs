namespace Game;

/// <summary>
/// The button over something that can be used: it shows when the player stands near enough. In one phase of the quest a
/// guide shows from afar instead.
/// </summary>
public partial class AccessIcon : Component
{
    [Saved] public Canvas canvas;
    [Saved] public ButtonEx btn;
    [Saved] public SceneObject supportIcon;

    /// <summary>The picture of an item. Null on signs over other things.</summary>
    [Saved] public ItemSign itemSign;
    [Saved] public QuestProgress showSupportProgress = QuestProgress.SizeofQuestProgress;

    public static Color showColor => Color.White;

    /// <summary>A tap posts this event to the pages.</summary>
    public void Initialize(string eventName, int eventID)
    {
        canvas.Camera = RenderManager.instance.mainCamera;
        btn.clickEventName = eventName;
        btn.clickEventID = eventID;
        btn.eventReceiver = PageManager.instance;
    }

    /// <summary>When the guide shows.</summary>
    public void SetShowGuide(QuestProgress progress) => showSupportProgress = progress;

    /// <summary>Shows the button within the distance and beyond it, in its time, the guide.</summary>
    public void UpdateAccessIconShowState(Vector3 position, float distance) => UpdateAccessIconShowState(position, distance, showColor);

    /// <param name="color">The colour of the button.</param>
    public void UpdateAccessIconShowState(Vector3 position, float distance, Color color)
    {
        if (distance <= 0 || PlayerManager.instance?.selfPlayer is not { } player) return;
        bool isNear = IsUsable(player, position, distance);
        SetShow(isNear);
        SetActive(supportIcon, !isNear && InGameManager.instance.questProgress == showSupportProgress && !StageAir.Hides(position));
        if (isNear) SetColor(color);
    }

    /// <summary>Hides button and guide until the next update of their state.</summary>
    public void Hide()
    {
        SetShow(false);
        SetActive(supportIcon, false);
    }

    public void SetShow(bool show) => SetActive(btn.Owner, show);

    public void SetColor(Color color)
    {
        if (btn.Image.Color != color) btn.Image.Color = color;
    }

    // The server refuses those who are down, stunned or aboard. A player in a bed gets up as he walks.
    private static bool IsUsable(PlayerManager.PlayerInfo player, Vector3 position, float distance) =>
        InGameManager.instance.questProgress <= QuestProgress.StandbyEscape && !player.isAboard
        && player.chara != null && !player.isDead && !player.chara.isWeakness && !player.chara.isStuned && !player.chara.rest
        && Vector3.Distance(player.chara._position, position) < distance;

    private static void SetActive(SceneObject part, bool active)
    {
        if (part != null && part.ActiveSelf != active) part.ActiveSelf = active;
    }
}
