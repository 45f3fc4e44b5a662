/*
 * Builds what a player presses or steers with during a match, and hands the parts to the fields of
 * InGameTop. HudPage.Draw calls Playing first, then Menu, Stamps and Watching, with one controls
 * area that fades in at the start. Playing and Watching each get their own root object and their
 * own stick from Stick, so that one set can be shown without the other. Action returns its weapon
 * picture because Playing passes it on to HudSlots.Items. Presses aren't handled here: buttons get
 * the name of an event, and keys get a MatchAction.
 */
namespace Game.Content;

/// <summary>The buttons of a match.</summary>
internal static class HudControls
{
    /// <summary>
    /// Sets the length of the array, the loop and the place of the help stamp below the others. The
    /// loop also adds its index to MatchAction.Stamp1, so a higher count needs as many successive
    /// actions there, and a taller list area.
    /// </summary>
    private const int StampCount = 4;

    /// <summary>Around the action button; the last ones form an outer ring. A match has two, which stand clear of the marks at the screen's edge.</summary>
    private static readonly Vector2[] skillPlaces = [new(1082, 638), new(1222, 488), new(1096, 516), new(964, 638), new(984, 522), new(1124, 408)];

    /// <summary>
    /// The index moves each button 64 to the right: 1126, 1190 and 1254.
    /// </summary>
    public static void Menu(Area page, InGameTop hud)
    {
        var missions = Button("missions", InGameTop.MissionListEvent, 0);
        missions.Key(MatchAction.Missions, 38, 38);
        // Key has just added this ActionKey to the button, so the look-up has to follow that call.
        hud.missionListKey = missions.Get<ActionKey>();
        Button("help", InGameTop.ToInGameHelpEvent, 1).Key(MatchAction.Help, 38, 38);
        // KeySign draws the sign at the same place as Key would, but adds a plain KeySign and no
        // ActionKey to the button.
        Area.Of(Button("flag", InGameTop.RetireEvent, 2).TargetGraphic.Owner).KeySign(MatchAction.Leave, 38, 38);

        ButtonEx Button(string icon, string sends, int i) => page.RoundButton(icon, sends, 1126 + i * 64, 24, pin: Pin.TopRight);
    }

    /// <summary>The stamps: one for each other player, and a call for help.</summary>
    public static void Stamps(Area page, InGameTop hud)
    {
        // The height is four steps of 52 for the players' stamps plus 44 for the help stamp: 252.
        var list = page.Add("Stamps", 38, 128, 136, 252, Pin.TopLeft); // their keys stand on the left edge
        var stamps = hud.ui_stampList = list.Add<StampListUI>();
        stamps.loader = list.Add<AssetLoader>();
        stamps.playerStamps = new StampObject[StampCount];
        // Stamps are 44 high and 52 apart, which leaves gaps of 8. They start at 0, 52, 104 and
        // 156, and the help stamp follows at 208.
        for (int i = 0; i < StampCount; i++) stamps.playerStamps[i] = Stamp(list, i * 52, MatchAction.Stamp1 + i);
        stamps.helpStamp = Stamp(list, StampCount * 52, MatchAction.HelpStamp);
    }

    /// <summary>The controls of players on the island.</summary>
    public static void Playing(Area page, InGameTop hud)
    {
        var playing = page.Inside("Playing");
        hud.go_InFieldPlayerButtonRoot = playing.Object;
        Stick(playing);
        // Kept until the last step, since the slots for items need the weapon picture that lies on
        // the action button.
        var action = Action(playing);
        Skills(playing, hud);
        HudSlots.Capsules(playing, hud);
        // The items go to the page itself and not into "Playing", so hiding
        // go_InFieldPlayerButtonRoot doesn't hide what is added to the page.
        HudSlots.Items(page, hud, action);
    }

