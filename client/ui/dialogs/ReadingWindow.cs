namespace Game;

/// <summary>Makes a window as high as the text in it, as far as the screen has room. What doesn't fit scrolls.</summary>
public partial class ReadingWindow : UIComponent
{
    /// <summary>The scrolling text. Pages of the web have none and set its height.</summary>
    [Saved] public UITransform text;
    [Saved] public float textHeight;

    /// <summary>What the window needs besides the text, and what it leaves free above and below.</summary>
    [Saved] public float frameHeight, margins;

    public void Fit()
    {
        float most = ((UITransform)Transform.Parent).Rect.Height - margins, height = float.Min(most, frameHeight + (text != null ? text.Rect.Height : textHeight));
        if (UITransform.Height != height) UITransform.Height = height;
    }

    protected override void OnLateFrame() => Fit();
}
