namespace Quoll;

/// <summary>
/// The text of every screen: with spaced characters, a gradient, a shadow or an outline if wanted. Texts that change often
/// come in a lent builder by <see cref="SetText"/>, so that no string has to be made.
/// </summary>
public partial class TextEx : Text, IGraphicEx
{
    /// <summary>Whether masks above cut it.</summary>
    [Saved] public bool clipping;

    [Saved] public bool enableGradient, enableShadow, enableOutline, enableCharSpacing;

    /// <summary>The colour at the lower edge of each sign.</summary>
    [Saved] public Color gradientColor = Color.White;
    [Saved] public Color shadowColor = Color.Black.WithAlpha(0.5f), outlineColor = Color.Black.WithAlpha(0.5f);
    [Saved] public Vector2 shadowDisrance = new(1, -1), outlineDisrance = new(1, -1);

    /// <summary>Room between characters, in hundredths of the font size.</summary>
    [Saved] public float charSpacing;

    [Saved] private FontInfo.ParaBold paraBold;

    private StringBuilder stringBuilder;

    public RectMask2DSoft rectMask2DSoft { get; set; }

    /// <summary>Empty while the text comes from a builder.</summary>
    public override string Content
    {
        get => base.Content;
        set
        {
            if (stringBuilder is not null)
            {
                Temporary.ReleaseStringBuilder(ref stringBuilder);
                SetVerticesDirty();
                SetLayoutDirty();
            }
            base.Content = value;
        }
    }

    public int textLength => stringBuilder?.Length ?? Content.Length;

    public override Material DefaultMaterial => UIMaterials.Get(UIMaterials.Type.Font, clipping, UIMaterials.Type.Basic);

    public void SetClipping(bool b) => clipping = b;

    public bool GetClipping() => clipping;

    /// <summary>Takes over a lent builder and clears the caller's variable. False when the same is written already.</summary>
    public bool SetText(ref StringBuilder sb)
    {
        if (stringBuilder is not null && stringBuilder.Equals(sb))
        {
            Temporary.ReleaseStringBuilder(ref sb);
            return false;
        }
        Content = "";
        (stringBuilder, sb) = (sb, null);
        SetVerticesDirty();
        SetLayoutDirty();
        return true;
    }

    /// <summary>Reads the present text, from the string or the builder.</summary>
    public VariousCodeReader GetVariousCodeReader() => stringBuilder is null ? new(Content) : new(stringBuilder);

    /// <summary>Looks up how the text's font is made bold.</summary>
    public void ApplyFontInfo()
    {
        if (FontInfo.current == null) return;
        paraBold = FontStyle is FontStyle.Bold or FontStyle.BoldAndItalic
            ? Array.Find(FontInfo.current.paraBolds, info => info.font == Font)
            : null;
    }

    public override void SetClipRect(Rect rect, bool valid)
    {
        base.SetClipRect(rect, valid);
        RectMask2DSoft.CheckMaterialDirty(this);
    }

    protected override Material ModifyMaterial(Material source) =>
        clipping ? RectMask2DSoft.GetModifiedMaterial(this, source) : source;

    protected override void OnCreate()
    {
        base.OnCreate();
        ApplyFontInfo();
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        Temporary.ReleaseStringBuilder(ref stringBuilder);
    }

    /// <summary>The characters that are laid out, side by side; valid until the next text is read.</summary>
    protected virtual ReadOnlySpan<char> Characters => stringBuilder is null ? Content : UnsafeString.temporary.Get(new VariousCodeReader(stringBuilder));
}
