/*
 * Draws the two bars of a cutscene and prepares the groups "In" and "Out" that slide them. Both
 * bars start out of sight and move only when one of the groups is played by its name. The skip
 * button and the caption sit inside the lower bar and travel with it, and the EventScene receives
 * both.
 */
using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

/// <summary>The bars above and below a cutscene.</summary>
internal static class CutscenePage
{
    private const float BarHeight = 72, Seconds = 0.3f;

    /// <summary>How far a bar moves to be out of sight. It is drawn a little larger than it is.</summary>
    private const float Away = BarHeight + 2;

    public static void Draw(Area page, EventScene scene)
    {
        var above = Bar(page.Add("Above", 0, 0, page.Width, BarHeight, Pin.Across | Pin.Top), Away);
        var below = Bar(page.Add("Below", 0, page.Height - BarHeight, page.Width, BarHeight, Pin.Across | Pin.Bottom), -Away);
        // "Out" must end where the bars began, at 74 and -74, so that "In" can be played again
        // without a jump.
        Tweens.Once(page.Object, "In", Move(above, Away, 0, Tweens.Arrive), Move(below, -Away, 0, Tweens.Arrive));
        Tweens.Once(page.Object, "Out", Move(above, 0, Away, Tweens.Depart), Move(below, 0, -Away, Tweens.Depart));
        var skip = below.QuietButton("Skip", EventScene.SkipEvent, 1230, 5, pin: Pin.Right);
        skip.Key(MatchAction.Skip, 27, 36);
        scene.skipButton = skip.Owner;
        scene.caption = below.Text("", Styles.Title, 0, 18, page.Width, align: TextAnchor.UpperCenter, pin: Pin.Across, name: "Caption");
    }

    /// <summary>Out of sight at first.</summary>
    private static Area Bar(Area place, float away)
    {
        // The outer place stays at the edge of the screen and just this inner bar moves, so 0 is
        // its place at rest.
        var bar = place.Inside("Bar");
        bar.Transform.AnchoredPosition = new Vector2(0, away);
        bar.Inside("Ink", -2).Fill(null, UIColors.Ink);
        return bar;
    }

    /// <summary>
    /// The target is named because both bars move in one group, which sits on the page.
    /// </summary>
    private static TweenAction Move(Area bar, float from, float to, Curve curve) => new(ActionType.UIAnchoredPositionY, bar.Transform)
    {
        from = from, to = to, duration = Seconds, animationCurve = curve, realTime = true,
    };
}
