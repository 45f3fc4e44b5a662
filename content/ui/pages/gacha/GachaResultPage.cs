/*
 * Defines the page that shows what a draw has brought. Define registers it and attaches the scene
 * from GachaDirection as a template. Draw lays three things over each other: the scene in a
 * monitor as large as the page, the character or capsule in front of the bottle, and the words
 * with their buttons on the left. It stores every part that changes in a field of GachaResult.
 * DrawWords comes after the character and the capsule because its tween moves them as well.
 */
namespace Game.Content;

/// <summary>What a draw has brought: words on the left, the bottle with what came out of it on the right.</summary>
public sealed class GachaResultPage : Screens
{
    protected override void Define()
    {
        Scene("Home");
        // Kept in a variable because Template needs the page to attach the scene to.
        var page = Page<GachaResult>("GachaResult", Draw).Back()
            .To(GachaResult.ToHomeEvent, "HomeTop")
            .Text("SetAvatar", "Play as {0}").Text("Leave", "Close")
            .Text("AvatarConvertToCoin", "You know each other well: {0} coins instead.")
            .Text("AvatarAddKira", "Here again! {0} more, then golden glitter.")
            .Text("AvatarAddKiraComplete", "Here again, and from now on in golden glitter!")
            .Text("SellItem", "{0} made room for it: sold for {1} coins.")
            .Text("ChangeHaveHelpAvater", "Play as {1} from now on?\n\n{0} was only lent to you.");
        Template(GachaDirection.Make(), page);
    }

    private static void Draw(Area page, GachaResult result)
    {
        page.Add<AssetLoader>();
        // Takes the presses that meet no button, so that they don't go through to what lies
        // behind.
        page.Inside("Ground").Fill(null, UIColors.Ink, takesPointers: true);
        var direction = result.cmp_DirectionMonitor = page.Inside("Direction").Add<Monitor>();
        // The bottle is as large as the page, since the character has to fit into it.
        direction.narrowestAspect = page.Width / page.Height;
        // Angle, height and distance come from GachaDirection, whose planes are tilted for just
        // this view. Other numbers here would show them askew or off the middle.
        direction.fieldOfView = GachaDirection.FieldOfView;
        direction.rotationX = GachaDirection.Pitch;
        // The background is 9.1 + 9 = 18.1 away along the line of sight, well within 24. A plane
        // put further back than that would vanish.
        direction.farClipPlane = 24;
        direction.positionY = GachaDirection.Eye.Y;
        direction.positionZ = GachaDirection.Eye.Z;
        direction.clearColor = UIColors.Ink;

        // The character stands in the bottle, whose rim hides his legs.
        var place = page.Add("Character", 686, 20, 400, 338);
        // With the pivot at the lower edge, the tween lets the character grow upwards out of the
        // bottle and not from his middle. The 169 in the next line is half the height of 338, the
        // way from the middle to that edge.
        place.Transform.Pivot = new Vector2(0.5f, 0);
        place.Transform.AnchoredPosition -= new Vector2(0, 169);
        var character = result.rewardCharaMonitor = place.Add<Monitor>();
        character.RaycastTarget = false;
        // A clear ground lets the bottle show around the character.
        character.clearColor = Color.Clear;
        character.Material = new Material(MonitorShaders.Character);
        character.fieldOfView = 11.3f;
        character.positionY = 0.8f;
        character.positionZ = -4.2f;
        result.rewardCapsuleIcon = Capsule(page);

        // Must come last of the parts: the tween reads the transforms of rewardCharaMonitor and
        // rewardCapsuleIcon, which would still be null before.
        DrawWords(page, result);
        var finish = page.Button("Skip", GachaResult.FinishEvent, 96, 429, 176, ButtonKind.Secondary, height: 80); // where "Later" stands for characters
        // Enter does the same as a press on this button.
        finish.Add<KeyPress>().Key = Key.Enter;
        (result.go_Finish, result.txt_Finish) = (finish.Owner, finish.Centred());
    }

    private static CapsuleIcon Capsule(Area page)
    {
        // On the plate that it has among the player's capsules
        var (button, body) = page.Pressable("Capsule", "", 806, 130, 160, 160, Art.CapsuleSlot);
        // Only the look of a pressable plate is wanted here, so its graphic takes no presses. The
        // plate's middle is at 806 + 80 = 886, the same as the character's at 686 + 200.
        button.TargetGraphic.RaycastTarget = false;
        var icon = button.Owner.Add<CapsuleIcon>();
        icon.iconButton = button;
        icon.img_Frame = body.Inside("Frame").Fill(Art.CapsuleOwn);
        icon.img_Icon = body.LoadedImage(30, 30, 100, 100);
        return icon;
    }

