namespace Game;

/// <summary>Tints a set of renderers and leaves their materials as they are.</summary>
public class RendererProperty
{
    /// <summary>Filled by the owner.</summary>
    public readonly List<Renderer> renderers = new();

    private readonly PropertyBlock property = new();
    private Color _mainColor = Color.White;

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

    /// <summary>The renderers show their materials' own colours again.</summary>
    public void Clear()
    {
        property.Clear();
        var material = renderers.count > 0 ? renderers.datas[0].SharedMaterial : null;
        if (material != null) _mainColor = material.Color;
        UpdateProperty();
    }

    /// <summary>Also for renderers that were added later.</summary>
    public void UpdateProperty()
    {
        for (int i = 0; i < renderers.count; i++) renderers.datas[i].Block = property;
    }
}
