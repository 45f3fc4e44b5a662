namespace Game.Content;

/// <summary>The ring of characters on the beach, and the details of the one in the middle.</summary>
internal static class HomeCharacters
{
    private const float CellWidth = 250, Top = 48, Height = 460;

    // The lens of the stage, so that characters look as if they stood there: in the middle 4.2 away, else 7.3
    private const float Near = 4.2f, Away = 7.3f, View = 18, Pitch = 3;

    // The height on a character at which the camera looks, from any distance.
    private const float Chest = 0.62f;

    public static void DrawRing(Area page, HomeTop home)
    {
        var list = home.charaSelectList = page.Carousel<CharacterSelectList>((page.Width - CellWidth * 5) / 2, Top, CellWidth * 5, Height, Cell());
        (list.isLoop, list.focusTime) = (true, 0.25f);
        // A press on a character beside the middle turns the ring to him. A drag that begins there turns it freely.
        var beside = Area.Of(list.Owner);
        beside.Pressable("ToLeft", HomeTop.CharaSelectLeftEvent, 0, 120, CellWidth * 2, 260, null, Color.Clear);
        beside.Pressable("ToRight", HomeTop.CharaSelectRightEvent, CellWidth * 3, 120, CellWidth * 2, 260, null, Color.Clear);
    }

    /// <summary>The arrows that turn the ring, and who is in its middle.</summary>
    public static void DrawControls(Area page, HomeTop home)
    {
        // Beside the name, where they hide nobody.
        home.btn_Left = Arrow(page, "left", Key.Left, 427, HomeTop.CharaSelectLeftEvent);
        home.btn_Right = Arrow(page, "right", Key.Right, 843, HomeTop.CharaSelectRightEvent);
        var plate = DrawName(page, home);
        DrawDetail(page, home, plate);
    }

    private static Area Cell()
    {
        var cell = Area.Piece("Character", CellWidth, Height);
        var item = cell.Add<CharacterSelectListItem>();
        // The picture is wider than its cell, because hats and axes need room.
        var monitor = item.monitor = cell.Add("Monitor", -45, 0, CellWidth + 90, Height).Add<Monitor>();
        monitor.RaycastTarget = false;
        monitor.clearColor = Color.Clear;
        monitor.fieldOfView = View;
        monitor.rotationX = Pitch;
        (monitor.positionY, monitor.positionZ) = (Chest + Away * MathF.Tan(Pitch * MathF.PI / 180), -Away);
        item.zoomDistance = Away - Near;
        item.unlockCharaShader = MonitorShaders.Character;
        item.lockCharaShader = MonitorShaders.Shape;
        item.lockCharaColor = Color.Hex("#14424E");
        var (button, place) = cell.Pressable("Button", HomeTop.TapCharaEvent, 30, 120, CellWidth - 60, 260, null, Color.Clear);
        item.selectButton = button;
        item.lockImg = place.Icon("lock", (CellWidth - 60 - 32) / 2, 150, 32, UIColors.Sand).Owner;
        item.newImg = cell.Badge("New", 100, 110, isGold: true).Object;
        item.t_OtherNewPos = cell.Add("NewAside", 100, 110, 44, 28).Transform;
        item.t_CenterNewPos = cell.Add("NewInMiddle", 20, 90, 44, 28).Transform;
        return cell;
    }

    private static CycleDownableButton Arrow(Area page, string icon, Key key, float x, string sends)
    {
        var root = page.Add(icon, x, 536, 64, 64, Pin.Bottom);
        var body = root.Inside("Body");
        var button = root.Add<CycleDownableButton>();
        button.clickEventName = sends;
        button.longDownEventName = sends;
        button.Transition = Transition.None;
        button.TargetGraphic = body.Fill(Art.RoundButton(64), takesPointers: true);
        button.tweenType = ButtonEx.TweenType.Type1Multi;
        button.Add<KeyPress>().Key = key;
        body.Icon(icon, 14, 14, 36);
        return button;
    }

