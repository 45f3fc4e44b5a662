/*
 * Builds the HUD's panels for health, clock, raft, compass and missions, along with the shades and
 * glows at the screen's edge. The methods create areas and leave the parts in fields of InGameTop
 * or of components such as PlayerStatus and RepairGauge. HudPage.Draw calls Ground and Hurt before
 * the controls, so that they lie underneath, and later hands the warning picture from Ground to
 * Status. ClockAndRaft makes one panel and lets Quest and Raft fill it from a given left edge.
 * GrowFrom also serves the stamps and the notices.
 */
namespace Game.Content;

/// <summary>The panels that always show the state of player and match.</summary>
public static class HudPanels
{
    /// <summary>
    /// Keys under which Status registers its three icons. A look-up in that sprite list has to use
    /// exactly these strings.
    /// </summary>
    private const string Ailing = "03_ingame_base_002_00", Poisoned = "03_ingame_base_002_01", Stunned = "03_ingame_base_002_02";

    /// <summary>
    /// Needs the picture that Ground returns, so Ground has to run first. The warning lies below
    /// the controls, yet PlayerStatus holds it together with the health bar.
    /// </summary>
    public static void Status(Area page, InGameTop hud, RawImageEx warning)
    {
        var panel = page.Plate(24, 24, 392, 80, Pin.TopLeft);
        var status = hud.playerStatus = panel.Add<PlayerStatus>();
        status.img_lifeWarning = warning;

        panel.Add("Rim", 8, 8, 64, 64).Fill(Art.Disc, UIColors.Gold);
        var disc = panel.Add("Role", 11, 11, 58, 58);
        // This field gets the coloured disc behind the icon, not the icon; the picture of the role
        // itself is status.img_Role on the next line.
        hud.img_PlayerTypeIcon = disc.Fill(Art.Disc, UIColors.ReefLight);
        status.img_Role = disc.Icon("ring", 11, 11, 36);
        (status.drifterIcon, status.psychopathIcon) = (Icons.Get("ring", 36), Icons.Get("mask", 36));
        hud.txt_PlayerTypeText = panel.Text("", Styles.Label, 84, 12, 100, name: "RoleName");

        var state = panel.Add("State", 194, 12, 118, 24);
        status.go_Status = state.Object;
        state.Add("Disc", -2, 0, 24, 24).Fill(Art.Disc, UIColors.Ember);
        status.img_Status = state.Icon("poison", 1, 3, 18);
        status.txt_StatusText = state.Text("", Styles.Small, 24, 3, 92, UIColors.EmberText, name: "Name");
        status.textureSpriteList = Sprites("match_states", (Ailing, "warning"), (Poisoned, "poison"), (Stunned, "stun"));

        status.txt_Hp = panel.Text("", Styles.Label, 280, 12, 100, align: TextAnchor.UpperRight, name: "Health");
        status.txt_Hp.EvenDigits = true;
        // Ends at 84 + 296 = 380, the same right edge as the health number above it (280 + 100).
        status.hpProgress = panel.Gauge(84, 44, 296, 24, 1, UIColors.Moss);
        var bed = status.hpProgress.UITransform;
        // The bar grows to the right with the player's greatest health.
        GrowFrom(bed, 0);
        // The gauge consists of two pictures: the bed on its own object and the bar on its Fill.
        // PlayerStatus gets both, and the poison loop below pulses just the bar.
        status.img_hp_bg = status.hpProgress.Get<ImageEx>();
        status.img_HpFill = status.hpProgress.Fill.Get<ImageEx>();
        (status.healthy, status.inDanger) = (UIColors.Moss, UIColors.Ember);
        status.twn_hp_bar = Tweens.Loop(status.img_HpFill, "Poison", Tweens.Pulse(status.img_HpFill, 0.5f, 0.6f));
    }

