namespace Game;

/// <summary>A stamp in its bubble, or as a button of the HUD.</summary>
public partial class StampObject : Component, IStampObject
{
    [Saved] public CanvasGroup group;
    [Saved] public SplitAlphaImage icon;
    [Saved] public TextEx text;
    [Saved] public TweenGroup popTween, depopTween;
    [Saved] public ButtonEx btn;
    [Saved] public SceneObject uiRoot, go_PsychopathIs;

    public SceneObject sceneObject => Owner;

    public void Initialize(IStamp stamp, AssetLoader loader, string buttonEventName, int buttonEventId) { }
    public void Initialize(int iconId, int targetId, AssetLoader loader, string buttonEventName, int buttonEventId, string displayText) { }
    public void SetActive(bool isActive) { }
    public void SetIconId(int iconId, AssetLoader loader) { }
    public void SetTargetId(int targetId, string displayText) { }
    public void Show() => group.Alpha = 1;
    public void Hide() => group.Alpha = 0;
    public void UpdateUI(bool isInvalid, bool isWeakness, bool isDead, bool isAnger) { }
}