    private static Area DrawName(Area page, HomeTop home)
    {
        var plate = page.Plate(503, 528, 328, 80, Pin.Bottom);
        // Name and stars stand side by side, together in the middle.
        var line = plate.Add("Line", 0, 10, 328, 36);
        var row = line.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (14, TextAnchor.MiddleCenter);
        home.txt_CharaName = line.Text("", Styles.Title, 0, 2, 120, name: "Name");
        home.txt_CharaName.Owner.Add<TextWidth>();
        home.cmp_Rarity = line.RarityStars(0, 8);
        return plate;
    }

    /// <summary>
    /// What the character can do opens at the right edge, below the signs of those who stand there; a word about it stands under his
    /// name at all times.
    /// </summary>
    private static void DrawDetail(Area page, HomeTop home, Area plate)
    {
        var abilities = page.Plate(870, 412, 440, 120, Pin.BottomRight);
        var detail = home.cmp_CharaDetail = Abilities(abilities, chartRadius: 38, new Vector2(140, 71), new Vector2(254, 10), Styles.Label);
        var words = plate.Add("Job", 16, 46, 296, 24);
        detail.go_JobDescriptRoot = words.Object;
        detail.txt_JobDescript = words.Text("", Styles.Body, 0, 0, 296, UIColors.Sand, TextAnchor.UpperCenter);
    }

    /// <summary>
    /// What a character can do, all but a word about his job: a chart at the top of the plate, and his trade where there is
    /// room.
    /// </summary>
    public static CharaDetail Abilities(Area panel, float chartRadius, Vector2 chartMiddle, Vector2 job, TextStyle labels)
    {
        var detail = panel.Add<CharaDetail>();
        DrawChart(panel, detail, chartRadius, chartMiddle, labels);

        var name = panel.Add("JobName", job.X, job.Y, 220, 32, Pin.TopLeft);
        detail.go_JobNameRoot = name.Object;
        detail.icon_AvatarJob = name.JobSign(0, 4, 24, UIColors.Gold);
        detail.txt_JobName = name.Text("", Styles.Label, 34, 4, 180);
        var weapon = panel.Add("JobWeapon", job.X, job.Y + 42, 220, 48, Pin.TopLeft);
        detail.go_JobWeaponRoot = weapon.Object;
        detail.txt_JobWeaponText = weapon.Text("", labels, 0, 0, 220, UIColors.Sand);
        detail.txt_JobWeapon = weapon.Text("", Styles.Label, 0, labels.Line + 2, 220);
        return detail;
    }

    private static void DrawChart(Area panel, CharaDetail detail, float radius, Vector2 middle, TextStyle labels)
    {
        var chart = panel.Add("Chart", middle.X - radius, middle.Y - radius, radius * 2, radius * 2, Pin.TopLeft).Add<RadarChart>();
        chart.Color = UIColors.Gold.WithAlpha(0.85f);
        chart.frameColor = UIColors.Cream.WithAlpha(0.35f);
        chart.frameWidth = 2;
        chart.RaycastTarget = false;
        detail.cmp_StatusChart = chart;
        detail.statusValueLabels = [.. Enumerable.Range(0, 5).Select(Label)];

        // A label beside a corner of the chart, clockwise from the top
        TextEx Label(int corner)
        {
            const float width = 100, gap = 7;
            float up = labels.Line / 2f;
            var (x, y) = float.SinCos(corner * float.Tau / 5);
            Vector2 at = middle + new Vector2(x, -y) * radius;
            return corner switch
            {
                0 => panel.Text("", labels, at.X - width / 2, at.Y - up * 2 - 2, width, align: TextAnchor.UpperCenter, pin: Pin.TopLeft),
                1 or 2 => panel.Text("", labels, at.X + gap, at.Y - up, width, pin: Pin.TopLeft),
                _ => panel.Text("", labels, at.X - gap - width, at.Y - up, width, align: TextAnchor.UpperRight, pin: Pin.TopLeft),
            };
        }
    }
}
