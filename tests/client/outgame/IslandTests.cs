/*
 * Plays through the island page in a running client, beside a server world whose data the tests
 * change and read directly. Open starts at the home screen, changes the player under the server's
 * lock and only then goes to the island, so the page opens on the changed state. From there the
 * tests send page events and wait until rows, camera or page have followed. The server's time
 * comes from the field now, which stands still until a test moves it.
 */
using Game.Content;
using Servers.Players;
using static Harness.GameWorld;

namespace ClientTests.OutGame;

/// <summary>The page of the player's island, with the island itself behind it.</summary>
public sealed class IslandTests : IDisposable
{
    private readonly GameWorld game = new();
    private DateTime now = DateTime.Now;

    /// <summary>
    /// The lambda reads the field at each call, so a later assignment to now reaches the server at
    /// once.
    /// </summary>
    public IslandTests() => game.World.Clock = () => now;

    public void Dispose() => game.Dispose();

    private static MyIslandTop Page => PageManager.instance.normalContext.FindPage<MyIslandTop>();
    private Player Player => game.World.Players[UserManager.instance.userId];
    private static System.Numerics.Vector3 Camera => RenderManager.instance.mainCameraTransform.Position;

    private void Open(Action<Player> change)
    {
        // Player is looked up by the client's userId, so the home screen has to come first. The
        // lock keeps the server's own work away from the player during the change.
        BeginAtHome();
        lock (global::Servers.Program.Work) change(Player);
        Take(HomeTop.ToMyIslandEvent);
        Reach("MyIslandTop");
    }

    /// <summary>The first row that is seen.</summary>
    private static MyIslandListItem First()
    {
        // The list may still be empty just after the page opens, so it is collected afresh in each
        // round. The lowest nowIndex decides which row is first, not the order of the children.
        var rows = new System.Collections.Generic.List<MyIslandListItem>();
        Until(() =>
        {
            rows.Clear();
            Page.com_DList.Owner.GetAllInChildren(rows);
            return rows.Count > 0;
        }, "the rows");
        return rows.MinBy(static row => row.nowIndex);
    }

    private static string Name => First().txt_MissionName.Content;

    [Fact]
    public void SomethingIsBuiltFromItsConditionsToItsReward()
    {
        // Mission 1 asks for 10 and has 4, so its button is masked and a tap only brings a
        // message. Later 12 lifts the mask.
        Open(static player => player.Renovations.Find(static mission => mission.renovationid == 1).param1 = 4);
        var row = First();
        Assert.Equal(("Light a campfire", "10 things for the raft", true, false),
            (Name, row.txt_Condisions[0].Content, row.go_NextStateButtonMask.ActiveSelf, row.txt_Condisions[1].Enabled));
        Assert.Contains("4/10", row.txt_Progress[0].Content);
        Tap(MyIslandTop.NextStateEvent, 0);
        Answer("SystemMessage", PageEvent.Ok);
        Take(MyIslandTop.ToBackEvent);
        Until(static () => UISystemManager.instance.isFadeOut, "the dark, before which the beach would be seen without its characters");
        Reach("HomeTop");

        lock (global::Servers.Program.Work) Player.Renovations.Find(static mission => mission.renovationid == 1).param1 = 12;
        Take(HomeTop.ToMyIslandEvent);
        Reach("MyIslandTop");
        Assert.False(First().go_NextStateButtonMask.ActiveSelf);
        var view = Camera;
        // The answer is held back for 0.3 seconds, so that Escape is pressed while the request is
        // still on its way.
        game.Faults.Spoil = static _ => Faults.Delay(TimeSpan.FromSeconds(0.3));
        Tap(MyIslandTop.NextStateEvent, 0);
        Input.Press(Key.Escape); // the island would stay as it was
        Frame();
        Input.Release(Key.Escape);
        Until(() => Camera != view, "the flight to the building site");
        game.Faults.Spoil = null;
        // Taken once the camera has left its view. It may be back only after more than a second,
        // so a flight that turns round at once fails.
        float landed = Time.Now + 1;
        Assert.False(Page.go_BackButtonRoot.ActiveSelf);
        Reach("MyIslandTop");
        Assert.Equal("site", Shown());
        Until(() => Camera == view, "the view of the whole island");
        Assert.True(Time.Now > landed);
        Until(() => First().go_CompleteRoot.ActiveSelf, "the finished well");
        long money = Player.User.money;
        Tap(MyIslandTop.NextStateEvent, 0);
        Reach("MissionRewardConfirm");
        Assert.Equal(("campfire_1", money + 500), (Shown(), Player.User.money));
        Take(PageEvent.Ok);
        Reach("MyIslandTop");
        Assert.Equal("Dig a well", Name);
        // A motion that ends would leave the people beside a building frozen.
        Assert.All(MyIsland.instance.peoplePoints, static spot => Assert.True(FigureMotions.All.Layers[0].States.Single(state => state.Name == spot.motionName).Clip.Loops));

        // The building is known by the name of the point's first child, without the suffix of a
        // copied object: campfire_1(Clone) becomes campfire_1.
        static string Shown() => MyIsland.instance.placementPoints[0].Child(0).Name.Replace("(Clone)", "");
    }

