using System;
using System.Linq;
using Engine;
using Game;
using Quoll;
using Xunit;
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
        Until(() => RoomManager.instance.roomMemeber.count == 1, "the player himself");
        Take("ToBack");
        Reach("MultTop");
    }
}
