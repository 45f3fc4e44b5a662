namespace Game;

/// <summary>Shows what a gauge has just lost: a second bar behind it waits a moment, then shrinks to the new value.</summary>
public partial class GaugeLook : Component
{
    private const float delay = 0.2f, time = 0.5f;

    [Saved] public Slider gauge, gain;

    private FloatInterpolator way;
    private float target;

    /// <summary>The gauge shows something else from now on, which hasn't lost anything.</summary>
    public void Forget()
    {
        way = default;
        gain.Value = target = gauge.Value;
        Cover();
    }

    protected override void OnEnabled()
    {
        target = gauge.Value;
        Cover();
    }

    protected override void OnFrame()
    {
        if (gauge.Value != target)
        {
            target = gauge.Value;
            way.Initialize(gain.Value, target, time - delay, delay: delay);
        }
        if (way.Update(Time.Delta)) gain.Value = way.value;
        Cover();
    }

    // Hides the gain while the gauge covers it. Otherwise it would show through while both fade.
    private void Cover() => gain.Fill.Owner.ActiveSelf = gain.Value > gauge.Value;
}
