using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

/// <summary>
/// The HUD of the tutorial: the parts of a real match, each from the step that explains it, and marks on the control that is
/// meant.
/// </summary>
internal static class TutorialPage
{
    public static void Draw(Area page, TutorialTop tutorial)
    {
        var warning = HudPanels.Ground(page);

        // Draws the HUD of a match, and gives its parts to this page.
        var hud = new SceneObject("HUD").Add<InGameTop>();
        HudControls.Playing(page, hud);
        HudPanels.Status(page, hud, warning);
        HudControls.Stamps(page, hud);
        hud.btn_CraftBtn.Owner.ActiveSelf = hud.ui_stampList.helpStamp.Owner.ActiveSelf = hud.ui_stampList.Owner.ActiveSelf = false;
        tutorial.playerStatus = hud.playerStatus;
        tutorial.playerTypeText = hud.txt_PlayerTypeText;
        tutorial.playerTypeImg = hud.img_PlayerTypeIcon;
        tutorial.itemSlot = hud.ui_ItemSlotUI;
        // The slots hide an item's points, because they count for a match. In the tutorial one log repairs half of the raft.
        foreach (var slot in tutorial.itemSlot.slotItems)
        {
            slot.txt_GetPoint.Color = Color.Clear;
            slot.img_Icon.UITransform.AnchoredPosition += new Vector2(14, 0); // to the middle
            slot.canvasGroup.Interactable = false; // nothing can be put down here
        }
        tutorial.capsuleSlot = hud.ui_CapsuleSlotUI;
        tutorial.skillSlot = hud.ui_SkillSlotUI;
        tutorial.stampListUI = hud.ui_stampList;
        tutorial.attackButton = page.Object.Transform.FindDeep("Action").Owner;
        tutorial.drifterColor = UIColors.ReefLight;
        tutorial.psychopathColor = UIColors.EmberDeep;
        tutorial.psychopathTextColor = UIColors.EmberText;

        Raft(page, tutorial, hud);
        (tutorial.repairPointText, tutorial.repairPointTween) = HudNotices.RepairPoints(page, "");
        var (skip, body) = page.Pressable("Skip", TutorialTop.RetireEvent, 1206, 24, 104, 48, Art.Quiet, pin: Pin.TopRight);
        body.Text("Leave", Styles.Label, 16, 12, 54, name: "Label");
        body.Image(Art.Pointer, 78, 16, 12, 16, UIColors.Cream);
        body.KeySign(MatchAction.Leave, 80, 36);
        tutorial.skipButton = skip;
        tutorial.helpButton = page.RoundButton("help", TutorialTop.ToPsychopathHelpEvent, 1190, 88, pin: Pin.TopRight);
        Marks(page, tutorial);
        Task(page, tutorial); // in front of the hand that points at the fallen one
    }

    private static void Raft(Area page, TutorialTop tutorial, InGameTop hud)
    {
        var panel = page.Plate(439, 24, 456, 80, Pin.Top);
        tutorial.repairGauge = panel.Add<RepairGauge>();
        HudPanels.Quest(panel, hud, 18);
        tutorial.questStatus = hud.ui_QuestStatus;
        tutorial.questStatus.txt_QuestProgress.Content = "Repair the raft";
        HudPanels.Raft(panel, tutorial.repairGauge, 17);
        tutorial.repairGauge.go_shipDamage.ActiveSelf = false;
    }

    /// <summary>The current task in a few words.</summary>
    private static void Task(Area page, TutorialTop tutorial)
    {
        var task = page.Add("Task", 447, 120, 440, 64, Pin.Top);
        tutorial.titleRoot = task.Object;
        var body = task.Inside("Body");
        body.Add<CanvasGroup>();
        body.Fill(Art.NoticePlate);
        body.Medallion("missions", 8, 8, 48, 30, UIColors.Gold, UIColors.Ink);
        tutorial.title = body.Text("", Styles.Name, 72, 16, 350, name: "Text");
        Tweens.Group(body.Object, "Come", Tweens.Rise(24, 0, 0.25f, Tweens.Arrive), Tweens.Fade(0, 1, 0.25f)).playOnCreate = true;
        tutorial.txtTutorialState = page.Text("", Styles.Small, 447, 190, 440, pin: Pin.Top, name: "Step");
    }

    private static void Marks(Area page, TutorialTop tutorial)
    {
        tutorial.go_AttackButtonImage = Mark(page, "AttackMark", 1150, 566, 144, Pin.BottomRight);
        tutorial.go_CapsuleButtonImage = Mark(page, "CapsuleMark", 1174, 362, 64, Pin.BottomRight);

        // Follows the one who is to be helped, as stamps do.
        var rescue = Area.Screen("RescueMark");
        rescue.Transform.SetParent(page.Transform, keepWorld: false);
        var sign = rescue.Add("Place", 667, 375, 0, 0);
        var tracker = sign.Add<TransformTracker>();
        (tracker.rectTransform, tracker.offsetY) = (sign.Transform, 0);
        Mark(sign, "Mark", -64, -64, 128, Pin.Middle); // leaves the key free that hangs on the heart
        tutorial.go_RecoverButtonImage = rescue.Object;

        var stamp = Area.Of(tutorial.stampListUI.Owner).Add("StampMark", 0, 0, 136, 44, Pin.TopLeft);
        stamp.Add("Ring", -22, -14, 136, 72).Fill(Art.MarkFrame, UIColors.Gold);
        tutorial.txt_StampButtonText = stamp.Text("", Styles.Label, 46, 10, 84, UIColors.Gold, name: "Name");
        Hand(stamp, 68, 66, isBelow: true);
        tutorial.go_StampButtonImage = stamp.Object;
    }

    /// <summary>A ring round a control, another that widens from it, and a hand above.</summary>
    private static SceneObject Mark(Area area, string name, float x, float y, float size, Pin pin)
    {
        var mark = area.Add(name, x, y, size, size, pin);
        var ring = size > 100 ? Art.MarkRing : Art.RescueRing;
        mark.Inside("Ring", -16).Fill(ring, UIColors.Gold);
        var wave = mark.Inside("Wave", -16);
        var shown = wave.Fill(ring, UIColors.Gold);
        float reach = (size + 60) / (size + 32);
        var tweens = wave.Add<TweenGroup>();
        tweens.playOnCreate = true;
        tweens.tweenArray =
        [
            new TweenAction(ActionType.LocalScale, wave.Transform) { from = Vector3.One, to = new Vector3(reach), duration = 1.2f, animType = Tween.AnimType.Loop },
            new TweenAction(ActionType.UIGraphicAlpha, shown) { from = 0.7f, to = 0f, duration = 1.2f, animType = Tween.AnimType.Loop },
        ];
        Hand(mark, size / 2, -86, isBelow: false);
        return mark.Object;
    }

    private static void Hand(Area mark, float middle, float y, bool isBelow)
    {
        var hand = mark.Add("Hand", middle - 28, y, 56, 56);
        var point = hand.Image(Art.BubblePoint, 16, isBelow ? -12 : 54, 24, 14, UIColors.Gold, name: "Point");
        if (isBelow) point.UITransform.LocalScale = new Vector3(1, -1, 1);
        hand.Medallion("hand", 0, 0, 56, 32, UIColors.Gold, UIColors.Ink);
    }
}