    private static void DrawWords(Area page, GachaResult result)
    {
        // Centred on the screen's height, because the tween counts from there.
        var words = page.Add("Words", 96, 135, 560, 480);
        // Lets the whole block fade as one in the tween below.
        words.Add<CanvasGroup>();
        var badge = words.Add("New", 0, 51, 76, 32);
        result.img_New = badge.Add<SplitAlphaImage>();
        result.img_New.Sprite = Art.Badge;
        result.img_New.Type = ImageType.Sliced;
        result.img_New.Color = UIColors.Gold;
        result.img_New.RaycastTarget = false;
        badge.Text("New", Styles.Label, 0, 4, 76, UIColors.Ink, TextAnchor.UpperCenter);
        result.txt_RewardName = words.Text("", Styles.Result, 0, 95, 560);
        result.txt_RewardDescription = words.Text("", Styles.Body, 0, 191, 640, UIColors.Sand, lines: 3);

        var choice = words.Add("Choice", 0, 294, 480, 80);
        // Holds "Later" and "Play" together, so one switch shows or hides the choice. "Later"
        // sends the same event as "Skip".
        result.go_SetAvatarRoot = choice.Object;
        // The block starts at 135 and this row at 294, which makes 429, the height of "Skip" on
        // the page. Move one and the other has to follow.
        choice.Button("Later", GachaResult.FinishEvent, 0, 0, 176, ButtonKind.Secondary, height: 80);
        var play = choice.Button("Play", GachaResult.SetAvatarEvent, 192, 0, 280, size: ButtonSize.Large, height: 80);
        result.txt_SetAvatar = play.Centred();
        var notice = words.Add("Notice", 0, 398, 504, 64);
        notice.Fill(Art.NoticePlate);
        notice.Icon("info", 20, 18, 28, UIColors.Gold);
        (result.go_Notify, result.txt_NotifyText) = (notice.Object, notice.Text("", Styles.Body, 62, 8, 428, lines: 2, align: TextAnchor.MiddleLeft));

        // Shoots past its goal to 1.2 at 60 percent of the time, about 0.21 seconds, then settles
        // at 1.
        var pop = new Curve(new CurveKey(0, 0, 0, 4), new CurveKey(0.6f, 1.2f, 0, 0), new CurveKey(1, 1, 0, 0));
        // One group moves words, character and capsule together. Both prizes are in it, so the
        // same tween serves whichever is shown.
        result.twn_Reward = Tweens.Once(words.Object, "Reward", Tweens.Fade(0, 1, 0.25f), Tweens.Rise(-24, 0, 0.35f, Tweens.Arrive),
            On(result.rewardCharaMonitor, Tweens.Scale(0.6f, 1, 0.35f, pop)), On(result.rewardCapsuleIcon, Tweens.Scale(0.6f, 1, 0.35f, pop)));
        // Index 0 has one star and index 2 has three.
        result.tweenRarities = [.. Enumerable.Range(1, 3).Select(rarity => Stars(page, rarity))];
    }

    /// <summary>One star after the other</summary>
    private static TweenGroup Stars(Area page, int count)
    {
        // Three stars of 48 at steps of 56 fill the width of 160 exactly. Fewer stars start at the
        // same left edge.
        var stars = page.Add("Stars" + count, 89, 326, 160, 48);
        var actions = new TweenAction[count];
        for (int i = 0; i < count; i++)
        {
            var star = stars.Icon("star", i * 56, 0, 48, UIColors.Gold);
            actions[i] = On(star, Tweens.Scale(0, 1, 0.25f, Tweens.Overshoot));
            // The third star starts after 0.24 seconds and is done at 0.49.
            actions[i].delay = i * 0.12f;
        }
        return Tweens.Once(stars.Object, "Stars", actions);
    }

    private static TweenAction On(Component target, TweenAction action)
    {
        // Changes the action it is given and returns the same one, so each target needs an action
        // of its own. That is why Scale is called once for each.
        action.targetObject = target.Transform;
        return action;
    }
}
