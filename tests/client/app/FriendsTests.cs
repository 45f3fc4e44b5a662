using System.Net;
using Servers;

namespace ClientTests.App;

/// <summary>Two whole games play together, each at an address of its own on this machine.</summary>
public sealed class FriendsTests
{
    [Fact]
    public void TwoFriendsPlayTwoMatchesAndLoseEachOtherInBetween()
    {
        using var game = new GameWorld(address: IPAddress.Any) { WaitsForAnswers = true };
        game.Rooms.Rules = FriendsProgram.ShortMatch;
        string[] settings = [.. Invitation.Accept("127.0.0.2:" + game.Invite()).Select(static setting => $"--{setting.Key}={setting.Value}")];
        using var friend = new SecondGame(typeof(JoiningFriend), game, settings);
        game.BeforeFrame = friend.Frame;

        Friends.Host(static _ => { });
        GameWorld.Until(() => Diary().Contains("Match 2"), "the guest's result");
        Assert.Equal(
            """
            He is in the room at 127.0.0.2.
            He is back in the match.
            Match 1 is over: Failure.
            He is in the room at 127.0.0.2.
            He is back in the room.
            Match 2 is over: Failure.

            """, Diary(), ignoreLineEndingDifferences: true);
        Assert.All(game.World.Players.All, static player => Assert.Equal(2, player.Wins.Count));

        string Diary() => (string)friend.Ask(nameof(JoiningFriend.Diary));
    }
}
