namespace Game;

/// <summary>
/// Leads to the mail program, with a letter that already names the player and his device. Players without such a program can copy the
/// address.
/// </summary>
public sealed partial class Mail : Page
{
    // Events
    public const string ToMailEvent = "ToMail", CopyEvent = "Copy";

    /// <summary>The address, and the player's support ID.</summary>
    [Saved] public TextEx txt_Contact;

    private static string Address => OutGameSettings.instance?.inquiryMailAddress ?? "";

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        txt_Contact.Content = GetString("Contact", Address, UserManager.instance?.supportId ?? "");
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        switch (ev.name)
        {
            case ToMailEvent:
                CallMail();
                return true;
            case CopyEvent:
                Share.Show(txt_Contact.Content);
                return true;
        }
        return base.OnEvent(ev);
    }

    public void CallMail()
    {
        string id = "", name = "", level = "";
        if (UserManager.isValid)
        {
            id = UserManager.instance.supportId;
            name = UserManager.instance.userName;
            level = UserManager.instance.userInfo is { } user ? user.level.ToString() : "";
        }
        string patch = NetworkManager.ilogin is { logined: true } login ? login.patchVersion.ToString() : "";
        string device = $"deviceModel:{DeviceInfo.Model}\ndeviceName:{DeviceInfo.Name}\noperatingSystem:{DeviceInfo.OperatingSystem}\n"
            + $"graphicsDeviceName:{DeviceInfo.GraphicsDevice}\nsystemMemorySize:{DeviceInfo.MemoryMegabytes}";
        string body = GetString("BodyFormat", id ?? "", name, level)
            + GetString("BodyFormat2", AppInfo.Version, patch, device);
        // Without this, signs in the player's name could cut the letter off or add recipients.
        Browser.Open($"mailto:{Address}?subject={Uri.EscapeDataString(GetString("Subject"))}&body={Uri.EscapeDataString(body)}", OfferToCopy);
    }

    private void OfferToCopy()
    {
        if (this == null) return;
        Window.Clipboard = txt_Contact.Content;
        Toast.Show(GetString("NoMailProgram"), GetString("ContactCopied"));
    }
}
