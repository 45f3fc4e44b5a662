/*
 * Renders the HUD of a match offscreen at a chosen moment and saves the picture to a path. Take
 * builds the stage, lets the main camera draw it into a texture that the UI shows as its back
 * screen, and draws the HUD page as a template. Fill writes slots and stamps into that template;
 * Show then works on the copy made from it and sets what depends on the moment. After that some
 * frames run, so that started tweens have moved on before the capture.
 */
namespace Game.Content;

/// <summary>Draws the HUD with made up values over the first stage, to be looked at while working on it.</summary>
internal static class HudScreenshot
{
    /// <param name="moment">"play", "start", "ghost", "notices" or "lost".</param>
    public static int Take(string path, string moment)
    {
        // Gives 1 when no window can be opened, before anything is built, and 0 at the end.
        if (!Window.Open("HUD", 1334, 750, offscreen: true)) return 1;
        StageBuilder.Build("match");
        UIUtility.screenSize = Area.ScreenSize;
        new SceneObject("UI").Add<UISystemManager>();
        var world = new RenderTexture(1334, 750, samples: 4);
        Camera.Main.Target = world;
        UISystemManager.instance.CreateBackScreen(world);

        // On while the page is drawn, and off again before InstantiateUI makes the copy that is
        // shown. Fill must run before that too, since the picture shows the copy and not this hud.
        SceneObject.MakeTemplates = true;
        var page = Area.Screen("InGameTop");
        var hud = page.Add<InGameTop>();
        HudPage.Draw(page, hud);
        Fill(hud);
        SceneObject.MakeTemplates = false;

        Show(UISystemManager.instance.InstantiateUI(page.Object, 2, withOpen: true).Get<InGameTop>(), moment);
        for (int i = 0; i < 20; i++) Runtime.Frame(0);
        for (int i = 0; i < 30; i++) Runtime.Frame();
        // Blocks until the picture is saved, so that the window isn't closed while that is still
        // going on.
        Capture.Save(path).Wait();
        Window.Close();
        return 0;
    }

    /// <summary>Fills in values that otherwise come from the tables and the server.</summary>
    private static void Fill(InGameTop hud)
    {
        hud.txt_PlayerTypeText.Content = "Drifter";
        (string Name, string Icon, string Points)[] items = [("Log", "wood", "+8"), ("Log", "wood", "+8"), ("Stone", "stone", "+6"), ("Coconut", "coconut", "")];
        for (int i = 0; i < hud.ui_ItemSlotUI.slotItems.Length; i++)
        {
            var slot = hud.ui_ItemSlotUI.slotItems[i];
            // Five slots are shown but there are four items, so the slot at index 4 appears empty
            // and those from index 5 on are hidden.
            slot.Owner.ActiveSelf = i < 5;
            bool isFull = i < items.Length;
            slot.img_frame.Enabled = slot.img_forte.Enabled = isFull;
            slot.img_Icon.Enabled = isFull;
            // Skipped for empty slots, because items[i] would be out of range from index 4 on.
            if (isFull) Icon(slot.img_Icon, items[i].Icon, UIColors.Cream);
            (slot.txt_Name.Content, slot.txt_GetPoint.Content) = isFull ? (items[i].Name, items[i].Points) : ("", "");
            slot.img_forte.Color = UIColors.Moss;
        }
        var weapon = hud.ui_ItemSlotUI.equipmentSlot;
        Icon(weapon.img_Icon, "axe", UIColors.Cream);
        Icon(weapon.img_Action, "axe", UIColors.Ink);
        weapon.txt_Name.Content = "Axe";
        // The weapon slot is filled, so the picture for an empty hand goes off together with frame
        // and line.
        weapon.img_frame.Enabled = weapon.img_forte.Enabled = hud.ui_ItemSlotUI.equipmentEmptyImage.Enabled = false;
        (string Icon, string Name)[] skills = [("eye", "Second sight"), ("smoke", "Smoke"), ("trap", "Buried mine")];
        for (int i = 0; i < hud.ui_SkillSlotUI.skillSlots.Length; i++)
        {
            var slot = hud.ui_SkillSlotUI.skillSlots[i];
            slot.Owner.ActiveSelf = i < skills.Length;
            // Slots beyond the three skills are hidden and have no entry to read.
            if (i >= skills.Length) continue;
            // The skill at index 1 plays the one that can't be used now: a faint icon, a gauge at
            // 0.6, a remaining time and the unusable colour. The others leave the loop before
            // those steps.
            Icon(slot.img_Icon, skills[i].Icon, UIColors.Cream.WithAlpha(i == 1 ? 0.16f : 1));
            slot.txt_Name.Content = skills[i].Name;
            slot.txt_RestUseCount.Content = "2";
            if (i != 1) continue;
            slot.img_Gauge.FillAmount = 0.6f;
            slot.go_Time.ActiveSelf = true;
            slot.txt_Time.Content = "191";
            slot.img_bg.Color = slot.unusableColor;
        }
        foreach (var capsule in hud.ui_CapsuleSlotUI.slotItems)
        {
            Icon(capsule.img_Icon, "capsule", UIColors.Rarity[1]);
            capsule.img_frame.Enabled = capsule.img_forte.Enabled = false;
        }
        string[] names = ["Bruna", "Ines", "Marlo", "Wren", "Help!"];
        // The help stamp comes last. With four player stamps it has index 4, which gives it
        // "Help!" and the "sos" icon and leaves its text colour alone. The names must reach as far
        // as the stamps.
        StampObject[] stamps = [.. hud.ui_stampList.playerStamps, hud.ui_stampList.helpStamp];
        for (int i = 0; i < stamps.Length; i++)
        {
            stamps[i].text.Content = names[i];
            if (i < 4) stamps[i].text.Color = UIColors.Players[i];
            Icon(stamps[i].icon, i < 4 ? "bubble" : "sos", UIColors.Ink);
        }

        static void Icon(SplitAlphaImage image, string icon, Color color)
        {
            image.Sprite = Icons.Get(icon, 40);
            image.Color = color;
            image.shaderType = UIMaterials.Type.Basic;
        }
    }

