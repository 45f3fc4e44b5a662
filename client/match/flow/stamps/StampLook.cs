namespace Game;

/// <summary>
/// The look of a stamp: its text in one line, a bubble as wide as that needs, and a disc in the colour of the player who is
/// named. A bubble's disc has the speaker's colour. When he is out of sight, his name comes first, or an arrow shows the way to him.
/// </summary>
public partial class StampLook : Component
{
    [Saved] public TextEx text;
    [Saved] public Graphic disc;

    /// <summary>Null for buttons, which are all of one width.</summary>
    [Saved] public UITransform bubble;
    [Saved] public TransformTracker tracker;

    /// <summary>Hangs below the bubble, over the speaker's head.</summary>
    [Saved] public SceneObject point;

    /// <summary>A point for words, and dots for thoughts.</summary>
    [Saved] public SceneObject speech, thought;

    /// <summary>A ring round the player whom the bubble names.</summary>
    [Saved] public Graphic spot;

    /// <summary>The space beside the text.</summary>
    [Saved] public float room;

    // To the right first, then on to the left
    private static readonly string[] arrows = ["\u2192", "\u2197", "\u2191", "\u2196", "\u2190", "\u2199", "\u2193", "\u2198"];

    private string shown, said, speaker = "", arrow = "";
    private Color speakerColor;
    private bool isNamed;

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

    protected override void OnLateFrame()
    {
        disc.Color = bubble == null ? text.Color : speakerColor;
        bool isFar = tracker != null && tracker.isAtEdge;
        if (spot != null) spot.UITransform.AnchoredPosition = tracker.way;
        string way = isFar && spot.Enabled ? GetArrow(tracker.way) : "";
        if (ReferenceEquals(text.Content, shown) && isFar == isNamed && way == arrow) return;
        if (!ReferenceEquals(text.Content, shown)) said = TextMarkup.Escape(text.Content.Replace("\n", ""));
        (isNamed, arrow) = (isFar, way);
        text.Content = shown = way != "" ? tracker.way.X < 0 ? $"{way} {said}" : $"{said} {way}"
            : isFar && speaker != "" ? $"<color={speakerColor.ToHex()}>{TextMarkup.Escape(speaker)}:</color> {said}" : said;
        if (bubble == null) return;
        point.ActiveSelf = spot.Owner.ActiveSelf = !isFar;
        bubble.Width = text.PreferredWidth + room;
        // The tracker keeps all of it on the screen.
        tracker.rectTransform.Width = bubble.Width;
    }

    private static string GetArrow(Vector2 way) => arrows[(int)MathF.Round(MathF.Atan2(way.Y, way.X) / MathF.Tau * arrows.Length) & arrows.Length - 1];
}