    /// <summary>
    /// The panel stands in the middle of a page 1334 wide, with 439 free on either side. The clock
    /// takes the part left of the line at 138; quest and raft share the rest, from 156 on.
    /// </summary>
    public static void ClockAndRaft(Area page, InGameTop hud)
    {
        var panel = page.Plate(439, 24, 456, 80, Pin.Top);
        var clock = hud.cmp_RemainTime = panel.Add<RemainTime>();
        clock.txt_Time = panel.Text("", Styles.PageTitle, 12, 16, 118, align: TextAnchor.UpperCenter, name: "Time");
        clock.txt_Time.EvenDigits = true;
        clock.hurryUpColor = UIColors.EmberText;
        panel.Add("Line", 138, 16, 2, 48).Fill(null, UIColors.Cream.WithAlpha(0.16f));

        Quest(panel, hud, 156);
        // The RepairGauge sits on an area of its own inside the panel and not on the panel, so the
        // gauge can be hidden while clock and quest stay.
        Raft(panel, hud.repairGauge = panel.Inside("Raft").Add<RepairGauge>(), 156);
        // Covers the very place of the gauge: it starts at 156, 44 and is 284 wide, as Raft
        // computes. It starts disabled, so the gauge shows first.
        hud.txt_RepairGaugeHidden = panel.Text("Hidden by the fog", Styles.Label, 156, 44, 284, UIColors.Sand, name: "Hidden");
        hud.txt_RepairGaugeHidden.Enabled = false;
    }

    public static void Quest(Area panel, InGameTop hud, float x)
    {
        var quest = hud.ui_QuestStatus = panel.Add<QuestStatus>();
        panel.Icon("raft", x, 14, 24, UIColors.Gold);
        // The tween moves the inner "Body" from 12 to 0, while the outer area keeps the place in
        // the panel.
        var line = panel.Add("Quest", x + 32, 13, 190, 24).Inside("Body");
        quest.txt_QuestProgress = line.Text("", Styles.Label, 0, 0, 190, name: "Text");
        quest.tw_QuestStatus = Tweens.Once(line.Object, "Change", Tweens.Rise(12, 0, 0.25f, Tweens.Arrive));
    }

