using static Harness.GameWorld;

namespace ClientTests.App;

/// <summary>The servers fail while a player who is at home opens another page.</summary>
public sealed class FailureTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheMessageLiesOverTheLastPageAndLeadsHome()
    {
        BeginAtHome();
        Fail();
        var last = SceneObject.Find("LastScreen").Get<ScreenPicture>();
        Assert.True(last.Enabled);
        // In a window half as wide the picture loses a quarter at each side. Words that are cut there would look broken.
        int width = last.Texture.Width;
        Screen.Resize(Screen.Width / 2, Screen.Height);
        for (int i = 0; i < 2; i++) Frame();
        Assert.Equal((0.25f, 0.5f, 1f), (last.UVRect.X, last.UVRect.Width, last.UVRect.Height));
        Assert.InRange(last.Texture.Width, 1, width / 20);
        Screen.Resize(Screen.Width * 2, Screen.Height);
        game.Faults.Spoil = null;
        Tap(PageEvent.Ok);
        Until(() => TopPage == "TitleTop", "the restart");
        Until(() => TopPage == "HomeTop", "the home screen without a tap");

        // While the servers are away it leads to the title, not to the same message for ever.
        ReachHome();
        Fail();
        Tap(PageEvent.Ok);
        Until(() => TopPage != "SystemMessage", "the restart");
        Reach("SystemMessage");
        Assert.False(PageManager.instance.normalContext.FindPage<TitleTop>().black.Owner.ActiveSelf);
        Tap(PageEvent.Ok);
        Until(() => TopPage == "", "the restart");
        Reach("TitleTop");
        Assert.False(UserManager.autoLogin);
    }

    private void Fail()
    {
        game.Faults.Spoil = static _ => Faults.Cut;
        Take(HomeTop.ToFriendEvent);
        Reach("SystemMessage");
        for (int i = 0; i < 3; i++) Frame();
    }
}
