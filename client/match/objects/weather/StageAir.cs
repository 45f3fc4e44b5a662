namespace Game;

/// <summary>Turns the air of a stage by and by into that of a weather, and back.</summary>
public class StageAir : Component
{
    // In haze thicker than this somebody can hardly be seen.
    private const float thickHaze = 0.65f;

    private static readonly int wind = PropertyId.Of("_Wind");

    private RenderSettings settings;
    private WeatherAir weather;
    private Look clear, from, to;
    private float time, duration;
    private bool isSeenThrough;

    /// <summary>Whether haze hides who stands there. His name and his gauge would float alone in the air.</summary>
    public static bool Hides(Vector3 place) =>
        RenderSettings.Current.HazeAt(Vector3.Distance(place, RenderManager.instance.mainCamera.Transform.Position)) >= thickHaze;

    public static void Change(WeatherAir weather)
    {
        var settings = RenderSettings.Current;
        if (settings.Owner == null) return; // no stage
        var air = settings.Get<StageAir>();
        if (air == null) air = settings.Add<StageAir>();
        air.weather = weather;
        air.TurnInto(new Look(weather.horizon, weather.zenith, weather.hazeStart, 1 / weather.hazeEnd, weather.hazeMost, weather.bend), weather.fadesIn);
    }

    /// <summary>Returns to the stage's own air, unless another weather has come since.</summary>
    public static void Clear(WeatherAir weather)
    {
        var air = RenderSettings.Current.Owner == null ? null : RenderSettings.Current.Get<StageAir>();
        if (air != null && air.weather == weather) air.TurnInto(air.clear, weather.fadesOut);
    }

    protected override void OnCreate()
    {
        settings = Get<RenderSettings>();
        clear = to = new Look(settings.Horizon, settings.Zenith, settings.Haze.X, 1 / settings.Haze.Y, settings.Haze.Z, Vector3.Zero);
    }

    protected override void OnRemove() => Shader.Globals.Set(wind, Vector4.Zero);

    protected override void OnFrame()
    {
        bool wasSeenThrough = isSeenThrough;
        isSeenThrough = RenderManager.instance?.isFromAbove == true; // from so high above, the player would see nothing but haze
        if (time >= duration && isSeenThrough == wasSeenThrough) return;
        time += Time.Delta;
        Apply(Look.Mix(from, to, float.Min(time / duration, 1)));
    }

    private void TurnInto(in Look look, float seconds)
    {
        from = time < duration ? Look.Mix(from, to, time / duration) : to;
        to = look;
        time = 0;
        duration = seconds;
    }

    private void Apply(in Look look)
    {
        (settings.Horizon, settings.Zenith) = (look.Horizon, look.Zenith);
        var haze = isSeenThrough ? clear : look;
        settings.Haze = new Vector4(haze.Start, 1 / haze.Density, haze.Most, settings.Haze.W);
        Shader.Globals.Set(wind, new Vector4(look.Bend, 0));
    }

    /// <param name="Density">One by the distance at which the haze ends: halfway into fog it is half as thick.</param>
    private readonly record struct Look(Color Horizon, Color Zenith, float Start, float Density, float Most, Vector3 Bend)
    {
        public static Look Mix(in Look a, in Look b, float share) => new(
            Color.Lerp(a.Horizon, b.Horizon, share), Color.Lerp(a.Zenith, b.Zenith, share),
            float.Lerp(a.Start, b.Start, share), float.Lerp(a.Density, b.Density, share), float.Lerp(a.Most, b.Most, share), Vector3.Lerp(a.Bend, b.Bend, share));
    }
}
