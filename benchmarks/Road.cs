namespace Benchmarks;

/// <summary>
/// A new player's road, at 30 frames a second as he has it: the log-in, home, every page, and into a match. Tells every frame
/// that kept the main thread busy for 50 ms or more: <c>dotnet run -c Release --project benchmarks -- road [drawn] [match]</c>.
/// With "match" he plays it to its end and comes home. Aim: no such frame after the title.
/// </summary>
internal static class Road
{
    private static readonly string[] pages =
    [
        HomeTop.ToMyIslandEvent, HomeTop.ToMissionEvent, HomeTop.ToPresentBoxEvent, HomeTop.ToGachaEvent,
        HomeTop.ToFriendEvent, HomeTop.ToRankingEvent, HomeTop.ToConfigEvent, Page.ToHelpEvent,
        HomeTop.ToUserTitleEvent, HomeTop.ToPayPointDetailEvent, HomeTop.ToMoneyDetailEvent, HomeTop.ToMultEvent,
    ];

    public static void Walk(bool isDrawn, bool plays)
    {
        if (isDrawn) Window.Open("Road", 1334, 750, offscreen: true);
        using var watch = new FrameWatch(isDrawn);
        using var game = new HomeGame(watch);
        game.Rest();
        foreach (string way in pages)
        {
            watch.Place = way;
            game.Visit(way);
        }
        watch.Place = "into the match";
        GameWorld.OpenRoom();
        GameWorld.Sail();
        watch.Place = "opening scene";
        game.WaitFor(static () => InGameManager.instance.isGameStart);
        watch.Place = "match";
        game.Wait(20);
        if (plays)
        {
            game.WaitFor(static () => InGameManager.instance.recvResultNotice is not null);
            watch.Place = "result and home";
            game.Rest();
        }
    }
}