    /// <summary>Before the work is done, summer time begins.</summary>
    [Fact]
    public void AVideoShortensTheWork()
    {
        GameWorld.MoveTo("Europe/Berlin");
        // 00:58 UTC is 01:58 in Berlin, two minutes before the clocks jump from 02:00 to 03:00.
        // Some five minutes of work end near 03:03, and a plain difference of local times would
        // show 1:05 instead of 0:05.
        now = new DateTimeOffset(2027, 3, 28, 0, 58, 0, TimeSpan.Zero).LocalDateTime;
        Open(static player =>
        {
            player.Renovations.Find(static mission => mission.renovationid == 1).state = RenovationMissionState.RewardReceived;
            var well = player.Renovations.Find(static mission => mission.renovationid == 2);
            (well.state, well.param1, well.param2) = (RenovationMissionState.UnderOrder, 15, 3);
        });
        Tap(MyIslandTop.NextStateEvent, 0);
        Until(() => First().go_BuildingRoot.ActiveSelf, "the work");
        Reach("MyIslandTop");
        Assert.Matches("^0:0[45]:", First().txt_BuildingRemainTime.Content);
        // The field now isn't moved in this test, so the work can't end by time and the video has
        // to finish it.
        Tap(MyIslandTop.AdEvent, 0);
        Until(() => Ads.Showing == "Renovation", "the video");
        Answer("SystemEffectMessage", PageEvent.Ok);
        Reach("MyIslandTop");
        Until(() => First().go_CompleteRoot.ActiveSelf, "the finished well");
    }

    /// <summary>The page asks again until the server has finished the work, and not all the time.</summary>
    [Fact]
    public void TheCountdownEndsWithTheServer()
    {
        Open(player =>
        {
            player.Renovations.Find(static mission => mission.renovationid == 1).state = RenovationMissionState.RewardReceived;
            // The work ends one second after a server time that stands still. The client counts
            // down to 0:00:00 by itself, but the row has to stay in building until now has passed
            // the end.
            var well = player.Renovations.Find(static mission => mission.renovationid == 2);
            (well.state, well.renovation_completion_time) = (RenovationMissionState.UnderRenovation, global::Servers.World.Text(now.AddSeconds(1)));
        });
        Until(() => First().txt_BuildingRemainTime.Content == "0:00:00", "the end of the countdown");
        for (int i = 0; i < 30; i++) Frame();
        Assert.True(First().go_BuildingRoot.ActiveSelf);
        now = now.AddSeconds(2);
        Until(() => First().go_CompleteRoot.ActiveSelf, "the finished fire");
    }

    /// <summary>
    /// A place is compared with the building's bounds on X and Z only, so height doesn't matter.
    /// The dot product is about -1 for somebody who looks straight into the camera and 1 for
    /// somebody who shows his back.
    /// </summary>
    [Fact]
    public void PeopleStandBesideTheirBuildingsAndDontTurnAwayFromThePlayer()
    {
        game.BeginAtHome(static player =>
        {
            foreach (var mission in player.Renovations) mission.state = RenovationMissionState.RewardReceived;
        });
        Take(HomeTop.ToMyIslandEvent);
        Reach("MyIslandTop");
        foreach (var spot in MyIsland.instance.peoplePoints)
        {
            var building = MyIsland.instance.placementPoints[spot.areaIndex].Owner.GetInChildren<MeshRenderer>().Bounds;
            var place = spot._tras.Position;
            Assert.False(place.X > building.Min.X && place.X < building.Max.X && place.Z > building.Min.Z && place.Z < building.Max.Z, $"Somebody stands in area {spot.areaIndex}.");
            Assert.True(Vector3.Dot(spot._tras.Forward, RenderManager.instance.mainCameraTransform.Forward) < 0);
        }
    }

    [Fact]
    public void TheIslandCanBeSeenAlone()
    {
        Open(static player =>
        {
            foreach (var mission in player.Renovations) mission.state = RenovationMissionState.RewardReceived;
        });
        Assert.Equal((true, false), (Page.txt_STR_EMPTY.Enabled, Page.go_NaviRoot.ActiveSelf));
        var (island, home) = (OutGameSettings.instance.myIslandCamera.pos, OutGameSettings.instance.homeCamera.pos);
        // The modes go round from 1 to 2, 3 and back to 1. Modes 2 and 3 both hide the page, and 3
        // also takes the home screen's camera. Ten frames let alpha and camera arrive before they
        // are compared.
        foreach (var (mode, isShown, camera) in new[] { ("2", false, island), ("3", false, home), ("1", true, island) })
        {
            Take(MyIslandTop.ChangeCameraEvent);
            for (int i = 0; i < 10; i++) Frame();
            Assert.Equal((mode, isShown ? 1f : 0f, true, camera), (Page.txt_CameraMode.Content, Page.cg_rootCanvasGroup.Alpha, Page.go_BackButtonRoot.ActiveSelf, Camera));
        }
        Take(MyIslandTop.ToBackEvent);
        Reach("HomeTop");
        Assert.Equal(home, Camera);
    }
}
