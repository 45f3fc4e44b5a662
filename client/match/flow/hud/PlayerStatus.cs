namespace Game;

/// <summary>The panel of the player's own health and state.</summary>
public partial class PlayerStatus : Component
{
    [Saved] public SliderEx hpProgress;
    [Saved] public SplitAlphaImage img_Status;
    [Saved] public TextEx txt_StatusText;
    [Saved] public TweenGroup twn_hp_bar;
    [Saved] public Image img_hp_bg;

    /// <summary>A red edge around the screen.</summary>
    [Saved] public RawImageEx img_lifeWarning;

    [Saved] public TextureSpriteList textureSpriteList;

    private LifeWarningState lifeWarningState;

    public enum LifeWarningState { None, Danger }

    public void Initialize(bool isPsychopath, IngameMsgPackGen.PlayerData data) { }
    public void OnStatusUpdate(IngameMsgPackGen.PlayerData data) { }
    public void UpdateLifeWarningEffect(IngameMsgPackGen.PlayerData data) { }
    public void HideLifeWarning() { }
}
