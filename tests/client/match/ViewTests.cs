/*
 * Sets up a small match around one player and checks what the client shows him. The constructor
 * puts the player at the origin and ties a camera to him at once, so each test starts from a
 * settled view, and Dispose takes the world down again. A test changes a position, a state or a
 * health value and then reads the camera, the gauge or the compass mark. Where it waits or runs
 * frames before reading, the view is brought up to date by those frames and not by the call
 * itself.
 */
using Game.Content;

namespace ClientTests.Match;

/// <summary>What the player sees of others: where the camera stands, gauges over heads, marks at the edge of the screen.</summary>
public sealed class ViewTests : IDisposable
{
    private readonly MatchWorld world = new();
    private readonly PlayerManager.PlayerInfo self;
    private readonly Transform target;
    private readonly CameraController camera;

    public ViewTests()
    {
        target = RenderManager.instance.mainCameraTransform;
        self = world.Add(MatchWorld.Self, 0, 0);
        camera = new SceneObject("CameraCtrl").Add<CameraController>();
        camera.SetTarget(self.chara, immediate: true);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void TheCameraStandsBehindThePlayerHigherForArchersAndFarAboveWithSecondSight()
    {
        var settings = world.Settings.cameraController;
        // With the player at the origin, the camera's position is its bare offset: both heights
        // added up, and the distance behind him along z.
        Assert.Equal(new Vector3(0, settings.targeHeight + settings.height, -settings.distance), target.Position);
        self.chara.OnWarp(new Vector3(3, 0, 2));
        MatchWorld.Wait(0.1f);
        Assert.Equal(3, target.Position.X, 0.01f);

        self.chara.Equip(ItemIds.Bow);
        MatchWorld.Wait(0.1f);
        Assert.Equal(settings.targeHeight + settings.bowHeight, target.Position.Y, 0.01f);

        // The bow is still in his hand here, so the height for second sight has to win over the
        // bow's.
        camera.OnUpdatePlayerState(new IngameMsgPackGen.PlayerData { state = (uint)PlayerStateMask.SecondSight });
        MatchWorld.Wait(0.1f);
        Assert.Equal(settings.targeHeight + settings.clairvoyanceHeight, target.Position.Y, 0.01f);
        Assert.Equal(camera, RenderManager.instance.cameraController);

        // The closing scene moves the camera itself.
        world.Game.isPlayClearEventScene = true;
        MatchWorld.Wait(0.1f);
        // Zero is a place the following camera would not choose. If it still moved the transform,
        // the next wait would pull it away from there.
        target.Position = Vector3.Zero;
        MatchWorld.Wait(0.1f);
        Assert.Equal(Vector3.Zero, target.Position);
    }

    [Fact]
    public void WarpsWaitWhileTheyAreHeldBack()
    {
        var other = world.Add(12, 5, 0);
        PlayerWarpWorker.Create();
        var worker = PlayerWarpWorker.instance;
        worker.RequestWarpPlayer(12, new Vector3(1, 0, 1));
        // No wait comes before this check: while the worker is available, a request moves the
        // player within the call.
        Assert.Equal(1, other.chara._position.X, 0.01f);
        worker.SetAvailable(false);
        worker.RequestWarpPlayer(12, new Vector3(4, 0, 4));
        // Two requests for the same player are held back. After the release he has to stand at the
        // later place, 6, and not at 4.
        worker.RequestWarpPlayer(12, new Vector3(6, 0, 6));
        Assert.Equal(1, other.chara._position.X, 0.01f);
        worker.SetAvailable(true);
        Assert.Equal(6, other.chara._position.X, 0.01f);
    }

    /// <param name="isAboard">The object of a player who is aboard is off.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGaugeMadeForTheWoundedIsFullWhenTheyAreWell(bool isAboard)
    {
        var player = new SceneObject("player") { ActiveSelf = !isAboard };
        var gauge = EngineObject.Copy(world.Settings.gameSetting.hpGauge, player.Transform).Get<HPGauge>();
        float full = gauge.imp_GaugeBG.image.Width;
        gauge.Initialize(30, 120, isAlwaysVisible: true, isCharacter: true);
        player.ActiveSelf = true;
        // 30 of 120 is a quarter of the width. The gauge was initialized while its parent could be
        // off, so the value has to survive until the object is switched on.
        Assert.Equal(full / 4, gauge.imp_GaugeBG.image.Width, 0.1f);
        gauge.UpdateGauge(120);
        MatchWorld.Wait(2);
        Assert.Equal(full, gauge.imp_GaugeBG.image.Width, 0.1f);
        gauge.UpdateGauge(60, damage: 60);
        MatchWorld.Wait(0.1f);
        // A loss is shown gradually. After 0.1 seconds the bar is somewhere between the old width
        // and the half it is heading for.
        Assert.InRange(gauge.imp_GaugeBG.image.Width, full / 2, full);

        // After a deadly blow, and only then, the gauge runs faster.
        float seconds = gauge.twn_HPGaugeAlwaysVisible.tweenArray[1].duration;
        gauge.UpdateGauge(0, damage: 60);
        // The gauge is used again after the blow that brought it to 0. The ordinary blow that
        // follows must run with the duration noted before, so nothing of the faster pace may
        // remain.
        gauge.Initialize(120, 120, isAlwaysVisible: true, isCharacter: true);
        gauge.UpdateGauge(60, damage: 60);
        Assert.Equal(seconds, gauge.twn_HPGaugeAlwaysVisible.tweenArray[1].duration);

        Assert.False(gauge.poison);
        gauge.poison = true;
        Assert.True(gauge.poison);
    }

    [Fact]
    public void TheCompassPointsToWhatTheCameraDoesNotSee()
    {
        bool? isNew = null;
        world.Game.onUpdateCompass = added => isNew = added;
        var chest = new SceneObject("Chest").Add<CompassChecker>();
        chest.Transform.Position = new Vector3(4, 0, -20);
        chest.compassType = CompassChecker.CompassType.Treasure;
        MatchWorld.Wait(0.2f);
        Assert.True(isNew);

        // The switch is static and would affect objects made later, so it is on only while the
        // template is built.
        SceneObject.MakeTemplates = true;
        var template = HudPanels.CompassMark().Object;
        SceneObject.MakeTemplates = false;
        var mark = EngineObject.Copy(template).Get<Compass>();
        mark.UpdateInfo(world.Game.compassInfo.list.datas[0].value);
        Assert.True(mark.Owner.Active);
        // Seen from the player, the chest lies 4 to the right and 20 back. Scaled until the longer
        // side meets the edge, that is 0.2 and -1, and halved around the centre 0.5 it gives 0.6
        // and 0.
        Assert.Equal(new Vector2(0.6f, 0), mark.recttrans.AnchorMin); // to the lower edge, a little to the right
        Assert.True(mark.img_CompassIcons[2].Enabled);
        Assert.False(mark.img_CompassIcons[0].Enabled);

        self.chara.OnWarp(new Vector3(0, 0, -20));
        MatchWorld.Wait(0.1f);
        // Now the player is level with the chest, which lies 4 straight to his right: the right
        // edge, at half height.
        Assert.Equal(new Vector2(1, 0.5f), mark.recttrans.AnchorMin);
        world.Game.questProgress = QuestProgress.Escape;
        MatchWorld.Wait(0.1f);
        Assert.False(mark.Owner.Active);

        // Marks that only drifters may see
        isNew = null;
        new SceneObject("Secret").Add<CompassChecker>().showPlayerType = CompassChecker.PlayerTypeFlag.Psychopath;
        MatchWorld.Wait(0.2f);
        // The callback would have set a value, so null means that this mark was not reported at
        // all.
        Assert.Null(isNew);
    }

    [Fact]
    public void TheCompassLeavesOutWhatIsSeenEvenIfDrawingIsSlow()
    {
        int reports = 0;
        world.Game.onUpdateCompass = _ => reports++;
        var mesh = new Mesh();
        mesh.SetVertices([new(default, default, Color32.White), new(Vector3.UnitY, default, Color32.White), new(Vector3.UnitX, default, Color32.White)]);
        mesh.SetTriangles([0, 1, 2]);
        var raft = new SceneObject("Raft").Add<CompassChecker>();
        raft.Owner.Add<MeshRenderer>().Mesh = mesh;
        // One frame in four is drawn. The raft stands in view, and the three frames between must
        // not make it count as unseen.
        for (int i = 0; i < 20; i++) Runtime.Frame(isDrawn: i % 4 == 3);
        Assert.Equal(0, reports);
        raft.Transform.Position = new Vector3(0, 0, -50);
        for (int i = 0; i < 20; i++) Runtime.Frame(isDrawn: i % 4 == 3);
        // Going out of view is reported once, not again in each of the 20 frames.
        Assert.Equal(1, reports);
        raft.Transform.Position = new Vector3(0, 0, 15);
        MatchWorld.Wait(0.2f);
        // Coming back into view is a change too, and it makes the second report.
        Assert.Equal(2, reports);
    }
}
