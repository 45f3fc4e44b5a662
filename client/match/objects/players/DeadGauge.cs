namespace Game;

/// <summary>The ring under a downed player: it empties over the time in which somebody can still come to the rescue.</summary>
public partial class DeadGauge : Component
{
    // How far the gauge is pulled towards the camera, out of the model
    private const float pull = 1;

    // Helpers reach a fallen player from a step further away than the items around him.
    private const float rescueDistance = FieldItemObject.accessDistance + 1;

    [Saved] public SplitAlphaImage img_Gauge;
    [Saved] public SplitAlphaImage img_Back;
    [Saved] public TweenGroup twn_HPGauge;
    [Saved] public CanvasGroup cmp_DeadGauge;
    [Saved] public SceneObject ef_TapGuide;

    private HoldAccessIcon rescue;
    private Vector3 initialLocalPosition;
    private bool isInitialized, isRescuable;

    /// <summary>Seconds spent down so far.</summary>
    public float weaknessTime { get; set; }

    public void Initialize()
    {
        initialLocalPosition = Transform.LocalPosition;
        rescue = Get<HoldAccessIcon>();
        isInitialized = true;
        Hide();
    }

    /// <param name="showEffect">Invite those who stand near to help.</param>
    public void Show(bool showEffect)
    {
        Owner.ActiveSelf = true;
        weaknessTime = 0;
        cmp_DeadGauge.Alpha = 1;
        isRescuable = showEffect;
        UpdateRescueButton();
        AdjustPosition();
    }

    public void Hide()
    {
        Owner.ActiveSelf = false;
        ef_TapGuide.ActiveSelf = false;
        cmp_DeadGauge.Alpha = 0;
        img_Gauge.FillAmount = 1; // the red edge of the screen follows it, and the player may stand again
    }

    /// <summary>Pulls the gauge towards the camera, so that the model doesn't hide it.</summary>
    public void AdjustPosition()
    {
        if (!isInitialized) return;
        Transform.LocalPosition = initialLocalPosition;
        var place = Transform.Position;
        Transform.Position = place + Vectors.Normalize(RenderManager.instance.mainCamera.Transform.Position - place) * pull;
    }

    public void UpdateWeaknessRemainGauge() => SetWeaknessTime(weaknessTime + Time.Delta);

    public void SetWeaknessTime(float time)
    {
        weaknessTime = time;
        img_Gauge.FillAmount = 1 - time / UserManager.instance.serverConstInfo.player_dead_time_from_weakness;
    }

    /// <summary>From 1, just gone down, to 0.</summary>
    public float GetRemainValue() => img_Gauge.FillAmount;

    protected override void OnCreate()
    {
        if (!UIManager.isValid) return;
        var graphics = new System.Collections.Generic.List<Graphic>();
        Owner.GetAllInChildren(graphics, inactiveToo: true);
        foreach (var graphic in graphics) UIManager.instance.ShowThroughSmoke(graphic);
    }

    protected override void OnFrame()
    {
        AdjustPosition();
        UpdateRescueButton();
    }

    /// <summary>Shows the rescue button to the player of this client, unless he is the one who is down.</summary>
    private void UpdateRescueButton()
    {
        if (rescue == null) return;
        var self = PlayerManager.instance?.selfPlayer;
        bool canHelp = isRescuable && self is not null && self.chara != null && !self.isDead && !self.isAboard && !self.chara.isWeakness && !self.chara.isStuned;
        if (canHelp) rescue.UpdateAccessIconShowState(Transform.Parent.Position, rescueDistance);
        else rescue.button.Owner.ActiveSelf = false;
        ef_TapGuide.ActiveSelf = rescue.button.Owner.ActiveSelf;
    }
}
