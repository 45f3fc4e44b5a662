/*
 * Builds the card that shows one player after a match, small for a row of cards or large for the
 * detail page. Either factory makes a private card on the given place and calls the Draw steps,
 * which add areas under one root and store the parts in a shared InGamePlayerMonitorItem. That
 * item is what the caller gets; the card itself is needed only while building. DrawPicture has to
 * come first, because the texts, tags and button belong over its grounds.
 */
namespace Game.Content;

/// <summary>A player after the match: alive in a picture, below it who he is and what he has scored.</summary>
internal sealed class ResultCard
{
    private readonly Area root;
    private readonly InGamePlayerMonitorItem item;

    private ResultCard(Area place)
    {
        item = place.Add<InGamePlayerMonitorItem>();
        root = place.Inside("Card");
        item.go_UIRoot = root.Object;
    }

    /// <summary>One of five cards side by side, with the player's title below.</summary>
    public static InGamePlayerMonitorItem Small(Area place)
    {
        var card = new ResultCard(place);
        card.DrawPicture(place.Width, 344, 232, feet: 220);
        card.DrawName(card.root, 239, Styles.Name);
        card.DrawScore(card.root, 279);
        // The body and the button both end at 344, so the title at 354 stands below the card and
        // isn't part of what can be pressed.
        card.DrawTitle(card.root, 354);
        card.DrawTags(8, 232);
        card.DrawButton(InGameResult.ToDetailEvent, 344, 232);
        return card.item;
    }

    /// <summary>A single card beside the player's details.</summary>
    public static InGamePlayerMonitorItem Large(Area place)
    {
        var card = new ResultCard(place);
        card.DrawPicture(place.Width, place.Height, 414, feet: 392);
        // A place of 360 by 582 leaves 336 by 168 here. The column sets the heights, so the zeros
        // passed below don't matter, and the lines stack in the order in which they are added:
        // name, title, points.
        var lines = card.root.Add("Lines", 12, 414, place.Width - 24, place.Height - 414, Pin.Across);
        var column = lines.Add<LayoutColumn>();
        (column.Spacing, column.Alignment) = (4, TextAnchor.MiddleCenter);
        card.DrawName(lines, 0, Styles.Title);
        card.DrawTitle(lines, 0);
        var score = lines.Add("Points", 0, 0, lines.Width, 66, Pin.Across);
        card.DrawScore(score, 0);
        score.Text("Score", Styles.Label, 0, 42, lines.Width, UIColors.Sand, TextAnchor.UpperCenter, Pin.Across, name: "Caption");
        card.DrawTags(16, 414);
        card.DrawButton("", place.Height, 414);
        return card.item;
    }

    private void DrawPicture(float width, float height, float picture, float feet)
    {
        var body = root.Add("Body", 0, 0, width, height, Pin.Across);
        // Three grounds fill the same body, later ones over earlier ones. The item gets only Own
        // and Best, so Other is what shows when both are off.
        body.Inside("Other").Fill(Art.ResultOther);
        item.img_SelfBG = body.Inside("Own").Fill(Art.ResultOwn);
        item.img_MVP = body.Inside("Best").Fill(Art.ResultBest);
        item.mvpFx = Sparks(root, width, picture);
        root.Image(Art.FlatDisc, width * 0.2f, feet - width * 0.045f, width * 0.6f, width * 0.09f, UIColors.Ink.WithAlpha(0.45f), name: "Shadow");
        var monitor = item.mnt_Monitor = root.Add("Monitor", 4, 4, width - 8, picture - 4, Pin.Across).Add<Monitor>();
        monitor.RaycastTarget = false;
        // With a clear ground, the card's colours and the sparks show around the player.
        monitor.clearColor = Color.Clear;
        monitor.fieldOfView = 49;
        monitor.positionY = 1;
        var caption = root.Add("Caption", 2, picture, width - 4, height - picture - 2, Pin.Across);
        caption.Fill(Art.CaptionPlate);
    }

    private void DrawName(Area area, float y, TextStyle style)
    {
        item.txt_NamePlateText = area.Text("", style, 4, y, area.Width - 8, align: TextAnchor.UpperCenter, pin: Pin.Across, name: "Name").Fitting();
        // A name appears just as it is spelled, so markup typed into it neither colours nor
        // resizes the text.
        item.txt_NamePlateText.RichText = false;
    }

    private void DrawScore(Area area, float y)
    {
        item.txt_Score = area.Text("0", Styles.PageTitle, 0, y, area.Width, align: TextAnchor.UpperCenter, pin: Pin.Across, name: "Score");
        (item.scoreColor, item.bestScoreColor) = (UIColors.Cream, UIColors.Gold);
    }