    /// <summary>The gauge reaches from a place to the panel's right edge.</summary>
    public static void Raft(Area panel, RepairGauge raft, float x)
    {
        // Leaves a margin of 16 at the right. With a panel of 456 and x = 156 the gauge is 284
        // wide.
        float width = panel.Width - 16 - x;
        var area = panel.Add("Gauge", x, 44, width, 24);
        // The area was placed in the panel's coordinates. Keeping its world position lets it
        // change parent without moving, and from then on it is shown and hidden with the raft's
        // object.
        area.Object.Transform.SetParent(raft.Transform, keepWorld: true);
        // Lies 31 above the gauge, at 44 - 31 = 13, level with the quest's line.
        raft.txt_Points = area.Text("", Styles.Label, width - 120, -31, 120, UIColors.Gold, TextAnchor.UpperRight, name: "Points");
        area.Inside("Bed").Fill(Art.GaugeBed(24), UIColors.Abyss.WithAlpha(0.62f));
        // An inset of 3 on each side leaves 18 of the bed's 24 in height, and 278 of 284 in width.
        // Notches and sparks are measured from this bar.
        var bar = area.Add("Bar", 3, 3, width - 6, 18);
        raft.img_repair_bar = bar.Fill(Art.GaugeFill(24), UIColors.Gold);
        raft.repairBarCompleteColor = UIColors.Gold;
        var shine = bar.Inside("Shine").Fill(Art.GaugeShine(24));
        raft.repairProgress = raft.Add<ImageProgress>();
        raft.repairProgress.image = bar.Transform;
        raft.twn_repair_bar = Tweens.Loop(shine, "Work", Tweens.Pulse(shine, 0.4f, 0.8f));
        raft.gaugeUpdateFx = Sparks(bar);
        var notches = area.Inside("Notches");
        raft.notches = notches.Object;
        // Each notch is centred on its share of the bar: the bar starts at 3 and a notch is 2
        // wide, hence the 2 in front. For 0.25 and a width of 284 that is 2 + 69.5 = 71.5, so its
        // middle is at 72.5, a quarter along the bar.
        foreach (float notch in (float[])[0.25f, 0.5f, 0.75f]) notches.Add("Notch", 2 + notch * (width - 6), 3, 2, 18).Fill(null, UIColors.Abyss.WithAlpha(0.55f));

        var flash = area.Inside("Damage", -2);
        flash.Fill(Art.GaugeBed(24), UIColors.Ember);
        flash.Add<CanvasGroup>();
        raft.go_shipDamage = flash.Object;
        Tweens.Group(flash.Object, "Flash", Tweens.Fade(0.9f, 0, 0.5f, Tweens.Depart)).playOnCreate = true;

        var more = area.Inside("More", -2);
        more.Fill(Art.GaugeBed(24), UIColors.Gain);
        // Starts clear, so the tint over the gauge can't be seen until the "Gain" tween plays.
        more.Add<CanvasGroup>().Alpha = 0;
        // The curve climbs to 1 at 0.3 of the time and returns to 0 at the end. So the tint peaks
        // at 0.6 after 0.12 seconds and is gone after 0.4, although the fade names 0.6 as its
        // goal.
        raft.twn_UpdateRepairGaugeTween = Tweens.Once(more.Object, "Gain", Tweens.Fade(0, 0.6f, 0.4f, new Curve(new(0, 0, 4, 4), new(0.3f, 1, 0, 0), new(1, 0, -2, -2))));

        raft.txt_gaugeMax = area.Text("", Styles.Badge, 0, 3.6f, width, UIColors.Ink, TextAnchor.UpperCenter, name: "Finished");
        raft.txt_gaugeMax.Enabled = false;
        raft.twn_gaugeMaxText = Tweens.Once(raft.txt_gaugeMax.Owner, "Finished", Tweens.Scale(1.6f, 1, 0.25f, Tweens.Arrive));

        // Beside the panel: the materials that count for more at the moment
        var bonus = area.Add("Bonus", width + 28, -36, 180, 36);
        // Lines up the label and whatever icons are added to this transform later, 4 apart. The
        // label is added first and so stands in front of them.
        bonus.Add<LayoutRow>().Spacing = 4;
        var label = bonus.Add("Label", 0, 0, 72, 36);
        label.Fill(Art.Badge, UIColors.Ink.WithAlpha(0.78f));
        label.Text("Bonus", Styles.Tag, 0, 6, 72, UIColors.Gold, TextAnchor.UpperCenter);
        bonus.Object.ActiveSelf = false;
        raft.t_BonusIconGroup = bonus.Transform;
        // A pattern for the icons of the row. It gets no parent here, so it isn't part of the
        // page.
        var icon = Area.Piece("BonusIcon", 36, 36);
        icon.Fill(Art.Disc, UIColors.Ink.WithAlpha(0.78f));
        raft.bonusIconPrefab = icon.Add<FacilityBonusIcon>();
        raft.bonusIconPrefab.img_ItemIcon = icon.Add("Icon", 6, 6, 24, 24).Add<SplitAlphaImage>();
    }

    /// <summary>They fly from the end of a bar when it grows.</summary>
    private static EffectCtrl Sparks(Area bar)
    {
        const int count = 7;
        var sparks = bar.Add("Sparks", bar.Width, bar.Height / 2, 0, 0, Pin.Right);
        for (int i = 0; i < count; i++)
        {
            // Spreads seven sparks evenly round a circle. The distance goes through 18, 25 and 32,
            // and the time alternates between 0.5 and 0.65 seconds, so they don't form a neat
            // ring. Spark 4 flies 25 in 0.5 seconds at about 206 degrees.
            float turn = i * MathF.Tau / count, way = 18 + i % 3 * 7, seconds = 0.5f + i % 2 * 0.15f;
            // Shifted by half its size of 14, as the parent has no size and marks the point they
            // start from.
            var spark = sparks.Icon("spark", -7, -7, 14, UIColors.Gain);
            Tweens.Group(spark.Owner, "Fly", Tweens.Slide(0, MathF.Cos(turn) * way, seconds, Tweens.Arrive), Tweens.Rise(0, MathF.Sin(turn) * way, seconds, Tweens.Arrive),
                Tweens.Scale(1, 0, seconds, Tweens.Depart)).playOnCreate = true;
        }
        // The sparks stay hidden until something activates this object.
        sparks.Object.ActiveSelf = false;
        return sparks.Add<EffectCtrl>();
    }

