namespace Game;

/// <summary>A ring above a gimmick that stands for a time only.</summary>
public partial class RemainTimeGauge : Component
{
    [Saved] public Image img_Gauge;

    /// <summary>How much of its time is over, from 0 to 1.</summary>
    public float nowRate { get; private set; }

    public bool isShow => Owner.Active;

    public void Initialize(float rate) => UpdateGauge(rate);
    public void UpdateGauge(float rate) => img_Gauge.FillAmount = nowRate = rate;
    public void Show() => Owner.ActiveSelf = true;
    public void Hide() => Owner.ActiveSelf = false;

    protected override void OnCreate()
    {
        UIManager.instance?.ShowThroughSmoke(img_Gauge);
    }
}
