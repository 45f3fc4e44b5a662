/*
 * Registers the settings window and the windows that open from it, and draws all of them but the
 * list of keys. Define ties each window's name to the method that draws it, to the targets of its
 * events and to its texts. The drawing methods build controls that only send events, and put into
 * the page's fields whatever the page has to reach later. Entry and Volume hold the layouts that
 * repeat, so one more entry or volume control is one more call.
 */
namespace Game.Content;

/// <summary>The settings with the windows that open from them: sound, the keys, and the way to the people who run the game.</summary>
public sealed class SettingsPages : Screens
{
    protected override void Define()
    {
        Scene("Home");
        // Only events that lead to another page get a target here. Full screen, the documents and
        // quitting are sent by entries in Draw but have no route, so a new entry that opens a page
        // needs a line in this chain as well.
        Window<ConfigTop>("ConfigTop", Draw).Back()
            .To(ConfigTop.ToPracticeEvent, "TutorialTop")
            .ToInstead(ConfigTop.ToChangeNameEvent, "CreateUser").ToInstead(ConfigTop.ToAccountInheritEvent, "AccountInherit")
            .ToInstead(ConfigTop.ToConfigAudioEvent, "ConfigAudioDevice").ToInstead(ConfigTop.ToInquiryEvent, "Mail").ToInstead(ConfigTop.ToKeysEvent, "Keys")
            .Text("QuitConfirm", "Quit the game?")
            .Text("PrivacyPolicyTitle", "Privacy policy")
            .Text("CANT_CHAGE_NAME_TIME", "Not so fast\n\nYou changed your name a moment ago.\nPlease wait a few minutes.")
            .Text("STR_LOCK_PSYCHOPATH", "Not yet\n\nYou can practise as the psychopath from level {0} on.");
        Window<ConfigAudioDevice>("ConfigAudioDevice", DrawSound).Back();
        Window<Page>("Keys", KeyList.Draw).Back();
        Window<Mail>("Mail", DrawMail).Back()
            .Text("Subject", "Brackwater").Text("Contact", "{0}\nSupport ID: {1}")
            .Text("NoMailProgram", "No mail program opened").Text("ContactCopied", "Our address and your support ID are copied.")
            .Text("BodyFormat", "\n\n\n----------\nSupport ID: {0}\nName: {1}\nLevel: {2}\n")
            .Text("BodyFormat2", "Version: {0}\nData: {1}\n{2}\n");
    }

    private static void Draw(Area page, ConfigTop settings)
    {
        var box = page.Dialog("Settings", "gear", height: 636, lower: 18, width: 872);
        Entry(box, 0, "pencil", "Change name", ConfigTop.ToChangeNameEvent);
        Entry(box, 1, "sound", "Sound", ConfigTop.ToConfigAudioEvent);
        // The key cap hangs on the graphic of the entry, not on the box, so its 196 and 26 count
        // from the corner of that button and it stays there if the entry changes places.
        Area.Of(Entry(box, 2, "screen", "Full screen", ConfigTop.FullScreenEvent).TargetGraphic.Owner).KeyCap(MatchAction.FullScreen, 196, 26);
        Entry(box, 3, "keyboard", "Keys", ConfigTop.ToKeysEvent);
        Entry(box, 4, "flag", "Play the tutorial", ConfigTop.ToPracticeEvent);
        // Sends the same event as the tutorial entry before it. Only the id, 1 against the default
        // 0, tells the two apart.
        settings.btn_PsychopathPractice = Entry(box, 5, "mask", "Psychopath practice", ConfigTop.ToPracticeEvent, id: 1);
        Entry(box, 6, "missions", "Terms of service", ConfigTop.ToTosEvent);
        Entry(box, 7, "lock", "Privacy policy", ConfigTop.ToPrivacyPolicyEvent);
        Entry(box, 8, "copy", "Licences", ConfigTop.ToLicenceEvent);
        Entry(box, 9, "refresh", "Transfer account", ConfigTop.ToAccountInheritEvent);
        Entry(box, 10, "mail", "Write to us", ConfigTop.ToInquiryEvent);
        Entry(box, 11, "power", "Quit", ConfigTop.QuitEvent);
        box.OkButton("Close", ConfigTop.ToBackEvent);
        // Both documents are added to the page after the dialog, so they lie in front of it and
        // aren't bound to its size.
        settings.go_Tos = page.Document("Terms of service", TermsOfService.Text);
        settings.go_LisenceTextList = page.Document("Licences", Licences.Texts);
    }

    /// <summary>
    /// Places count from 0, along rows of three. Place 4 gives column 1 and row 1, so x = 24 + 280
    /// = 304 and y = 104 + 104 = 208. The third column ends at 848, which leaves the same 24 in a
    /// box 872 wide as on the left.
    /// </summary>
    private static ButtonEx Entry(Area box, int place, string icon, string name, string sends, int id = 0)
    {
        var button = box.Button("", sends, 24 + place % 3 * 280, 104 + place / 3 * 104, 264, ButtonKind.Secondary, ButtonSize.Large, id: id, height: 88);
        var body = Area.Of(button.TargetGraphic.Owner);
        body.Icon(icon, 18, 26, 32, UIColors.Foam);
        body.Text(name, Styles.Label, 64, 30, 196, name: "Label");
        return button;
    }

    private static void DrawSound(Area page, ConfigAudioDevice sound)
    {
        var box = page.Dialog("Sound", "sound", height: 316);
        (sound.bgmVolume, sound.bgmVolumeEvent, sound.bgmVolumeValue) = Volume(box, 108, "music", ConfigAudioDevice.ResetBGMEvent);
        (sound.seVolume, sound.seVolumeEvent, sound.seVolumeValue) = Volume(box, 168, "sound", ConfigAudioDevice.ResetSEEvent);
        box.OkButton("Close", ConfigAudioDevice.ToBackEvent);
    }

    /// <summary>
    /// Returns slider, sender and number in the order in which DrawSound assigns them to the page's
    /// fields. The offsets from y centre controls of different heights on one line: for y = 108 the
    /// slider starts at 104 and the reset button at 100.
    /// </summary>
    private static (SliderEx, SliderDragEventSender, TextEx) Volume(Area box, float y, string icon, string reset)
    {
        box.Icon(icon, 24, y + 1, 30, UIColors.Mist);
        var slider = box.Slider(72, y - 4, 336);
        box.Button("", reset, 500, y - 8, 68, ButtonKind.Secondary, ButtonSize.Small, icon: "refresh");
        return (slider, slider.Get<SliderDragEventSender>(), box.Text("", Styles.Name, 416, y, 60, align: TextAnchor.UpperRight));
    }

    private static void DrawMail(Area page, Mail mail)
    {
        var box = page.Dialog("Write to us", "mail", height: 358);
        box.Text("Your mail program opens with a letter to us.\nPlease leave its last lines as they are.",
            Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 2);
        var contact = box.Well(24, 168, 544, 80);
        // Two lines, because the text "Contact" breaks after the address and puts the support ID
        // below it.
        mail.txt_Contact = contact.Text("", Styles.Label, 20, 16, 368, lines: 2);
        contact.Button("Copy", Mail.CopyEvent, 396, 16, 132, ButtonKind.Secondary, ButtonSize.Small, icon: "copy");
        Dialogs.ChosenByArrows(box.NoButton("Back", Mail.ToBackEvent), [box.YesButton("Write", Mail.ToMailEvent)]);
    }
}
