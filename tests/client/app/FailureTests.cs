using static Harness.GameWorld;

namespace ClientTests.App;

/// <summary>The servers fail while a player who is at home opens another page.</summary>
public sealed class FailureTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The game doesn't log in again by itself: the servers may still be away.</summary>
    [Theory]
    [InlineData(false, "server can't be reached"), InlineData(true, "host may have closed it")]
    public void TheMessageLeadsToTheTitle(bool isGuest, string reason)
    {
        BeginAtHome();
        if (isGuest) ThisGame.AskHost = () => new() { ["login-address"] = game.Servers.Address };
        Fail();
        Assert.Contains(reason, PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Message.Content);
        game.Faults.Spoil = null;
        Tap(PageEvent.Ok);
        Until(() => TopPage == "TitleTop", "the restart");
        for (int i = 0; i < 2 * Runtime.FramesPerSecond; i++) Frame();
        Assert.Equal("TitleTop", TopPage);
        ReachHome();
    }

    private void Fail()
    {
        game.Faults.Spoil = static _ => static async (http, _) => http.Abort();
        Take(HomeTop.ToFriendEvent);
        Reach("SystemMessage");
        for (int i = 0; i < 3; i++) Frame();
    }
}
