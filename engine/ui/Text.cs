namespace Engine;

/// <summary>Writes a text into the rectangle.</summary>
public partial class Text : Graphic
{
    [Saved] private string text = "";
    [Saved] private Font? font;
    [Saved] private int fontSize = 22, minSize = 10, maxSize = 40;
    [Saved] private FontStyle fontStyle;
    [Saved] private TextAnchor alignment;
    [Saved] private float lineSpacing = 1;
    [Saved] private bool wraps = true, bestFit, richText = true, evenDigits;

    private TextGenerator? generator, layoutGenerator;

    /// <summary>The text.</summary>
    public virtual string Content
    {
        get => text;
        set => Set(ref text, value ?? "");
    }

    /// <summary>The standard one unless set.</summary>
    public Font Font { get => font != null ? font : Font.Standard; set => Set(ref font, value); }
    public int FontSize { get => fontSize; set => Set(ref fontSize, value); }
    public FontStyle FontStyle { get => fontStyle; set => Set(ref fontStyle, value); }
    public TextAnchor Alignment { get => alignment; set => Set(ref alignment, value); }

    /// <summary>Distance of the lines as a multiple of the font's own.</summary>
    public float LineSpacing { get => lineSpacing; set => Set(ref lineSpacing, value); }

    /// <summary>Breaks lines at the right edge; else they run over it.</summary>
    public bool Wraps { get => wraps; set => Set(ref wraps, value); }

    /// <summary>Uses the largest font size between <see cref="MinSize"/> and <see cref="MaxSize"/> at which the whole text fits.</summary>
    public bool BestFit { get => bestFit; set => Set(ref bestFit, value); }
    public int MinSize { get => minSize; set => Set(ref minSize, value); }
    public int MaxSize { get => maxSize; set => Set(ref maxSize, value); }

    /// <summary>Understands the marks b, i, size and color.</summary>
    public bool RichText { get => richText; set => Set(ref richText, value); }

    /// <summary>All digits take the same room, so that a number that counts stands still.</summary>
    public bool EvenDigits { get => evenDigits; set => Set(ref evenDigits, value); }

    /// <summary>Lays out the text that is drawn.</summary>
    public TextGenerator Generator => generator ??= new TextGenerator();

    /// <summary>For measuring, so that the drawn layout stays as it is.</summary>
    public TextGenerator LayoutGenerator => layoutGenerator ??= new TextGenerator();

    /// <summary>The size that the text needs: in one line, and in lines as wide as the rectangle.</summary>
    public virtual float PreferredWidth => LayoutGenerator.GetPreferredWidth(text, GetSettings(default)) / ScaleFactor;
    public virtual float PreferredHeight =>
        LayoutGenerator.GetPreferredHeight(text, GetSettings(new Vector2(UITransform.Rect.Width, 0))) / ScaleFactor;

    /// <summary>Pixels for each unit: glyphs are made that much larger, so that they are sharp on the screen.</summary>
    public float ScaleFactor => Canvas is { } canvas ? canvas.ScaleFactor : 1;

    public override Texture? MainTexture => Font.Texture;

    /// <summary>The layout settings of this text for a rectangle of the given size.</summary>
    public TextSettings GetSettings(Vector2 size) => new()
    {
        Font = Font,
        Size = fontSize,
        Style = fontStyle,
        Alignment = alignment,
        LineSpacing = lineSpacing,
        Wraps = wraps,
        BestFit = bestFit,
        MinSize = minSize,
        MaxSize = maxSize,
        RichText = richText,
        EvenDigits = evenDigits,
        Color = Color,
        Pivot = UITransform.Pivot,
        Rect = size,
        ScaleFactor = ScaleFactor,
    };

    internal override bool SnapsToPixels => true;

    protected override void FillMesh(UIMeshBuilder mesh)
    {
        var settings = GetSettings(UITransform.Rect.Size);
        Generator.Generate(text, settings);
        float toUnits = 1 / settings.ScaleFactor;
        var vertices = Generator.Vertices;
        for (int i = 0; i + 3 < vertices.Length; i += 4)
        {
            ref readonly var upperLeft = ref vertices[i];
            ref readonly var lowerRight = ref vertices[i + 2];
            if (upperLeft.Position == lowerRight.Position) continue;
            var quad = Rect.FromCorners(upperLeft.Position.X, lowerRight.Position.Y, lowerRight.Position.X, upperLeft.Position.Y);
            mesh.AddQuad(
                new Rect(quad.Min * toUnits, quad.Size * toUnits), upperLeft.Color,
                new Vector4(upperLeft.UV0.X, lowerRight.UV0.Y, lowerRight.UV0.X, upperLeft.UV0.Y));
        }
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        SetVerticesDirty();
        SetLayoutDirty();
    }
}
