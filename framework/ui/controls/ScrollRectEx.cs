/*
 * Scrolling, dragging and a bar that is highlighted or pressed all restart one timer, and each
 * late frame turns what is left of its fade into the alpha of both bar groups. The timer waits for
 * the content to rest, spends the delay, then the fade. While automatic fading is on, the late
 * frame overwrites any alpha set elsewhere; while it is off, the timer has no effect on the bars.
 */
namespace Quoll;

/// <summary>
/// A scroll view whose bars stay in sight while the content moves or the mouse is on them, and fade out a while afterwards.
/// </summary>
public partial class ScrollRectEx : ScrollView
{
    public static float defaultTimeToFadeOut = 1, defaultFadeOutTime = 0.25f;

    /// <summary>Seconds before the fade-out begins, and its duration.</summary>
    public float timeToFadeOut, fadeOutTime;

    [Saved] public CanvasGroup horizontalScrollbarGroup, verticalScrollbarGroup;
    [Saved] private bool _autoFadeOutScrollbar;

    /// <summary>
    /// Starts zeroed, so with fading already on in the saved data the bars get alpha 0 until
    /// something restarts it.
    /// </summary>
    [NotSaved] private ScrollBarFadeOutTimer fadeOutTimer;

    public bool autoFadeOutScrollbar
    {
        get => _autoFadeOutScrollbar;
        set
        {
            if (value == _autoFadeOutScrollbar) return;
            _autoFadeOutScrollbar = value;
            if (value) RestartTimer();
            else SetScrollbarAlpha(1);
        }
    }

    public void SetScrollbarAlpha(float alpha)
    {
        if (horizontalScrollbarGroup != null) horizontalScrollbarGroup.Alpha = alpha;
        if (verticalScrollbarGroup != null) verticalScrollbarGroup.Alpha = alpha;
    }

    public override void OnScroll(PointerData data)
    {
        base.OnScroll(data);
        ShowScrollbars();
    }

    public override void OnBeginDrag(PointerData data)
    {
        base.OnBeginDrag(data);
        RestartTimer();
    }

    public override void OnDrag(PointerData data)
    {
        base.OnDrag(data);
        RestartTimer();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        timeToFadeOut = defaultTimeToFadeOut;
        fadeOutTime = defaultFadeOutTime;
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        if (!_autoFadeOutScrollbar) return;
        // Refilling before the update keeps a held bar opaque, as a positive delay is spent before
        // the fade.
        if (IsInHand(HorizontalBar) || IsInHand(VerticalBar)) RestartTimer();
        fadeOutTimer.Update(Velocity, Time.Delta);
        SetScrollbarAlpha(fadeOutTimer.fadeOutRemaining / fadeOutTime);
    }

    protected void ShowScrollbars()
    {
        SetScrollbarAlpha(1);
        RestartTimer();
    }

    private static bool IsInHand(Scrollbar bar) => bar != null && (bar.IsHighlighted || bar.IsPressed);

    private void RestartTimer() => fadeOutTimer.BeginDragOrScroll(timeToFadeOut, fadeOutTime);

    /// <summary>Waits until the content rests, then for the delay, then counts down the fade.</summary>
    public struct ScrollBarFadeOutTimer
    {
        private float timeToFadeOut, fadeOutTime;
        private bool waitScrollStop;

        public readonly float fadeOutRemaining => fadeOutTime;

        public void BeginDragOrScroll(float wait, float fade)
        {
            timeToFadeOut = wait;
            fadeOutTime = fade;
            waitScrollStop = true;
        }

        public void Update(Vector2 velocity, float dt)
        {
            // Speed counts only until the first rest; later movement pauses nothing unless the
            // timer is restarted.
            if (waitScrollStop && velocity != Vector2.Zero) return;
            waitScrollStop = false;
            // With a delay of 1, a fade of 0.25 and steps of 0.125, eight updates use up the
            // delay, the ninth gives alpha 0.5 and the tenth 0.
            if (timeToFadeOut > 0) timeToFadeOut -= dt;
            else fadeOutTime = float.Max(fadeOutTime - dt, 0);
        }
    }
}
