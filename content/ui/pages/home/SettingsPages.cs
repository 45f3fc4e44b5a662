namespace Game.Content;

/// <summary>The settings with the windows that open from them: sound, and the way to the people who run the game.</summary>
public sealed class SettingsPages : Screens
{
    protected override void Define()
    {
        Scene("Home");
        Window<ConfigTop>("ConfigTop", Draw).Back()
            .To(ConfigTop.ToChangeNameEvent, "CreateUser").To(ConfigTop.ToPracticeEvent, "TutorialTop")
            .To(ConfigTop.ToAccountInheritEvent, "AccountInherit")
            .To(ConfigTop.ToConfigAudioEvent, "ConfigAudioDevice").To(ConfigTop.ToInquiryEvent, "Mail")
            .Text("PrivacyPolicyTitle", "Privacy policy")
            .Text("CANT_CHAGE_NAME_TIME", "Not so fast\n\nYou have changed your name a moment ago. Please wait a few minutes.")
            .Text("STR_LOCK_PSYCHOPATH", "Not yet\n\nYou can practise as the psychopath from level {0} on.");
        Window<ConfigAudioDevice>("ConfigAudioDevice", DrawSound).Back();
        Window<Mail>("Mail", DrawMail).Back()
            .Text("Subject", "Brackwater")
            .Text("BodyFormat", "\n\n\n----------\nSupport ID: {0}\nName: {1}\nLevel: {2}\n")
            .Text("BodyFormat2", "Version: {0}\nData: {1}\n{2}\n");
    }

    private static void Draw(Area page, ConfigTop settings)
    {
        var box = page.Dialog("Settings", "gear", height: 636, lower: 18);
        Entry(box, 0, "pencil", "Change name", ConfigTop.ToChangeNameEvent);
        Entry(box, 1, "sound", "Sound", ConfigTop.ToConfigAudioEvent);
        Entry(box, 2, "flag", "Play the tutorial", ConfigTop.ToPracticeEvent);
        settings.btn_PsychopathPractice = Entry(box, 3, "mask", "Psychopath practice", ConfigTop.ToPracticeEvent, id: 1);
        Entry(box, 4, "missions", "Terms of service", ConfigTop.ToTosEvent);
        Entry(box, 5, "lock", "Privacy policy", ConfigTop.ToPrivacyPolicyEvent);
        Entry(box, 6, "copy", "Licences", ConfigTop.ToLicenceEvent);
        Entry(box, 7, "mail", "Write to us", ConfigTop.ToInquiryEvent);
        box.Link("Transfer account", ConfigTop.ToAccountInheritEvent, 222, 511, Pin.Bottom);
        box.OkButton("Close", ConfigTop.ToBackEvent);
        settings.go_Tos = page.Document("Terms of service", TermsOfService.Text);
        settings.go_LisenceTextList = page.Document("Licences", Licences.Texts);
    }

    private static ButtonEx Entry(Area box, int place, string icon, string name, string sends, int id = 0)
    {
        var button = box.Button("", sends, 24 + place % 2 * 280, 104 + place / 2 * 104, 264, ButtonKind.Secondary, ButtonSize.Large, id: id, height: 88);
        var body = Area.Of(button.UITransform.FindChild("Body").Owner);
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

    private static (SliderEx, SliderDragEventSender, TextEx) Volume(Area box, float y, string icon, string reset)
    {
        box.Icon(icon, 24, y + 1, 30, UIColors.Mist);
        var slider = box.Slider(72, y - 4, 336);
        box.Button("", reset, 500, y - 8, 68, ButtonKind.Secondary, ButtonSize.Small, icon: "refresh");
        return (slider, slider.Get<SliderDragEventSender>(), box.Text("", Styles.Name, 416, y, 60, align: TextAnchor.UpperRight));
    }

    private static void DrawMail(Area page, Mail mail)
    {
        var box = page.Dialog("Write to us", "mail", height: 262);
        box.Text("Your mail program opens with a letter to our harbour office.\nPlease leave its last lines as they are.",
            Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 2);
        box.NoButton("Back", Mail.ToBackEvent);
        box.YesButton("Write", Mail.ToMailEvent);
    }
}
