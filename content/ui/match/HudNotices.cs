using ActionType = Quoll.TweenAction.ActionType;

namespace Game.Content;

/// <summary>The HUD's notices: one or two lines in the upper middle, for some seconds.</summary>
internal static class HudNotices
{
    private const float X = 447, Upper = 120, Lower = 192, Width = 440, Height = 64;
    private static readonly Color winColor = UIColors.Gold, loseColor = UIColors.EmberText;

    public static void Draw(Area page, InGameTop hud)
    {
        var all = page.Inside("Notices");
        hud.go_NotifyGroup = all.Object;

        // All notices but the referee's lie in one place, the most important one in front. When it folds up, one behind it shows.
        var place = all.Add("Upper", X, Upper, Width, Height, Pin.Top);
        // They wait while the player reads his role there.
        var role = hud.tw_NoticePlayerTypeTween;
        var read = role.tweenArray[0];
        role.tweenArray = [read, new TweenAction(read) { actionType = ActionType.SceneObjectActive, targetObject = place.Object, from = 1f, to = 0f }];
        // High up, clear of the thing and its sign: a chest has plates on the ground, and the sign of a bed hangs over it.
        (hud.txt_GimmickMessage, var thing) = Say(place, "Thing", "info", UIColors.Shoal, 4);
        hud.go_NoticeGimmickMessageTween = thing.Owner;
        thing.groupName = "Open";
        Tweens.Once(thing.Owner, "Close"); // whoever rests there for long needs it no longer, so it goes by itself
        (hud.go_NoticeCoopTween, hud.txt_CoopText) = Stay(place, "Together", "friends", UIColors.Shoal);
        (hud.txt_BreakSlotMessage, hud.tw_NoticeBreakSlotTween) = Say(place, "Broken", "hammer", UIColors.Shoal);
        (hud.txt_DeadCause, hud.tw_NoticeDeadCauseTween) = Say(place, "DeadCause", "skull", UIColors.Ember, 8); // the camera shows only himself for the first four seconds
        hud.txt_DeadCause.RichText = false; // names of players are shown as they are
        var mission = hud.tw_NoticeMissionTween = all.Add("MissionDone", 0, 0, 0, 0).Add<NoticeMission>();
        (mission.missionText, mission.tween) = Say(place, "Mission", "star", UIColors.Gold, lines: 2);
        (var bonus, hud.tw_NoticeFacilityBonusTween) = Say(place, "Bonus", "raft", UIColors.Gold, 3);
        bonus.Content = "Materials count for more at the raft now";
        var weather = Place(place, "Weather", "bolt", UIColors.Ember);
        var weatherNotice = hud.tw_NoticeGlobalEventTween = weather.Add<NoticeGlobalEvent>();
        (weatherNotice.eventText_1, weatherNotice.eventText_2) = Lines(weather);
        weatherNotice.tween = Tweens.Notice(weather, "Notice", 4);
        var ready = Place(place, "RaftComplete", "raft", UIColors.Gold);
        var (isReady, waits) = Lines(ready);
        (isReady.Content, waits.Content) = ("The raft is ready to sail!", "It won't wait for long.");
        hud.tw_NoticeCompleteRepair = Tweens.Notice(ready, "Notice", 4);
        (hud.txt_RemainTime, hud.tw_NoticeRemainTimeTween) = Say(place, "RemainTime", "clock", UIColors.Ember);
        hud.go_LoadingWait = Waiting(place, "Others", "Waiting for the others…");
        Connection(place);

        var referee = Place(all.Add("Lower", X, Lower, Width, Height, Pin.Top), "Referee", "info", UIColors.Shoal);
        (hud.txt_NoticeNotOperationCause, hud.txt_NoticeNotOperationSubText) = Lines(referee);
        hud.txt_NoticeNotOperationCause.RichText = false; // names of players are shown as they are
        hud.txt_NoticeNotOperationCause.Wraps = true; // with a long name it takes two lines
        hud.txt_NoticeNotOperationSubText.Content = "Keep the others from sailing.";
        hud.tw_NoticeNotOperationTween = Tweens.Notice(referee, "Notice", 3);

        (hud.txt_GetRepairPointTween, hud.tw_GetRepairPointTween) = RepairPoints(all, "raft points"); // neither percent nor the player's
    }

    /// <summary>Shows while the connection hangs.</summary>
    public static void Connection(Area place) => place.Add<HangingSign>().notice = Waiting(place, "Connection", "Waiting for the connection…");

    private static SceneObject Waiting(Area place, string name, string text)
    {
        var notice = Place(place, name, "refresh", UIColors.Shoal);
        notice.Text(text, Styles.Label, 68, 20, 348);
        var turning = notice.Object.Transform.FindDeep("refresh");
        Tweens.Group(turning.Owner, "Spin", Tweens.Spin(1.2f)).playOnCreate = true;
        notice.Object.ActiveSelf = false;
        return notice.Object;
    }

