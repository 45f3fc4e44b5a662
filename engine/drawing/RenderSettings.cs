namespace Engine;

/// <summary>The air of a scene: ambient light, colours of the sky, and the haze that far things fade into.</summary>
public sealed partial class RenderSettings : Component
{
    /// <summary>Strength of the ambient light from above and from below; may lie above 1.</summary>
    [Saved] public Color SkyLight = new(0.35f, 0.45f, 0.55f), GroundLight = new(0.30f, 0.24f, 0.17f);

    [Saved] public Color Horizon = Color.Hex("#FFEBC4"), Zenith = Color.Hex("#86D0DA");

    /// <summary>Added to the sky around the sun, as strength of light.</summary>
    [Saved] public Color Halo = new(0.10f, 0.07f, 0.03f);

    /// <summary>Start and end of the haze, its maximum, and how fast the sky's colour changes upward.</summary>
    [Saved] public Vector4 Haze = new(20, 240, 0.78f, 12);

    /// <summary>Drawn behind everything by cameras that clear to the sky.</summary>
    [Saved] public Material? Sky;

    private static List<RenderSettings> enabled = [];
    private static RenderSettings? standard;

    /// <summary>The settings of the scene that was loaded last; never null.</summary>
    public static RenderSettings Current => enabled.Count > 0 ? enabled[^1] : standard ??= new RenderSettings();

    /// <summary>The part of a thing that the haze takes so far from the camera, as shaders have it.</summary>
    public float HazeAt(float distance)
    {
        float far = Math.Clamp((distance - Haze.X) / (Haze.Y - Haze.X), 0, 1);
        return far * (2 - far) * Haze.Z;
    }

    protected internal override void OnEnabled() => enabled.Add(this);
    protected internal override void OnDisabled() => enabled.Remove(this);
}
