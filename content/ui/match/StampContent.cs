namespace Game.Content;

/// <summary>The bubbles in which players speak during a match.</summary>
public sealed class StampContent : ContentPart
{
    public override void Build(Pack pack)
    {
        var screen = Area.Screen("StampScreen");
        // Bubbles of people behind the camera hang above the pockets. Among them they would cover one after the other as the player walks.
        screen.Transform.Fill(24, 130, 24, 130);
        screen.Add<StampScreenManager>();
        pack.Add("xor/one/ui_prefab/stampscreen", screen.Object);
        pack.Add(StampScreenManager.STAMP_TEMPLATE, Bubble());
    }

    /// <summary>It takes the place of the speaker's name.</summary>
    private static SceneObject Bubble()
    {
        var root = Area.Piece("StampObject", 136, 60);
        var stamp = root.Add<StampObject>();
        stamp.group = root.Add<CanvasGroup>();
        var tracker = root.Add<TransformTracker>();
        (tracker.rectTransform, tracker.offsetY) = (root.Transform, 1.75f);

        var bubble = root.Inside("Bubble");
        bubble.Fill(Art.Bubble);
        bubble.Add("Point", 56, 59, 24, 14, Pin.Bottom).Fill(Art.BubblePoint, UIColors.Ink);
        var disc = bubble.Add("Disc", 9, 15, 30, 30, Pin.Left);
        var plate = disc.Fill(Art.Disc, UIColors.Cream);
        stamp.icon = disc.Add("Icon", 5, 5, 20, 20).Add<SplitAlphaImage>();
        stamp.icon.Color = UIColors.Ink;
        var speaker = bubble.Text("", Styles.Small, 48, 9, 76, pin: Pin.TopLeft, name: "Speaker");
        stamp.text = bubble.Text("", Styles.Label, 48, 27, 76, pin: Pin.BottomLeft, name: "Text");
        speaker.RichText = stamp.text.RichText = false;

        // After the name of the accused player
        var mark = bubble.Add("Mark", 50, 28, 74, 24, Pin.BottomRight);
        mark.Fill(Art.Badge, UIColors.EmberDeep);
        mark.Text("did it!", Styles.Tag, 0, 0, 74, align: TextAnchor.UpperCenter);
        stamp.go_PsychopathIs = mark.Object;

        stamp.btn = root.Add<ButtonEx>();
        (stamp.btn.TargetGraphic, stamp.btn.Interactable) = (bubble.Object.Get<ImageEx>(), false);
        var look = root.Add<StampLook>();
        (look.stamp, look.text, look.disc) = (stamp, stamp.text, plate);
        (look.bubble, look.room, look.speaker, look.mark) = (root.Transform, 64, speaker, mark.Transform);
        // A player who is struck again and again says so each time: his bubble must never be too small to read.
        stamp.popTween = Tweens.Once(bubble.Object, "Pop", Tweens.Scale(0.7f, 1, 0.2f, Tweens.Overshoot));
        stamp.depopTween = Tweens.Once(bubble.Object, "Depop", Tweens.Scale(1, 0, 0.14f, Tweens.Depart));
        return root.Object;
    }
}
