namespace Game;

/// <summary>
/// The look of a stamp: its text in one line, a bubble as wide as that needs, and a disc in the colour of the player who is
/// named. A bubble's disc has the speaker's colour. When he is out of sight, his name comes first. So it does over a fallen player, because the
/// bubble hangs where his name would be, and in a crowd that hides the name of a person.
/// </summary>
public partial class StampLook : Component
{
    [Saved] public TextEx text;
    [Saved] public Graphic disc;

    /// <summary>Null for buttons, which are all of one width.</summary>
    [Saved] public UITransform bubble;
    [Saved] public TransformTracker tracker;

    /// <summary>Leads from the bubble to the speaker: a point for words, dots for thoughts.</summary>
    [Saved] public SceneObject speech, thought;

    /// <summary>A ring round the player whom the bubble names.</summary>
    [Saved] public Graphic spot;

    /// <summary>The space beside the text.</summary>
    [Saved] public float room;

    private string shown, said, speaker = "";
    private Color speakerColor;
    private bool isNamed;
    private HeadSign sign;

    /// <param name="isSought">The bubble only shows where he is.</param>
    public void SetSpeaker(string name, Color color, bool isSought = false)
    {
        speaker = name;
        speakerColor = spot.Color = color;
        spot.Enabled = isSought;
        shown = null;
    }

    /// <summary>Players see which of their bubbles nobody else can read.</summary>
    public void SetThought(bool isThought)
    {
        speech.ActiveSelf = !isThought;
        thought.ActiveSelf = isThought;
    }

    protected override void OnCreate() => sign = Get<HeadSign>();

    protected override void OnLateFrame()
    {
        disc.Color = bubble == null ? text.Color : speakerColor;
        bool isFar = tracker != null && tracker.isAtEdge;
        if (spot != null)
        {
            spot.UITransform.AnchoredPosition = tracker.way;
            if (spot.Owner.ActiveSelf == isFar) spot.Owner.ActiveSelf = !isFar;
        }
        bool isToldApart = isFar || sign != null && (sign.isOfFallen && !sign.isOwn || sign.isNameHidden);
        if (ReferenceEquals(text.Content, shown) && isToldApart == isNamed) return;
        if (!ReferenceEquals(text.Content, shown)) said = TextMarkup.Escape(text.Content.Replace("\n", ""));
        isNamed = isToldApart;
        text.Content = shown = isNamed && speaker != "" && !spot.Enabled ? $"<color={speakerColor.ToHex()}>{TextMarkup.Escape(speaker)}:</color> {said}" : said;
        if (bubble == null) return;
        bubble.Width = text.PreferredWidth + room;
        // The tracker keeps all of it on the screen.
        tracker.rectTransform.Width = bubble.Width;
    }
}
