using System;
using System.Linq;
using System.Numerics;
using Engine;
using Game;
using Xunit;

namespace ClientTests.Match;

/// <summary>The players of a match, as the server's reports make and change them.</summary>
public sealed class PlayerManagerTests : IDisposable
{
    private readonly MatchWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Each_player_gets_what_drives_it_a_plate_and_a_colour()
    {
        var self = world.Add(MatchWorld.Self, 0, 0);
        var other = world.Add(12, 2, 0, modelId: 3);
        var bot = world.Add(-2, -2, 0);
        Assert.IsType<SelfController>(self.controller);
        Assert.IsType<OtherPlayerController>(other.controller);
        Assert.IsType<OtherPlayerController>(bot.controller);
        Assert.Equal(self, world.Players.selfPlayer);
        Assert.Equal([bot, self, other], Enumerable.Range(0, 3).Select(world.Players.GetPlayerForIndex));
        Assert.True(other.GetNamePlate().Owner.Active);
        Assert.Equal(3, world.Room.startData.playerData.Select(data => world.Players.GetPlayer(data.userid).chara.color).Distinct().Count());

        world.Report(other, data => data.escape_state = PlayerEscapeState.Escape);
        Assert.Null(world.Players.GetPlayerForIndex(2));
    }

    [Fact]
    public void A_player_whose_model_is_missing_wears_the_first_one()
    {
        world.Add(MatchWorld.Self, 0, 0);
        Assert.NotNull(world.Add(12, 2, 0, modelId: 999).chara.model);
    }
}