    /// <summary>The mark that points to something important out of sight.</summary>
    public static Area CompassMark()
    {
        // A piece without a parent: the caller has to place it.
        var mark = Area.Piece("Compass", 56, 56);
        mark.Add<CanvasGroup>();
        var compass = mark.Add<Compass>();
        compass.recttrans = mark.Transform;
        // Gives the turning area a clear picture, because the field wants an image. The visible
        // arrow is a child of it and turns along.
        compass.img_CompassDirection = PointingDisc(mark).Fill(null, Color.Clear);
        // The order counts: 0 is the warning, 1 the raft, 2 the chest. The three icons lie on the
        // same spot.
        compass.img_CompassIcons = Array.ConvertAll((string[])["warning", "raft", "chest"], icon => (Image)mark.Icon(icon, 12, 12, 32, UIColors.Gold));
        return mark;
    }

    /// <summary>
    /// Draws nothing; it gives hud and ReadableNames the rectangle for the marks. Ground adds the
    /// ReadableNames that is looked up here, so it has to run before.
    /// </summary>
    public static void Compass(Area page, InGameTop hud)
    {
        // Below the player's role, beside the stamps, the stick and the capsules, and above the bag and the skills
        hud.rt_CompassRoot = hud.Get<ReadableNames>().marks = page.Add("Compass", 184, 204, 974, 388, Pin.Fill).Transform;
    }

    /// <summary>The list of missions. Open ones are written in black, finished ones in white.</summary>
    public static void Missions(Area page, InGameTop hud)
    {
        // Below the menu's keys and the sign of a storm, and beside the notices
        var window = page.Add("Missions", 897, 132, 413, 226, Pin.TopRight);
        // The window is closed by being clear and letting pointers through, not by being inactive.
        // Opening it takes both: alpha above 0 and BlocksRaycasts turned on.
        var group = hud.scoreListCanvasGroup = window.Add<CanvasGroup>();
        (group.Alpha, group.BlocksRaycasts) = (0, false);
        window.Inside("Body").Fill(Art.Plate, takesPointers: true);

        // Fits between the margin and the close button: 8 + 349 + 8 = 365, where that button
        // starts. Row, body, name and check are derived from it.
        const int width = 349;
        var row = Area.Piece("Mission", width, 44);
        var item = row.Add<ScoreListItem>();
        item.img_Body = row.Add("Body", 0, 2, width, 40, Pin.Across).Fill(Art.Plain(12));
        (item.openBody, item.completeBody) = (UIColors.Sand, UIColors.ReefLight);
        item.img_hoshi = row.Icon("star", 12, 11, 22, pin: Pin.Left);
        item.txt_ScoreName = row.Text("", Styles.Label, 46, 10, width - 88, pin: Pin.Across, name: "Name").Fitting();
        item.img_Done = row.Icon("check", width - 32, 12, 20, pin: Pin.Right);
        // The row above is the pattern for the list's entries. With 8 above and below, the height
        // of 210 fills the window's 226.
        hud.scoreList = window.List(8, 8, width, 210, row, pin: Pin.Fill);
        // Answers to the same action as the missions button of HudControls.Menu, whose key hud
        // keeps as missionListKey.
        window.RoundButton("close", InGameTop.CloseMissionListEvent, 365, 8, 40, pin: Pin.TopRight).Key(MatchAction.Missions, 8, 44);
    }

    /// <summary>Draws a disc with an arrow at its right. The arrow lies in the returned area, which turns around the disc.</summary>
    public static Area PointingDisc(Area mark)
    {
        // Drawn first, so the rim covers the arrow's inner end. The numbers suit a mark of 56: the
        // arrow's middle is at 16 + 12 = 28, and it starts 2 inside the right edge.
        var direction = mark.Inside("Direction");
        direction.Image(Art.Pointer, 54, 16, 18, 24, UIColors.Gold);
        mark.Inside("Rim").Fill(Art.Disc, UIColors.Gold);
        // The inset of 4 leaves a gold ring of that width from the disc beneath.
        mark.Inside("Disc", 4).Fill(Art.Disc, UIColors.Ink);
        return direction;
    }

