namespace Engine;

/// <summary>
/// The sun: parallel light along the object's forward axis. Shadows fall in a square around the object's place, so
/// the light has to follow the player.
/// </summary>
public sealed partial class Light : Component
{
    private static List<Light> enabled = [];

    /// <summary>The light that shines: the one enabled last.</summary>
    public static Light? Main => enabled.Count > 0 ? enabled[^1] : null;

    /// <summary>Strength for each channel; may lie above 1.</summary>
    [Saved] public Color Color { get; set; } = Color.White;

    /// <summary>Half the side of the square with shadows; 0 for none.</summary>
    [Saved] public float ShadowSize { get; set; } = 13;

    /// <summary>Distance toward the light within which objects still cast shadows into the square.</summary>
    [Saved] public float ShadowDistance { get; set; } = 60;

    /// <summary>Depth of the space that casts and receives shadows, beginning at <see cref="ShadowDistance"/>.</summary>
    [Saved] public float ShadowDepth { get; set; } = 120;

    [Saved] public int ShadowResolution { get; set; } = 2048;

    protected internal override void OnEnabled() => enabled.Add(this);
    protected internal override void OnDisabled() => enabled.Remove(this);
}