    /// <summary>The player's role, and the countdown to the battle. Notices may come below it.</summary>
    public static void Start(Area page, InGameTop hud)
    {
        var band = page.Add("Start", 0, 108, 1334, 80, Pin.Across | Pin.Top).Inside("Band");
        hud.img_NoticePlayerTypeBG = band.Fill(Art.Band);
        hud.noticePlayerTypeBGColors = [UIColors.Ink.WithAlpha(0.78f), Color.Hex("#2B0D08").WithAlpha(0.86f)];
        hud.noticePlayerTypeColors = [UIColors.Cream, UIColors.EmberText];
        (hud.psychopathColor, hud.psychopathTextColor) = (UIColors.EmberDeep, UIColors.EmberText);
        hud.txt_NoticePlayerTypeText = band.Text("", Styles.PageTitle, 428, 0, 800, name: "Role");
        hud.txt_NoticePlayerTypeDescriptionText = band.Text("", Styles.Name, 428, 45, 800, name: "Aim").Fitting();
        hud.tw_NoticePlayerTypeTween = Tweens.Notice(band, "Notice", 3.55f);

        string[] counts = ["3", "2", "1", "Go!"];
        hud.txt_StartDirectionTexts = Array.ConvertAll(counts, word =>
        {
            var text = band.Text(word, Styles.Result, 196, 0, 200, align: TextAnchor.UpperRight, name: word);
            HudPanels.GrowFrom(text.UITransform, 1); // the role stands on the right
            Tweens.Group(text.Owner, "Pop", Tweens.Scale(1.6f, 1, 0.2f, Tweens.Arrive)).playOnCreate = true;
            text.Owner.ActiveSelf = false;
            return text;
        });
    }

    public static void End(Area page, InGameTop hud)
    {
        // Beside the notices: in the middle it would hide who lies there and calls for help.
        var count = page.Add("CountDown", 895, 120, 88, 64, Pin.Top);
        count.Fill(Art.NoticePlate);
        hud.go_CountDownTween = count.Object;
        hud.txt_CountDown = count.Text("", Styles.PageTitle, 0, 8, 88, align: TextAnchor.UpperCenter, name: "Number");
        Tweens.Once(hud.txt_CountDown.Owner, "Tick", Tweens.Scale(1.6f, 1, 0.2f, Tweens.Arrive));
        OpenAndClose(count);

        Stranded(page, hud);
    }

    /// <summary>The last picture of a lost match. It covers the screen, whatever its shape.</summary>
    private static void Stranded(Area page, InGameTop hud)
    {
        var place = page.Inside("Stranded");
        const float width = 1334, height = 1000;
        Backdrop.Cover(place, StagePicture.ToSprite(StagePicture.Paint([new StagePicture("stranded", width, height) { Seen = 0.75f }])[0]), width, height);
        place.Shade(260, UIColors.Ink.WithAlpha(0.8f), atTop: false);
        var words = place.Add("Words", 0, 612, 1334, 100, Pin.Across | Pin.Bottom);
        hud.drifterLoseImage = words.Text(ResultPages.Lost, Styles.Result, 0, 0, 1334, loseColor, TextAnchor.UpperCenter, Pin.Across, "Lost").Shadowed();
        hud.psychopathWinImage = words.Text(ResultPages.AllLost, Styles.Result, 0, 0, 1334, winColor, TextAnchor.UpperCenter, Pin.Across, "Won").Shadowed();
        var group = place.Add<CanvasGroup>();
        group.Alpha = 0;
        hud.tw_QuestFailedToResultTween = Tweens.Once(place.Object, "Show", Tweens.Fade(0, 1, 0.6f), Tweens.Progress(group, 4)); // it stays until the result
    }

    /// <summary>The points for the player's last repair, beside the raft's gauge and below the materials that count for more.</summary>
    public static (TextEx, TweenGroup) RepairPoints(Area page, string unit)
    {
        var points = page.Add("Points", 903, 72, 160, 56, Pin.Top).Inside("Body");
        points.Text(unit, Styles.Label, 0, 30, 160, name: "Unit").Shadowed().Outlined();
        return (points.Text("", Styles.Title, 0, 0, 160, UIColors.Gold, name: "Number").Shadowed(), Tweens.Notice(points, "Notice", 1.2f));
    }

    /// <summary>A notice of one line.</summary>
    private static (TextEx, TweenGroup) Say(Area place, string name, string icon, Color disc, float seconds = 2, int lines = 1)
    {
        var notice = Place(place, name, icon, disc);
        return (notice.Text("", Styles.Label, 68, lines == 1 ? 20 : 8, 348, name: "Text", lines: lines), Tweens.Notice(notice, "Notice", seconds));
    }

    /// <summary>A notice without an end of its own. The HUD shows and hides it.</summary>
    private static (SceneObject, TextEx) Stay(Area place, string name, string icon, Color disc)
    {
        var notice = Place(place, name, icon, disc);
        OpenAndClose(notice);
        return (notice.Object, notice.Text("", Styles.Label, 68, 20, 348, name: "Text"));
    }

    private static void OpenAndClose(Area notice)
    {
        notice.Transform.LocalScale = new Vector3(1, 0, 1);
        Tweens.Once(notice.Object, "Open", Tweens.Unfold(0, 1, 0.25f, Tweens.Arrive));
        Tweens.Once(notice.Object, "Close", Tweens.Unfold(1, 0, 0.2f, Tweens.Depart));
    }

    private static Area Place(Area place, string name, string icon, Color disc)
    {
        var notice = place.Inside(name);
        notice.Fill(Art.Plain(32), UIColors.Ink); // opaque: another notice may lie behind it
        notice.Medallion(icon, 8, 8, 48, 32, disc, disc == UIColors.Gold ? UIColors.Ink : Color.White);
        return notice;
    }

    private static (TextEx, TextEx) Lines(Area notice)
    {
        var lines = notice.Add("Lines", 68, 4, 348, 56);
        // A single line stands in the middle.
        lines.Add<LayoutColumn>().Alignment = TextAnchor.MiddleLeft;
        return (lines.Text("", Styles.Label, 0, 4, 348, name: "Title"), lines.Text("", Styles.Body, 0, 28, 348, UIColors.Sand, name: "Message"));
    }
}
