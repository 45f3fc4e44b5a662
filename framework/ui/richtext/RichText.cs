namespace Quoll;

/// <summary>
/// A text with marks in it: small glosses over words (ruby=GLOSS), links (link=VALUE), runs of a given width (width=UNITS),
/// and color, size, i and b. It can write itself, character by character. Marks stand in angle brackets, and there is no
/// way to write such a bracket itself.
/// </summary>
public partial class RichText : TextEx
{
    public const string RUBY_TAG = "ruby", LINK_TAG = "link", WIDTH_TAG = "width", COLOR_TAG = "color", SIZE_TAG = "size", ITALIC_TAG = "i", BOLD_TAG = "b";

    public enum TagType { Unknown, Ruby, Link, Width, Color, Size, Italic, Bold }

    [Saved] public Settings settings = new();

    /// <summary>Is told of links, and when the whole text is there.</summary>
    public IEventListener eventListener;

    [NotSaved] private State state;
    [NotSaved] private RichTextTagProcessor tagProcessor;

    // The results of the last parse
    [NotSaved] private List<TextSegment> segments;
    [NotSaved] private List<Tag> tags;
    [NotSaved] private List<Style> styles;
    [NotSaved] private StringBuilder displayText;
    [NotSaved] private int displayCount;
    [NotSaved] private Basis basis;

    /// <summary>Empty while the text comes from a builder. Another text starts writing itself at once.</summary>
    public override string Content
    {
        get => base.Content;
        set
        {
            value ??= "";
            // A builder counts as another text, even if that is to become empty.
            if (value == Content && textLength == value.Length) return;
            ForceUpdateText(value);
        }
    }

    /// <summary>True when the whole text is shown.</summary>
    public bool compelete => state.complete;

    protected override ReadOnlySpan<char> Characters =>
        displayText is null ? base.Characters : UnsafeString.temporary.Get(new VariousCodeReader(displayText));

    /// <summary>Starts over even with the same text.</summary>
    public void ForceUpdateText(string text)
    {
        base.Content = text;
        Begin();
    }

    /// <summary>Takes over a lent builder, as <see cref="TextEx.SetText"/>, and starts over if that brought another text.</summary>
    public new bool SetText(ref StringBuilder sb)
    {
        if (!base.SetText(ref sb)) return false;
        Begin();
        return true;
    }

    public void ShowImmediately()
    {
        if (!compelete) state.ToComplete(this);
    }

    public void Pause() => state.Pause(this);
    public void Resume() => state.Play(this);
    public void Restart() => state.Replay(this);

    /// <summary>Reads the marks, and breaks lines where these need it.</summary>
    public void ParseRichText()
    {
        int length = textLength;
        (segments ??= new(16)).Clear();
        (tags ??= new(8)).Clear();
        (styles ??= new(8)).Clear();
        textVertices ??= new(length * 4);
        textVertices.Clear();
        // The links belong to the old text.
        tagProcessor.PreProcess();

        RichTextPaser.RequestCharactersInTexture(this, styles);
        displayText ??= Temporary.GetStringBuilder();
        displayText.Clear().EnsureCapacity(length);
        displayCount = RichTextPaser.Parse(this, segments, tags, styles, displayText);
        basis = CurrentBasis;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (settings.playOnCreate && textLength > 0) Begin();
    }

    protected override void OnFrame() => state.UpdateSequence(this);

    protected override void OnRemove()
    {
        base.OnRemove();
        Temporary.ReleaseStringBuilder(ref displayText);
    }

    private void Begin()
    {
        state.UpdateText(this);
        state.Initialize(this);
        SetVerticesDirty();
        SetLayoutDirty();
    }

    /// <summary>All that decides where lines break. When it changes, the text is parsed again.</summary>
    private readonly record struct Basis(Font Font, int Size, FontStyle Style, Color Color, bool Wraps, float Width);

    private Basis CurrentBasis => new(Font, FontSize, FontStyle, Color, Wraps, UITransform.Rect.Width);

    [Saved]
    public partial class Settings
    {
        /// <summary>The text that content brings writes itself. Without this, only texts set later are shown.</summary>
        public bool playOnCreate;

        /// <summary>Keeps Japanese lines from beginning or ending with signs that may not stand there.</summary>
        public bool hyphenation;

        /// <summary>Distance of the glosses from their words.</summary>
        public float rubyTextOffset;

        /// <summary>In seconds; 0 shows everything at once.</summary>
        public float timePerCharacter;
        public bool disableLinkUnderline;
    }
}