    /// <summary>
    /// Sets what all moments share, then adds to it by name. A name that isn't known here gets just
    /// the shared part, with the buttons of a living player.
    /// </summary>
    private static void Show(InGameTop hud, string moment)
    {
        hud.noticeCanvas.SortingOrder = 3000;
        bool isPsychopath = moment == "start", isGhost = moment == "ghost";
        hud.tw_StartDirectionTween.Get<CanvasGroup>().Alpha = 1;
        // The state is a set of bits, one for each PlayerState, so the poison state is a 1 shifted
        // to its place. At "start" no bit is set.
        var player = new IngameMsgPackGen.PlayerData { hp = 86, hpMax = 120, state = isPsychopath ? 0 : 1u << (int)PlayerState.Poison };
        hud.playerStatus.Initialize(isPsychopath, player);
        hud.playerStatus.OnStatusUpdate(player);
        // Written after Initialize and OnStatusUpdate, so that this text stays whatever those two
        // put there.
        hud.playerStatus.txt_StatusText.Content = "Poisoned";
        hud.cmp_RemainTime.UpdateTime(hud, 167);
        hud.ui_QuestStatus.txt_QuestProgress.Content = "The raft so far";
        hud.repairGauge.OnGaugeUpdate(64, 0, isFromServer: false);
        (hud.go_InFieldPlayerButtonRoot.ActiveSelf, hud.go_DeadPlayerButtonRoot.ActiveSelf) = (!isGhost, isGhost);
        if (isPsychopath)
        {
            hud.img_PlayerTypeIcon.Color = hud.psychopathColor;
            // Index 1 of these colour arrays is the psychopath's.
            hud.img_NoticePlayerTypeBG.Color = hud.noticePlayerTypeBGColors[1];
            hud.txt_NoticePlayerTypeText.Content = "You are the psychopath";
            hud.txt_NoticePlayerTypeText.Color = hud.txt_StartDirectionTexts[1].Color = hud.noticePlayerTypeColors[1];
            hud.txt_NoticePlayerTypeDescriptionText.Content = "Find a weapon. Strike the raft, and whoever is alone. Let nobody see you.";
            hud.txt_StartDirectionTexts[1].Owner.ActiveSelf = true;
            hud.tw_NoticePlayerTypeTween.PlayTweens();
        }
        if (isGhost)
        {
            // A ghost has no status, bag or way to get off; the stick and the text about the
            // failed escape take over.
            hud.playerStatus.Owner.ActiveSelf = hud.ui_ItemSlotUI.Owner.ActiveSelf = hud.btn_GetOff.Owner.ActiveSelf = false;
            hud.txt_EscapeFailedStateText.Enabled = hud.go_GhostStick.ActiveSelf = true;
            hud.txt_EscapeFailedStateText.Content = "You are a ghost now.\n" + Styles.Colored("Walk, or watch others.", UIColors.Sand);
            hud.txt_DeadCause.Content = "Wren struck you down";
            hud.tw_NoticeDeadCauseTween.PlayTweens();
        }
        if (moment is "play" or "notices")
        {
            hud.tw_NoticeGlobalEventTween.eventText_1.Content = "Thunderstorm in 20 seconds";
            hud.tw_NoticeGlobalEventTween.eventText_2.Content = "Keep away from the tallest palms";
            hud.tw_NoticeGlobalEventTween.tween.PlayTweens();
        }
        if (moment == "lost")
        {
            hud.tw_QuestFailedToResultTween.PlayTweens();
            hud.psychopathWinImage.Enabled = false;
        }
        // "notices" has already got the global event above, which it shares with "play", and goes
        // on to add its own three.
        if (moment != "notices") return;
        hud.txt_BreakSlotMessage.Content = "Axe is broken";
        hud.tw_NoticeBreakSlotTween.PlayTweens();
        hud.txt_CountDown.Content = "4";
        TweenGroup.Find(hud.go_CountDownTween, "Open").PlayTweens();
        hud.txt_CoopText.Content = "1 more needed";
        TweenGroup.Find(hud.go_NoticeCoopTween, "Open").PlayTweens();
    }
}
