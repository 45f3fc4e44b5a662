/*
 * Changes static fields and checks that a plain reset puts back all but two flags, which give way
 * only when the reset is told that a new process begins.
 */
namespace ClientTests.App;

public sealed class StaticStateTests : TestWorld
{
    [Fact]
    public void AResetForgetsAllButWhatSurvivesIt()
    {
        UIUtility.screenSize = Vector2.One;
        UISystemManager.faderSortID = 3;
        ButtonEx.onEventSent = static _ => { };
        (UserManager.autoLogin, Main.isShowSecondSplash) = (true, false);
        StaticState.Reset();
        Assert.Equal((new Vector2(1136, 640), 10, null), (UIUtility.screenSize, UISystemManager.faderSortID, ButtonEx.onEventSent));
        Assert.Equal((true, false), (UserManager.autoLogin, Main.isShowSecondSplash));
        // Both flags now flip back, to false and true.
        StaticState.Reset(isNewProcess: true);
        Assert.Equal((false, true), (UserManager.autoLogin, Main.isShowSecondSplash));
    }
}
