/*
 * Fills up to two lines with the page's strings for the event type, then plays the tween over
 * them.
 */
namespace Game;

/// <summary>Announces a weather event.</summary>
public partial class NoticeGlobalEvent : Component
{
    [Saved] public TweenGroup tween;
    [Saved] public TextEx eventText_1, eventText_2;

    public void PlayTween(PageBase page, GlobalEventType type)
    {
        Show(eventText_1, page.GetString($"STR_{type}_1"));
        Show(eventText_2, page.GetString($"STR_{type}_2"));
        tween.PlayTweens();

        static void Show(TextEx line, string text)
        {
            line.Content = text;
            // A line without text is switched off, and comes back with the next event that has
            // one.
            line.Owner.ActiveSelf = text != "";
        }
    }

    public void ResetTween() => tween.ResetTweens();
}
