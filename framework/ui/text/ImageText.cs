namespace Quoll;

/// <summary>
/// A short text of images, one for each character: scores, counters. Numbers are shown without garbage, and for free while
/// they stay the same. Needs its pivot in the middle.
/// </summary>
public partial class ImageText : MultiImage
{
    [Saved] private ImageTextFontData m_FontData;
    [Saved] private bool m_FixedFontSize, m_FixedFontStep;
    [Saved] private Vector2 m_FontSize = new(16), m_FontScale = Vector2.One, m_FontSpace;
    [Saved] private float m_FixedFontStepWidth = 16, m_FixedFontStepAlignment = 0.5f;
    [Saved] private TextAnchor m_Alignment = TextAnchor.MiddleCenter;
    [Saved] private string m_Text = "";

    /// <summary>The signs to lay out: the text, or a number that came without one.</summary>
    [NotSaved] private List<char> m_chars;
    [NotSaved] private bool isDirty = true;

    public ImageTextFontData fontData { get => m_FontData; set => Set(ref m_FontData, value); }

    /// <summary>All characters have one size, else that of their images.</summary>
    public bool isFixedFontSize { get => m_FixedFontSize; set => Set(ref m_FixedFontSize, value); }
    public Vector2 fixedFontSize { get => m_FontSize; set => Set(ref m_FontSize, value); }

    /// <summary>All characters take the same room, so that a counter stands still.</summary>
    public bool isFixedFontStep { get => m_FixedFontStep; set => Set(ref m_FixedFontStep, value); }
    public float fixedFontStepWidth { get => m_FixedFontStepWidth; set => Set(ref m_FixedFontStepWidth, value); }

    /// <summary>Where in this room they stand, from 0 on the left to 1 on the right.</summary>
    public float fixedFontStepAlignment { get => m_FixedFontStepAlignment; set => Set(ref m_FixedFontStepAlignment, value); }

    public Vector2 fontScale { get => m_FontScale; set => Set(ref m_FontScale, value); }

    /// <summary>Between characters, and between lines.</summary>
    public Vector2 fontSpace { get => m_FontSpace; set => Set(ref m_FontSpace, value); }
    public TextAnchor alignment { get => m_Alignment; set => Set(ref m_Alignment, value); }

    /// <summary>Empty while a number is shown.</summary>
    public string text
    {
        get => m_Text;
        set
        {
            value ??= "";
            if (value == m_Text && (value != "" || m_chars is not { count: > 0 })) return;
            m_chars?.Clear();
            m_Text = value;
            Dirty();
        }
    }

    public override Texture MainTexture
    {
        get
        {
            if (m_FontData != null)
                foreach (var font in m_FontData.fonts)
                    if (font.sprite != null && font.sprite.Texture != null) return font.sprite.Texture;
            return base.MainTexture;
        }
    }

    public void SetAsciiString(in AsciiString str)
    {
        if (m_chars is not null && IsShown(in str)) return;
        m_chars ??= ObjectPool<List<char>>.Get();
        m_chars.Clear();
        m_Text = "";
        for (int i = 0; i < str.length; i++) m_chars.Add(str[i]);
        Dirty();
    }

    /// <summary>A number, padded to so many digits.</summary>
    public void SetInt(int value, int digitCount = 0, char padChar = '0') => SetAsciiString(new AsciiString(value, digitCount, padChar));

    protected override void FillMesh(UIMeshBuilder mesh)
    {
        if (isDirty) Layout();
        base.FillMesh(mesh);
    }

    protected override void OnRectChanged()
    {
        base.OnRectChanged();
        Dirty();
    }

    protected override void OnRemove()
    {
        m_chars?.Clear();
        ObjectPool<List<char>>.Release(ref m_chars);
        base.OnRemove();
    }

    // From the last character back: that is where counters change.
    private bool IsShown(in AsciiString str)
    {
        if (m_chars.count != str.length) return false;
        for (int i = str.length - 1; i >= 0; i--)
            if (m_chars.datas[i] != str[i]) return false;
        return true;
    }

    private void Set<T>(ref T field, T value)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Dirty();
    }

    private void Dirty()
    {
        isDirty = true;
        SetVerticesDirty();
        SetLayoutDirty();
    }
}
