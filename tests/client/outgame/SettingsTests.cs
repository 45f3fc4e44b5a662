using Servers.Players;
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>The settings and what opens from them.</summary>
public sealed class SettingsTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static bool IsDialogOpen => PageManager.instance.systemContext.isActive;

    private static T Find<T>() where T : PageBase => PageManager.instance.normalContext.FindPage<T>();

    private static void Open(string sends, string page)
    {
        BeginAtHome("A&cc=b#{");
        Take(HomeTop.MenuEvent);
        Take(HomeTop.ToConfigEvent);
        Reach("ConfigTop");
        Take(sends);
        Reach(page);
    }

    private static void Press(Key key)
    {
        Input.Press(key);
        Frame();
        Input.Release(key);
        Frame();
    }

    private static void ClickAtTheEdge()
    {
        WaitForQuiet();
        var edge = new System.Numerics.Vector2(4, Screen.Height / 2);
        Input.Press(0, edge);
        Frame();
        Input.Release(0, edge);
        Frame();
        WaitForQuiet();

        static void WaitForQuiet() => Until(
            static () => !PageManager.instance.mainContext.isBusyTotal && !UISystemManager.instance.isSystemBlocking, "a quiet moment");
    }

    /// <summary>But not where the player writes, answers or learns something, nor on a page that fills the screen.</summary>
    [Fact]
    public void AClickBesideAWindowClosesIt()
    {
        Open(ConfigTop.ToKeysEvent, "Keys");
        ClickAtTheEdge();
        Assert.Equal("ConfigTop", TopPage);
        Take(ConfigTop.ToChangeNameEvent);
        Reach("CreateUser");
        ClickAtTheEdge();
        Assert.Equal("CreateUser", TopPage);
        Press(Key.Escape);
        Reach("ConfigTop");
        Take(ConfigTop.QuitEvent);
        Until(() => IsDialogOpen, "the question");
        ClickAtTheEdge();
        Assert.True(IsDialogOpen);
        Press(Key.Escape);
        Until(() => !IsDialogOpen, "the settings");
        Take(ConfigTop.ToPrivacyPolicyEvent);
        Until(() => IsDialogOpen, "the policy");
        ClickAtTheEdge();
        Assert.False(IsDialogOpen);
        ClickAtTheEdge(); // the second click of a double click
        Assert.Equal("ConfigTop", TopPage);
        TestWorld.Wait(0.5f);
        ClickAtTheEdge();
        Assert.Equal("HomeTop", TopPage);
        Press(Key.Escape); // closes the menu
        for (int i = 0; i < 2; i++) Press(Key.Escape);
        Answer("SystemYesNo", PageEvent.No); // he is asked only once
        Reach("HomeTop");
        Find<HomeTop>().PostEvent(Help.ToHelpEvent, (int)Help.TipsType.Capsule);
        Reach("Help");
        ClickAtTheEdge();
        Assert.Equal("Help", TopPage);
        Take(Help.ToBackEvent);
        Reach("HomeTop");
        Take(HomeTop.ToMissionEvent);
        Reach("MissionTop");
        ClickAtTheEdge();
        Assert.Equal("MissionTop", TopPage);
    }

    [Fact]
    public void VolumesAreHeardWhenASliderIsLetGoAndKept()
    {
        Open("ToConfigAudio", "ConfigAudioDevice");
        var page = Find<ConfigAudioDevice>();
        var sounds = TZKSoundManager.instance;
        Assert.Equal(("50", "50"), (page.bgmVolumeValue.Content, page.seVolumeValue.Content));

        var corners = new System.Numerics.Vector3[4];
        page.bgmVolume.UITransform.GetWorldCorners(corners);
        var (left, right) = (ToScreen(corners[0]), ToScreen(corners[2]));
        var middle = (left + right) / 2;
        Input.Press(0, middle);
        Frame();
        Input.Move(0, middle with { X = right.X });
        Frame();
        Assert.Equal(("100", 0.5f, 0.5f), (page.bgmVolumeValue.Content, sounds.bgmVolume, PlayerPrefsWrapper.GetBgmVolume()));
        Input.Release(0, middle with { X = right.X });
        Frame();
        Assert.Equal((1f, 1f), (sounds.bgmVolume, PlayerPrefsWrapper.GetBgmVolume()));

        // The arrow keys move the slider that was touched last.
        Press(Key.Left);
        Assert.Equal(("95", 0.95f, 0.95f), (page.bgmVolumeValue.Content, sounds.bgmVolume, PlayerPrefsWrapper.GetBgmVolume()));

        page.seVolume.Value = 0.2f;
        Take(ConfigAudioDevice.ResetSEEvent);
        Assert.Equal(("50", 0.5f), (page.seVolumeValue.Content, sounds.seVolume));
        game.Start();
        Assert.Equal((0.95f, 0.5f), (PlayerPrefsWrapper.GetBgmVolume(), PlayerPrefsWrapper.GetSeVolume()));

        static System.Numerics.Vector2 ToScreen(System.Numerics.Vector3 corner)
        {
            var at = UISystemManager.instance.uiCamera.WorldToScreen(corner);
            return new(at.X, at.Y);
        }
    }

    /// <summary>A player's name is part of the letter, but never of its address.</summary>
    [Fact]
    public void ALetterTellsWhoWrites()
    {
        Open("ToInquiry", "Mail");
        Take(Mail.ToMailEvent);
        var letter = new Uri(Browser.LastAddress);
        var parts = letter.Query.TrimStart('?').Split('&');
        Assert.Equal(("mailto", 2), (letter.Scheme, parts.Length));
        string body = Uri.UnescapeDataString(parts[1]);
        Assert.Contains($"Support ID: {UserManager.instance.supportId}\nName: A&cc=b#{{\nLevel: 1\n", body);
        Assert.Contains($"\ndeviceName:{DeviceInfo.Name}\noperatingSystem:{DeviceInfo.OperatingSystem}\n", body);
        // A player without a mail program takes the address along.
        Take(Mail.CopyEvent);
        Assert.Equal($"{OutGameSettings.instance.inquiryMailAddress}\nSupport ID: {UserManager.instance.supportId}", Window.Clipboard);
    }

    [Fact]
    public void TextsCloseBeforeThePageAndLocksAreExplained()
    {
        Open("ToLisence", "ConfigTop");
        var page = Find<ConfigTop>();
        Assert.True(page.go_LisenceTextList.ActiveSelf);
        Press(Key.Escape);
        Assert.Equal(("ConfigTop", false), (TopPage, page.go_LisenceTextList.ActiveSelf));

        // The practice has to be earned, a name stays for a while, the tutorial is for everybody.
        Assert.Equal(Color.Gray, page.btn_PsychopathPractice.Image.Color);
        Tap(ConfigTop.ToPracticeEvent, 1);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("ConfigTop");
        lock (global::Servers.Program.Work)
            game.World.Players[UserManager.instance.userId].SetStat(global::Servers.World.Constants.user_stat_change_name, 1, global::Servers.World.Text(game.World.Now));
        Press(Key.Escape);
        Reach("HomeTop");
        Take(HomeTop.ToConfigEvent);
        Reach("ConfigTop");
        Take(ConfigTop.ToChangeNameEvent);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("ConfigTop");
        Tap(ConfigTop.QuitEvent);
        Answer("SystemYesNo", PageEvent.No);
        Reach("ConfigTop");
        Tap(ConfigTop.ToPracticeEvent, 0);
        Reach("TutorialTips");
    }
}
