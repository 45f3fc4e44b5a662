/*
 * Opens the help pages from the home screen and checks which picture is shown, which topics count
 * as read on the server, and when key names appear. Pictures arrive some frames after a turn, so
 * UntilShown waits for the wanted one and then makes sure that it stays alone.
 */
using Servers.Players;
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>The pages that explain the game.</summary>
public sealed class HelpTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    private static Help Page => PageManager.instance.normalContext.FindPage<Help>();
    private Player Player => game.World.Players[UserManager.instance.userId];

    [Fact]
    public void TheBookShowsOnePageHoweverFastItIsTurned()
    {
        BeginAtHome();
        Open(Help.TipsType.ALL);
        UntilShown(1);
        // Sent without a frame in between, the turns add up to one step right, from page 1 to page
        // 2.
        foreach (string turn in (string[])["Right", "Left", "Right", "Left", "Right"]) Page.SendEvent(turn);
        UntilShown(2);
        // Left from 2 goes to 1 and then round to 8, the last page. One step right from there is 1
        // again.
        Tap(Help.LeftEvent);
        Tap(Help.LeftEvent);
        UntilShown(8);
        Tap(Help.RightEvent);
        UntilShown(1);
    }

    [Fact]
    public void ATopicIsNewOnceAndThePracticeWaitsForItsLevel()
    {
        BeginAtHome();
        // Each topic has one bit in the flags, at the place that its enum value gives.
        const uint psychopath = 1 << (int)UserTutorialType.PsychopathTips;
        uint seen = Player.User.tutorial_flg;
        Assert.Equal(0u, seen & psychopath);
        // This variant hides the practice button and leaves the flag alone. The one opened below
        // sets the flag and has the button.
        Open(Help.TipsType.PsychopathTutorial);
        Assert.False(Page.btn_ToPractice.ActiveAndEnabled);
        Take(Help.ToBackEvent);
        Reach("HomeTop");
        Assert.Equal(seen, Player.User.tutorial_flg);

        Open(Help.TipsType.Psychopath);
        Assert.Equal(psychopath, Player.User.tutorial_flg & psychopath);
        Take(Help.ToPracticeEvent);
        Answer("SystemMessage", PageEvent.Ok);
        Reach("Help");
    }

    [Fact]
    public void KeysAreNamedUntilAFingerTouchesTheScreen()
    {
        BeginAtHome();
        Open(Help.TipsType.ALL);
        UntilShown(1);
        Assert.Equal(["Space"], Keys());
        Input.Press(3, new Vector2(1, 1));
        Frame();
        Frame();
        Assert.Empty(Keys());

        static IEnumerable<string> Keys()
        {
            var keys = new System.Collections.Generic.List<KeySign>();
            Page.Owner.GetAllInChildren(keys);
            return keys.Where(static key => key.label.Owner.Active).Select(static key => key.label.Content);
        }
    }

    private static void Open(Help.TipsType topic)
    {
        // The event goes to the home page, so the caller must be there.
        PageManager.instance.normalContext.FindPage<HomeTop>().PostEvent(Help.ToHelpEvent, (int)topic);
        Reach("Help");
    }

    /// <summary>Waits until this page alone is shown.</summary>
    private static void UntilShown(int page)
    {
        Until(() => Shown().Contains($"help_{page:D8}") && !InstantiateManager.instance.isRequesting, "page " + page);
        // A picture that was requested earlier and arrives late would show up as a second name.
        for (int i = 0; i < 30; i++) Frame();
        Assert.Equal([$"help_{page:D8}"], Shown());
    }

    private static string[] Shown()
    {
        var place = Page.img_Img.Transform;
        return [.. Enumerable.Range(0, place.ChildCount).Select(place.Child).Where(static child => child.Owner.ActiveSelf).Select(static child => child.Owner.Name)];
    }
}
