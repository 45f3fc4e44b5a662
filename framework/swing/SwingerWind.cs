namespace Quoll;

/// <summary>The wind in which chains swing. It blows along the object's forward direction, now stronger, now weaker.</summary>
public partial class SwingerWind : ComponentSingleton<SwingerWind>
{
    private const float Day = 86400;

    public static Vector3 windForce { get; private set; }

    /// <summary>The strength over time. It has to repeat, or the wind dies down after its last key.</summary>
    [Saved] public Curve curve = new(new(0, 0), new(0.2f, 0.5f), new(0.4f, 0.2f), new(0.7f, 1), new(1, 0)) { After = CurveWrap.Repeat };

    [Saved] public float strength = 1, timeScale = 0.5f;

    private float time;

    protected override void OnFrame()
    {
        if (curve.Keys.Length == 0 || SwingerRoot.isAllDisable) return;
        time += Time.Delta * timeScale;
        if (time >= Day) time = 0;
        windForce = Transform.Forward * (strength * curve.At(time));
    }

    protected override void OnDisabled() => windForce = Vector3.Zero;
}
