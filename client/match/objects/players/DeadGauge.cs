namespace Game;

/// <summary>The ring under a downed player: it empties over the time in which somebody can still come to the rescue.</summary>
public partial class DeadGauge : Component
{
    [Saved] public SplitAlphaImage img_Gauge;
    [Saved] public SplitAlphaImage img_Back;
    [Saved] public TweenGroup twn_HPGauge;
    [Saved] public CanvasGroup cmp_DeadGauge;
    [Saved] public SceneObject ef_TapGuide;

    /// <summary>Seconds spent down so far.</summary>
    public float weaknessTime { get; set; }

    public void Initialize() { }

    /// <param name="showEffect">Invite the others to tap.</param>
    public void Show(bool showEffect) { }
    public void Hide() { }

    /// <summary>Pulls the gauge towards the camera, out of the model.</summary>
    public void AdjustPosition() { }

    public void UpdateWeaknessRemainGauge() { }
    public void SetWeaknessTime(float time) { }

    /// <summary>From 1, just gone down, to 0.</summary>
    public float GetRemainValue() => default;
}
