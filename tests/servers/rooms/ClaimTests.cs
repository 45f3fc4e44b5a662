using proto;

namespace ServerTests.Rooms;

/// <summary>The psychopath is chosen by what the players are as the match starts, in whatever order they have entered the room.</summary>
public sealed class ClaimTests
{
    private readonly RoomGame game = new();

    [Theory]
    [InlineData(true), InlineData(false)]
    public void ARightCountsOnce(bool isOwnerFirst)
    {
        var room = Reopen(isOwnerFirst, new UserRoomSvInfo { userid = 1, name = "a", modelid = CharModelIds.Perry, level = 3, psychopath_filter = 1 });
        game.Clients.Find(static client => client.Id == 2).Ask<PlayerMsgPackGen.Ready>(static ready => ready.psychopath_hope_flag = 1);
        Assert.Equal(2, Sail());
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void WhoHasJustReachedTheLevelMayWishIt(bool isOwnerFirst)
    {
        Reopen(isOwnerFirst, new UserRoomSvInfo { userid = 1, name = "a", modelid = CharModelIds.Perry, level = 2 });
        game.Clients.Find(static client => client.Id == 1).Ask<PlayerMsgPackGen.Ready>(static ready => ready.psychopath_hope_flag = 1);
        Assert.Equal(1, Sail());
    }

    // The room of a crew that has played, with its owner as he was before that match
    private Servers.Rooms.Room Reopen(bool isOwnerFirst, UserRoomSvInfo before)
    {
        var room = game.Open(owner: 1);
        room.Invite([new(before), new(new UserRoomSvInfo { userid = 2, name = "b", modelid = CharModelIds.Perry, level = 3 })]);
        int[] order = isOwnerFirst ? [1, 2] : [2, 1];
        foreach (int id in order) game.Join(room, id);
        game.Clients.Find(static client => client.Id == 2).Ask<PlayerMsgPackGen.Ready>();
        game.Wait(0.2);
        return room;
    }

    private int Sail()
    {
        game.Wait(0.2);
        var owner = game.Clients.Find(static client => client.Id == 1);
        owner.Ask<PlayerMsgPackGen.StartOwner>();
        game.Wait(0.2);
        return owner.View.Players.Values.Single(static player => player.type == PlayerType.Psychopath).userid;
    }
}