    /// <summary>The controls of players aboard, and of ghosts.</summary>
    public static void Watching(Area page, InGameTop hud)
    {
        var watching = page.Inside("Watching");
        hud.go_DeadPlayerButtonRoot = watching.Object;
        // Starts hidden, while the controls of "Playing" start visible in the same region of the
        // screen.
        watching.Object.ActiveSelf = false;
        hud.go_GhostStick = Stick(watching).Object;
        // The stick has a switch of its own: showing the root alone brings up the camera's row but
        // not the stick.
        hud.go_GhostStick.ActiveSelf = false;
        // Where the skills stand ashore: no speech bubble comes there.
        hud.btn_GetOff = watching.Button("Get off", InGameTop.ClickGetOffEvent, 1088, 578, 222, ButtonKind.Secondary, pin: Pin.BottomRight);
        hud.btn_GetOff.Key(MatchAction.Use, -6, -6);
        hud.btn_GetOff.Get<ActionKey>().holdTime = ActionKey.shortHold; // players press it to board, and may be aboard already
        var row = watching.Inside("Camera");
        hud.go_DeadPlayerButtonLayout = row.Object;
        row.RoundButton("left", InGameTop.DeadCameraLeftEvent, 944, 658, 64, pin: Pin.BottomRight).Key(MatchAction.WatchPrevious, 21, 50);
        row.RoundButton("right", InGameTop.DeadCameraRightEvent, 1246, 658, 64, pin: Pin.BottomRight).Key(MatchAction.WatchNext, 21, 50);
        // Fills the space between the two round buttons with a gap of 8 on both sides: the left
        // one ends at 1008, the plate spans 1016 to 1238, and the right one starts at 1246.
        var plate = row.Plate(1016, 658, 222, 64, Pin.BottomRight);
        hud.txt_EscapeSuccessStateText = plate.Text("", Styles.Body, 0, 8, 222, align: TextAnchor.UpperCenter, lines: 2, name: "Aboard");
        // Lies exactly over the text for players aboard. Its Enabled is turned off below, so the
        // two don't overlap at the start; whoever enables one must disable the other.
        hud.txt_EscapeFailedStateText = plate.Text("", Styles.Body, 0, 8, 222, align: TextAnchor.UpperCenter, lines: 2, name: "Ghost");
        hud.txt_EscapeFailedStateText.Enabled = false;
    }

    /// <summary>
    /// Builds one stamp at height y of the list and binds it to a key. The caller stores the
    /// result, as players' stamps and the help stamp go to different fields.
    /// </summary>
    private static StampObject Stamp(Area list, float y, MatchAction action)
    {
        var (button, body) = list.Pressable("Stamp", "", 0, y, 136, 44, Art.StampPlate);
        var stamp = button.Add<StampObject>();
        stamp.btn = button;
        (stamp.offColor, stamp.offTextColor) = (Color.White.WithAlpha(0.58f), UIColors.OffText);
        stamp.group = button.Add<CanvasGroup>();
        var disc = body.Add("Disc", 8, 7, 30, 30, Pin.Left).Fill(Art.Disc, UIColors.Cream);
        stamp.icon = body.Add("Icon", 13, 12, 20, 20, Pin.Left).Add<SplitAlphaImage>();
        stamp.icon.Color = UIColors.Ink;
        stamp.text = body.Text("", Styles.Label, 46, 10, 84, pin: Pin.Left, name: "Name");
        // Has no size and gets no picture here; it gives the field an object that can be switched.
        stamp.go_PsychopathIs = body.Add("Mark", 0, 0, 0, 0).Object;
        var look = button.Add<StampLook>();
        (look.stamp, look.text, look.disc) = (stamp, stamp.text, disc);
        (look.bubble, look.room) = (button.UITransform, 62);
        // Holds the left edge in place when the width changes, so the bubble extends to the right,
        // away from the screen's edge.
        HudPanels.GrowFrom(look.bubble, 0);
        stamp.text.RichText = false;
        stamp.popTween = Tweens.Once(body.Object, "Pop", Tweens.Scale(0.9f, 1, 0.2f, Tweens.Arrive));
        // Scales from 1 to 1, so it changes no size and just takes its 0.1 seconds.
        stamp.depopTween = Tweens.Once(body.Object, "Depop", Tweens.Scale(1, 1, 0.1f));
        button.Key(action, -14, 11);
        return stamp;
    }

    /// <summary>
    /// Returns the outer area so that Watching can hide the stick by itself. Playing needs no such
    /// handle and drops the result.
    /// </summary>
    private static Area Stick(Area controls)
    {
        var place = controls.Add("Stick", 56, 526, 176, 176, Pin.BottomLeft);
        var look = place.Add<StickLook>();
        look.group = place.Add<CanvasGroup>();
        var ring = place.Add("Ring", 0, 0, 176, 176);
        ring.Fill(Art.StickRing, UIColors.Cream.WithAlpha(0.45f));
        ring.Inside("Field", 3).Fill(Art.ActionDisc, UIColors.Ink.WithAlpha(0.14f));
        // The arrow's middle is at height 80 + 8 = 88, half of the ring's 176. Turning the
        // full-size "Way" area instead of the arrow carries it round the ring, to 0, 90, 180 and
        // 270 degrees.
        for (int i = 0; i < 4; i++)
        {
            var arrow = ring.Inside("Way");
            arrow.Image(Art.Pointer, 152, 80, 12, 16, UIColors.Cream.WithAlpha(0.6f));
            arrow.Transform.LocalEuler = new Vector3(0, 0, i * 90);
        }
        ring.KeySign(MatchAction.MoveUp, 77, 7);
        ring.KeySign(MatchAction.MoveLeft, 7, 77);
        ring.KeySign(MatchAction.MoveDown, 77, 147);
        ring.KeySign(MatchAction.MoveRight, 147, 77);
        var knob = ring.Add("Knob", 48, 48, 80, 80);
        knob.Fill(Art.Disc, UIColors.Cream);
        knob.Inside("Rim", 10).Fill(Art.Ring, UIColors.Sand);
        look.ring = ring.Transform;
        look.knob = knob.Transform;
        // The space between knob and ring: (176 - 80) / 2 = 48. A knob moved that far just touches
        // the ring's edge, so this has to change along with either size.
        look.radius = 48;
        return place;
    }