    /// <summary>Rank and title, together in the middle.</summary>
    private void DrawTitle(Area area, float y)
    {
        var line = area.Add("TitlePlace", 0, y, area.Width, 32, Pin.Across);
        var row = line.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (8, TextAnchor.MiddleCenter);
        item.com_UserRankColor = line.RankSign(0, 0, 32);
        item.com_UserTitle = line.TitleSign(0, 0);
    }

    /// <summary>
    /// The role stands below, so that the face stays free. A fallen player lies there, so the other tags stand above.
    /// </summary>
    private void DrawTags(float margin, float picture)
    {
        var fate = root.Add("Fate", margin, margin, root.Width - margin * 2, 72, Pin.Across);
        fate.Add<LayoutColumn>().Spacing = 8;
        item.go_MVPTag = fate.Tag("crown", "MVP", 0, 0, UIColors.Gold).Object;
        item.img_Skull = fate.Tag("skull", "Fallen", 0, 0, Color.Hex("#C9D2CF")).Object.Get<ImageEx>();
        var own = Corner("Own", margin, TextAnchor.MiddleRight);
        item.go_SelfTag = own.Tag("star", "You", 0, 0, UIColors.Foam).Object;
        // The role's line is 32 high and ends 8 above the picture's lower edge: on the small card
        // it runs from 192 to 224 of 232.
        var role = Corner("Role", picture - 40, TextAnchor.MiddleLeft);
        item.go_PsychopassTag = role.Tag("mask", "Psychopath", 0, 0, UIColors.EmberDeep, Color.White).Object;

        Area Corner(string name, float y, TextAnchor side)
        {
            var corner = root.Add(name, margin, y, root.Width - margin * 2, 32, Pin.Across);
            corner.Add<LayoutRow>().Alignment = side;
            return corner;
        }
    }

    private void DrawButton(string sends, float height, float picture)
    {
        var (button, body) = root.Pressable("Detail", sends, 0, 0, root.Width, height, null, Color.Clear, pin: Pin.Across);
        (item.btn_ToDetail, item.img_ToDetailImage) = (button, body.Icon("search", root.Width - 28, picture - 34, 20, UIColors.Cream.WithAlpha(0.7f), Pin.Right));
    }

    /// <summary>Sparks that rise behind the best player.</summary>
    private static EffectCtrl Sparks(Area root, float width, float height)
    {
        const int count = 9;
        // Brightness starts at nothing, is full after 30% of the time and fades to nothing at the
        // end, so the jump back to the bottom in each loop isn't seen.
        var glimmer = new Curve(new CurveKey(0, 0, 4, 4), new CurveKey(0.3f, 1, 0, 0), new CurveKey(1, 0, -2, -2));
        var sparks = root.Add("Sparks", 0, 0, width, height, Pin.Across);
        for (int i = 0; i < count; i++)
        {
            // Spread so that no two look alike
            float at = (i * 0.382f + 0.1f) % 1, size = 10 + i * 7 % 12, seconds = 2.2f + i * 5 % 7 * 0.2f;
            var spark = sparks.Icon("spark", 12 + at * (width - 24 - size), 0, size, UIColors.Gain.WithAlpha(0), Pin.BottomLeft);
            // The anchor moves from the left edge to the share at of the width, and the next line
            // takes the same distance off the position. The spark stays where it was drawn, but
            // keeps its share of the width when the card is stretched. For i = 1, at is 0.482,
            // which on a card 232 wide makes about 112.
            spark.UITransform.AnchorMin = spark.UITransform.AnchorMax = new Vector2(at, 0);
            spark.UITransform.AnchoredPosition -= new Vector2(at * width, 0);
            // Both tweens need the same duration and delay, or brightness and height would drift
            // apart. Spark 1 takes 3.2 seconds and starts 0.3 late.
            Tweens.Group(spark.Owner, "Rise",
                new TweenAction(TweenAction.ActionType.UIAnchoredPositionY)
                {
                    from = 24f, to = height * 0.85f, duration = seconds, delay = i * 0.3f, animType = Tween.AnimType.Loop,
                },
                new TweenAction(TweenAction.ActionType.UIGraphicAlpha)
                {
                    from = 0f, to = 1f, duration = seconds, delay = i * 0.3f, animType = Tween.AnimType.Loop, animationCurve = glimmer,
                })
                .playOnCreate = true;
        }
        var effect = sparks.Add<EffectCtrl>();
        effect.flags = EffectCtrl.Flag.IsLoop;
        return effect;
    }
}
