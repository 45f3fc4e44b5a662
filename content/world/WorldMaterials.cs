namespace Game.Content;

/// <summary>The materials that everything in the world is drawn with, shared by all scenes and templates.</summary>
public sealed class WorldMaterials : ContentPart
{
    /// <summary>For things that never move or break.</summary>
    public static readonly Material Solid = new(WorldShaders.Solid()) { Name = "solid" };

    /// <summary>Things that the game fades or tints: alpha and colour by "_Color".</summary>
    public static readonly Material Thing = new(WorldShaders.Solid(fades: true)) { Name = "thing" };

    /// <summary>Draws nothing, but hides the surfaces behind it that are drawn later. So nobody sees the inside of see-through things.</summary>
    public static readonly Material Veil = new(WorldShaders.Veil()) { Name = "veil" };

    /// <summary>
    /// For things that hide the player. They come after all that is seen through them. Each is drawn right after its own veil, from the
    /// furthest to the nearest: a veil would hide the things behind that come later.
    /// </summary>
    public static readonly Material[] Fading =
    [
        new(Veil) { Name = "fading_veil", RenderQueue = RenderQueue.Transparent + 10 }, new(Thing) { Name = "fading", RenderQueue = RenderQueue.Transparent + 10 },
    ];

    /// <summary>Characters and what they hold; "_Tint" is a player's colour.</summary>
    public static readonly Material Figure = With(Thing, "figure", "_Rim", 1);

    /// <summary>Clouds, which take less of the haze.</summary>
    public static readonly Material Far = With(Solid, "far", "_Haze", 0.55f);

    /// <summary>Soft discs and streaks, which show the colours of their corners.</summary>
    public static readonly Material Disc = new(WorldShaders.Disc()) { Name = "disc" };

    /// <summary>Smoke, dust and fog, one square a lump.</summary>
    public static readonly Material Smoke = new(WorldShaders.Smoke()) { Name = "smoke" };

    /// <summary>Smoke to hide in: over the name plates, but below what is drawn in front of smoke.</summary>
    public static readonly Material Cloud = new(Smoke) { Name = "cloud", RenderQueue = RenderQueue.Transparent + 2 };

    /// <summary>For a plate that a player stands on.</summary>
    public static readonly Material Lit = new(Thing) { Name = "lit", Color = Color.Hex("#FFE08A") * 1.5f };

    /// <summary>Laid over gimmicks within reach.</summary>
    public static readonly Material Highlight = new(WorldShaders.Highlight()) { Name = "highlight" };

    public static readonly Material Sky = new(WorldShaders.Sky()) { Name = "sky" };

    /// <summary>Each stage has a material of its own for its sea.</summary>
    public static readonly Shader Water = WorldShaders.Water();

    public override void Build(Pack pack)
    {
        pack.Add("xor/all/world_material/water", Water);
        foreach (var material in (Material[])[Solid, Thing, Veil, .. Fading, Figure, Far, Disc, Smoke, Cloud, Lit, Highlight, Sky])
            pack.Add("xor/all/world_material/" + material.Name, material);
    }

    private static Material With(Material source, string name, string property, float value)
    {
        var material = new Material(source) { Name = name };
        material.Set(property, value);
        return material;
    }
}
