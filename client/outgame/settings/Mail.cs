namespace Game;

/// <summary>Leads to the mail program, with a letter that already says who writes and from which device.</summary>
public sealed partial class Mail : Page
{
    // Events
    public const string ToMailEvent = "ToMail";

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name != ToMailEvent) return base.OnEvent(ev);
        CallMail();
        return true;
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
        string address = OutGameSettings.isValid ? OutGameSettings.instance.inquiryMailAddress : "";
        // A sign in the player's name could otherwise end the letter or add readers to it.
        Browser.Open($"mailto:{address}?subject={Uri.EscapeDataString(GetString("Subject"))}&body={Uri.EscapeDataString(body)}");
    }
}
