namespace Game;

/// <summary>Announces a weather event.</summary>
public partial class NoticeGlobalEvent : Component
{
    [Saved] public TweenGroup tween;
    [Saved] public TextEx eventText_1, eventText_2;

    public void PlayTween(PageBase page, GlobalEventType type) { }
    public void ResetTween() => tween.ResetTweens();
}
