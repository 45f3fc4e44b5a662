namespace Game;

/// <summary>The haze, sky and wind of a weather. They replace those of the stage while the weather is shown.</summary>
public partial class WeatherAir : Component
{
    [Saved] public Color horizon, zenith;

    /// <summary>Where the haze begins and ends, and how much of far things it takes.</summary>
    [Saved] public float hazeStart, hazeEnd, hazeMost;

    /// <summary>How far the wind bends what sways.</summary>
    [Saved] public Vector3 bend;

    /// <summary>Seconds in which it comes, and in which it goes.</summary>
    [Saved] public float fadesIn, fadesOut;

    protected override void OnEnabled() => StageAir.Change(this);
    protected override void OnDisabled() => StageAir.Clear(this);
}