    /// <summary>The red edge of the screen when the player is hurt. It lies over the world and below all controls.</summary>
    public static HurtEdge Hurt(Area page)
    {
        var edge = page.Inside("Hurt");
        var hurt = edge.Add<HurtEdge>();
        // The colour is clear, so the four shades stay invisible until HurtEdge raises their
        // alpha.
        var color = UIColors.Ember.WithAlpha(0);
        (hurt.left, hurt.right) = (edge.SideShade(340, color, isLeft: true), edge.SideShade(340, color, isLeft: false));
        (hurt.top, hurt.bottom) = (edge.Shade(260, color, atTop: true), edge.Shade(260, color, atTop: false));
        return hurt;
    }

    /// <summary>
    /// Everything below the controls: the area for touches, shades at the edges, and the warning that the player is badly hurt.
    /// </summary>
    public static RawImageEx Ground(Area page)
    {
        page.Add<PlayerInput>();
        page.Add<ReadableNames>();
        page.Shade(130, UIColors.Ink.WithAlpha(0.42f), atTop: true);
        page.Shade(170, UIColors.Ink.WithAlpha(0.4f), atTop: false);
        // Reaches 8 beyond the page on each side and starts with alpha 0, so nothing shows until
        // the alpha is raised.
        var warning = EdgeGlow(page.Inside("LifeWarning", -8), 0);

        // Signs in the world take touches through this.
        var world = page.Inside("World");
        world.Add<Canvas>();
        world.Add<GraphicRaycaster3D>();
        return warning;
    }

    /// <summary>A glow in ember round the screen.</summary>
    public static RawImageEx EdgeGlow(Area place, float alpha)
    {
        // A small texture is enough for a soft glow that is stretched over the place. Its shape is
        // 16 to 9.
        const int width = 64, height = 36;
        var pixels = new Color32[width * height];
        for (int i = 0; i < pixels.Length; i++)
        {
            // Distance from the middle, from nearly 0 there to nearly 1 at the edge. The remainder
            // gives the column and the whole division gives the row; the half aims at the pixel's
            // centre, which keeps both halves alike.
            float x = MathF.Abs((i % width + 0.5f) / width * 2 - 1), y = MathF.Abs((i / width + 0.5f) / height * 2 - 1);
            // The fourth powers give a rounded rectangle instead of an ellipse. Up to 0.55 the
            // result is 0, so the middle stays clear. At the middle of the right edge it is about
            // 0.7, which gives an alpha of 0.29 below; in the corners it is capped at 1, which
            // gives 0.6.
            float edge = Math.Clamp((MathF.Sqrt(x * x * x * x + y * y * y * y) - 0.55f) / 0.6f, 0, 1);
            pixels[i] = Color.White.WithAlpha(edge * edge * 0.6f);
        }
        var texture = new Texture2D(width, height) { Name = "edge_glow" };
        texture.SetPixels(pixels);
        var glow = place.Add<RawImageEx>();
        glow.Texture = texture;
        // The pixels are white, so this tint gives the colour, and its alpha multiplies theirs.
        glow.Color = UIColors.Ember.WithAlpha(alpha);
        // Touches must pass through the glow, as it covers the whole place.
        glow.RaycastTarget = false;
        return glow;
    }

    /// <summary>
    /// Gives each key its icon at size 20, in one list. Without any pairs the list is set to an
    /// empty array.
    /// </summary>
    public static TextureSpriteList Sprites(string name, params (string Key, string Icon)[] icons)
    {
        var list = new TextureSpriteList { Name = name };
        list.Set(Array.ConvertAll(icons, icon => (icon.Key, Icons.Get(icon.Icon, 20))));
        return list;
    }

    /// <summary>Fixes the side from which a rectangle grows: 0 is its left one, 1 its right one.</summary>
    public static void GrowFrom(UITransform place, float side)
    {
        // Moving the pivot alone would shift the rectangle, so the position moves by the same
        // distance. With a width of 200 and the pivot at 0.5, side 0 moves it by -100 and side 1
        // by +100. This has to come before the pivot is set: afterwards the difference would be 0
        // and the rectangle would jump.
        place.AnchoredPosition += new Vector2((side - place.Pivot.X) * place.Width, 0);
        place.Pivot = place.Pivot with { X = side };
    }
}
