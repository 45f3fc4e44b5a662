namespace Game;

/// <summary>Tints a set of renderers and leaves their materials as they are.</summary>
public class RendererProperty
{
    private static readonly int accentId = PropertyId.Of("_Tint");

    /// <summary>Filled by the owner.</summary>
    public readonly List<Renderer> renderers = new();

    private readonly PropertyBlock property = new();
    private Color _mainColor = Color.White;
    private Color? _accent;

    public Color mainColor
    {
        get => _mainColor;
        set
        {
            if (_mainColor == value) return;
            _mainColor = value;
            property.Set(PropertyId.Color, value);
            UpdateProperty();
        }
    }

    /// <summary>A player's colour on the parts of the clothes that show it. It outlasts <see cref="Clear"/>.</summary>
    public Color? accent
    {
        get => _accent;
        set
        {
            if (_accent == value) return;
            _accent = value;
            if (value is { } color) property.Set(accentId, color);
            else Clear();
            UpdateProperty();
        }
    }

    public bool isEmpty => property.IsEmpty;

    /// <summary>The renderers show their materials' own colours again.</summary>
    public void Clear()
    {
        property.Clear();
        if (_accent is { } color) property.Set(accentId, color);
        var material = renderers.count > 0 ? renderers.datas[0].SharedMaterial : null;
        if (material != null) _mainColor = material.Color;
        UpdateProperty();
    }

    /// <summary>Also for renderers that were added later.</summary>
    public void UpdateProperty()
    {
        foreach (var renderer in renderers)
            if (renderer != null) renderer.Block = property;
    }
}
