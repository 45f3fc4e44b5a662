namespace Game.Content;

/// <summary>The bubbles in which players speak during a match.</summary>
public sealed class StampContent : ContentPart
{
    public override void Build(Pack pack)
    {
        var screen = Area.Screen("StampScreen");
        // Bubbles of players out of sight stay at the edge of this area, beside the panels and buttons.
        screen.Transform.SizeDelta = new Vector2(-248, -112) * 2;
        screen.Add<StampScreenManager>();
        pack.Add("xor/one/ui_prefab/stampscreen", screen.Object);
        pack.Add(StampScreenManager.STAMP_TEMPLATE, Bubble());
    }

    /// <summary>The game places this object where the bubble's point belongs.</summary>
    private static SceneObject Bubble()
    {
        var root = Area.Piece("StampObject", 136, 44);
        var stamp = root.Add<StampObject>();
        stamp.group = root.Add<CanvasGroup>();
        var tracker = root.Add<TransformTracker>();
        tracker.rectTransform = root.Transform;

        var spot = root.Add("Place", 46, 10, 44, 44).Inside("Spot").Fill(Art.RingGauge);

        // Above the name plate
        tracker.pictureY = 50;
        var bubble = root.Add("Bubble", 0, -tracker.pictureY, 136, 44);
        bubble.Fill(Art.Bubble);
        // The code turns it at its upper end and stretches it as far as the speaker.
        var point = bubble.Add("Point", 56, 43, 24, 14);
        point.Transform.Pivot = new Vector2(0.5f, 1);
        var speech = point.Inside("Speech").Fill(Art.BubblePoint, UIColors.Ink);
        var thought = point.Image(Art.ThoughtDots, 0, 3, 24, 28, UIColors.Ink, Pin.Top, "Thought");
        var disc = bubble.Add("Disc", 7, 7, 30, 30, Pin.Left);
        var plate = disc.Fill(Art.Disc, UIColors.Cream);
        stamp.icon = disc.Add("Icon", 5, 5, 20, 20).Add<SplitAlphaImage>();
        stamp.icon.Color = UIColors.Ink;
        stamp.text = bubble.Text("", Styles.Label, 46, 10, 76, pin: Pin.Left, name: "Text");

        var mark = bubble.Add("Mark", 124, -15, 34, 34, Pin.Right);
        mark.Inside("Rim", -3).Fill(Art.Disc, UIColors.Ink);
        mark.Inside("Disc").Fill(Art.Disc, UIColors.EmberDeep);
        mark.Icon("mask", 6, 6, 22);
        stamp.go_PsychopathIs = mark.Object;

        stamp.btn = root.Add<ButtonEx>();
        (stamp.btn.TargetGraphic, stamp.btn.Interactable) = (bubble.Object.Get<ImageEx>(), false);
        var look = stamp.look = root.Add<StampLook>();
        look.text = stamp.text;
        look.disc = plate;
        look.bubble = bubble.Transform;
        look.room = 62;
        look.spot = spot;
        look.tracker = tracker;
        (look.speech, look.thought) = (speech.Owner, thought.Owner);
        var sign = stamp.sign = root.Add<HeadSign>();
        sign.kind = HeadSign.Kind.Bubble;
        sign.body = bubble.Transform;
        sign.area = bubble.Transform;
        (sign.point, sign.tracker) = (point.Transform, tracker);
        (sign.mark, sign.markReach) = (mark.Object, new Vector2(25, 18));
        // Who is struck again and again says so again and again: his bubble must never be too small to read.
        stamp.popTween = Tweens.Once(bubble.Object, "Pop", Tweens.Scale(0.7f, 1, 0.2f, Tweens.Overshoot));
        stamp.depopTween = Tweens.Once(bubble.Object, "Depop", Tweens.Scale(1, 0, 0.14f, Tweens.Depart));
        return root.Object;
    }
}
