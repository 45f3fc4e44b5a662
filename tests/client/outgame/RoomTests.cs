using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>Rooms as those see them who wait in them for a match.</summary>
public sealed class RoomTests : IDisposable
{
    private readonly GameWorld game = new();

    public RoomTests() => game.BeginAtHome(static player => player.User.level = 30);

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheHelpGoesWithTheRoomThatIsClosed()
    {
        Take("ToMult");
        Reach("MultTop");
        Take("Join", 0);
        Reach("MultRoom");
        OpenHelp();
        RoomManager.instance.recvLeaveNoticeCallback(true);
        Answer("SystemMessage", "[OK]");
        Reach("MultTop");
    }

    [Fact]
    public void AMessageCanBeAnsweredAlthoughTheMatchBegins()
    {
        Take("RankMatch");
        Reach("MultRoom");
        OpenHelp();
        PageManager.instance.OpenSystemMessage("Read this first");
        Until(() => RoomManager.instance.isRecvStartInGame, "the start");
        for (int i = 0; i < 90; i++) Frame();
        Answer("SystemMessage", "[OK]");
        Reach("InGameTop");
    }

    /// <summary>The room that he has left empty is closed, but still there.</summary>
    [Fact]
    public void WhoTurnsBackCanSetSailAgain()
    {
        for (int i = 0; i < 2; i++)
        {
            Take("RankMatch");
            Reach("MultRoom");
            Take("ToBack");
            Reach("HomeTop");
        }
    }

    /// <summary>Turned to where it tells of the psychopath. Who went off to practise would keep his seat.</summary>
    private static void OpenHelp()
    {
        Take("ToHelp");
        Reach("Help");
        var help = PageManager.instance.normalContext.FindPage<Help>();
        int page = help.tipsIDList[(int)Help.TipsType.Psychopath].ids[0];
        for (int i = 0; i < help.pageMax && help.GetImageID(int.Parse(help.txt_L.Content) - 1) != page; i++) Tap("Right");
        Assert.Equal(page, help.GetImageID(int.Parse(help.txt_L.Content) - 1));
        Assert.False(help.btn_ToPractice.ActiveAndEnabled);
    }
}
