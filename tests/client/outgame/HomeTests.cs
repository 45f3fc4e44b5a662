using static ClientTests.App.GameWorld;

namespace ClientTests.App;

/// <summary>The home screen of a player, with his servers behind it.</summary>
public sealed class HomeTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static HomeTop Home => PageManager.instance.normalContext.FindPage<HomeTop>();

    [Fact]
    public void ANewPlayerComesHomeAndOpensARoom()
    {
        BeginAtHome();
        Take("ToMult");
        Reach("MultTop");
        Take("ToCreateRoom");
        Reach("MultCreateRoom");
        Take("ToCreate");
        Reach("MultRoom");
        var room = PageManager.instance.normalContext.FindPage<MultRoom>();
        Until(() => RoomManager.instance.roomMemeber.count > 0, "the player himself");
        Take("ToBack");
        Reach("MultTop");
    }

    /// <summary>After the first match new players are led to the draws: nobody may be caught there.</summary>
    [Fact]
    public void WhoHasPlayedCanStillGoEverywhere()
    {
        BeginAtHome();
        game.World.Players[UserManager.instance.userId].User.tutorial_flg |= 1u << (int)UserTutorialType.FirstBattleRun;
        game.Start();
        Reach("TitleTop");
        Tap("AutoLogin");
        ReachHome();
        if (!Home.isShowTutorialMask) Take("ToMult");
        else Tap("ToGacha");
        Until(() => TopPage is "MultTop" or "GachaTop", "the next screen");
    }
}
