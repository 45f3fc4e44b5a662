namespace Engine;

/// <summary>
/// The sun: parallel light along the object's forward axis. Shadows fall in a square around the object's place, so
/// whoever follows the player with the light moves the shadows along.
/// </summary>
public sealed partial class Light : Component
{
    [Saved] private Color color = Color.White;
    [Saved] private float shadowSize = 13, shadowDistance = 60, shadowDepth = 120;
    [Saved] private int shadowResolution = 2048;

    private static readonly List<Light> enabled = [];

    /// <summary>The light that shines: the one enabled last.</summary>
    public static Light? Main => enabled.Count > 0 ? enabled[^1] : null;

    /// <summary>Strength for each channel; may lie above 1.</summary>
    public Color Color { get => color; set => color = value; }

    /// <summary>Half the side of the square with shadows; 0 for none.</summary>
    public float ShadowSize { get => shadowSize; set => shadowSize = value; }

    /// <summary>Distance toward the light within which objects still cast shadows into the square.</summary>
    public float ShadowDistance { get => shadowDistance; set => shadowDistance = value; }

    /// <summary>Depth of the space that casts and receives shadows, beginning at <see cref="ShadowDistance"/>.</summary>
    public float ShadowDepth { get => shadowDepth; set => shadowDepth = value; }

    public int ShadowResolution { get => shadowResolution; set => shadowResolution = value; }

    protected internal override void OnEnabled() => enabled.Add(this);
    protected internal override void OnDisabled() => enabled.Remove(this);

    internal static void Reset() => enabled.Clear();
}
