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
    [Saved] public QuestProgress showSupportProgress = QuestProgress.SizeofQuestProgress;

    public static Color showColor => Color.White;
    public static Color normalColor => Color.White;
    public static Color notUselColor => Color.Red;

    /// <summary>A tap posts this event to the pages.</summary>
    public void Initialize(string eventName, int eventID, int flag = 0) { }

    public void SetShowGuide(QuestProgress progress) => showSupportProgress = progress;

    /// <summary>Shows the button within the distance, the guide beyond it.</summary>
    public void UpdateAccessIconShowState(Vector3 position, float distance) { }

    /// <summary>The button stays visible and works within the distance.</summary>
    public void UpdateButtonEnabled(Vector3 position, float distance) { }

    public void SetShow(bool show) { }
    public void SetColor(Color color) { }
}