    private static SplitAlphaImage Action(Area playing)
    {
        var root = playing.Add("Action", 1150, 566, 144, 144, Pin.BottomRight);
        // A negative inset makes the rim reach 4 beyond the button on each side.
        root.Inside("Rim", -4).Fill(Art.ActionDisc, UIColors.Ink.WithAlpha(0.55f));
        // As large as the body but 6 lower and drawn before it, so just a crescent shows below the
        // button.
        root.Add("Lip", 0, 6, 144, 144).Fill(Art.ActionDisc, Color.Hex("#B97B1E"));
        var body = root.Inside("Body");
        var button = root.Add<AttackButton>();
        (button.Transition, button.tweenType) = (Transition.None, ButtonEx.TweenType.Type1Multi);
        button.TargetGraphic = body.Fill(Art.ActionDisc, UIColors.Gold, takesPointers: true);
        body.Icon("hand", 30, 30, 84, UIColors.Ink).Owner.Name = "Hand";
        var weapon = body.Add("Weapon", 30, 30, 84, 84).Add<SplitAlphaImage>();
        weapon.Color = UIColors.Ink;
        button.Key(MatchAction.Attack, 61, 118);
        // A second key for the same button. Its label stays unset, because Sign is what draws a
        // sign and fills that field, and it isn't called here.
        button.Add<ActionKey>().action = MatchAction.MouseAttack;
        return weapon;
    }

    /// <summary>
    /// Builds one slot for each entry of skillPlaces. The entries are centres in page coordinates:
    /// the action button's centre is (1222, 638), so the first skill at (1082, 638) lies 140 to its
    /// left.
    /// </summary>
    private static void Skills(Area playing, InGameTop hud)
    {
        var row = playing.Inside("Skills");
        var skills = hud.ui_SkillSlotUI = row.Add<SkillSlotUI>();
        skills.loader = row.Add<AssetLoader>();
        skills.skillSlots = new SkillSlotItem[skillPlaces.Length];
        for (int i = 0; i < skillPlaces.Length; i++)
        {
            // Half the size of 80 is taken off to get from centre to corner: (1082, 638) becomes
            // (1042, 598). The index also goes to the button and selects the slot and the key, so
            // reordering skillPlaces moves skills and keys together.
            var (button, body) = row.Pressable("Skill", HudEvents.UseSkill, skillPlaces[i].X - 40, skillPlaces[i].Y - 40, 80, 80,
                Art.Disc, UIColors.Ink.WithAlpha(0.78f), i, Pin.BottomRight);
            var slot = skills.skillSlots[i] = button.Add<SkillSlotItem>();
            slot.button = button;
            slot.img_Gauge = body.Inside("Cooling", 2).Fill(Art.Disc, UIColors.Ember.WithAlpha(0.3f)).AsSector(0);
            slot.img_Icon = body.Add("Icon", 21, 8, 38, 38).Add<SplitAlphaImage>();
            slot.img_bg = body.Inside("Ring").Fill(Art.Ring, UIColors.Moss);
            (slot.usableColor, slot.unusableColor) = (UIColors.Moss, Color.Hex("#B5482D"));
            var wait = body.Inside("Wait");
            slot.go_Time = wait.Object;
            wait.Object.ActiveSelf = false;
            slot.txt_Time = wait.Text("", Styles.Tag, 0, 43, 45, align: TextAnchor.UpperRight, name: "Seconds");
            wait.Text("s", Styles.Tag, 48, 43, 20, UIColors.Sand, name: "Unit");
            var rest = body.Add("Uses", 46, -8, 62, 26);
            rest.Fill(Art.Badge, UIColors.Ink.WithAlpha(0.9f));
            slot.go_Uses = rest.Object;
            slot.txt_RestUseCount = rest.Text("", Styles.Badge, 0, 4, 19, UIColors.Gold, TextAnchor.UpperRight, name: "Number");
            rest.Text("left", Styles.Badge, 24, 4, 30, UIColors.Gold, name: "Left");
            button.Key(MatchAction.Skill1 + i, 29, 64);
            // Belongs to the button's owner and not to its body, so it doesn't move with the body.
            // Its middle, -24 + 64 = 40, is the middle of the button.
            slot.txt_Name = Area.Of(button.Owner).Text("", Styles.Tag, -24, 86, 128, align: TextAnchor.UpperCenter, name: "SkillName").Shadowed().Outlined();
        }
    }
}
