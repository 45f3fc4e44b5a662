/*
 * Starts weather events in a test world and follows them until they are gone. Make loads an event
 * from its template, Info describes it, and Init starts it; it then ends when its time runs out or
 * when EndEvent is called. Strike stands in for the server's news of a bolt. Weather changes
 * things the whole stage shares, the haze, the horizon and the sun's colour, so tests note these
 * first and compare them afterwards. A destroyed event compares equal to null although the
 * variable still refers to it, hence the checks written as x == null.
 */
namespace ClientTests.Match;

// These go before the global ones.
using Quoll.Collections;

/// <summary>Fog and thunderstorms, from the server's word to their end.</summary>
public sealed class WeatherTests : IDisposable
{
    private readonly MatchWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void WeatherEndsByItselfOrMakesRoomForTheNext()
    {
        int ended = 0;
        var fog = Make<GlobalEventFog>("globaleventfog");
        var first = Info(GlobalEventType.Fog, seconds: 2);
        fog.Init(null, first, _ => ended++);
        Assert.True(fog.isStart);
        Assert.NotNull(fog.img_Filter.Texture);
        MatchWorld.Wait(2.1f);
        // The callback comes when the time is up, before the object goes. Both are checked apart
        // because the fading takes longer.
        Assert.Equal((1, true), (ended, first.isEnd));
        MatchWorld.Wait(3); // the fog fades out first
        Assert.True(fog == null);

        var storm = Make<GlobalEventThunderstorm>("globaleventthunderstorm");
        var second = Info(GlobalEventType.HeavyRain, seconds: 60);
        storm.Init(null, second, _ => ended++);
        storm.EndEvent(finished: false);
        // An event cut short still calls back, but its info is not marked as ended. Unlike the fog
        // above, this one is gone at once.
        Assert.Equal((2, false), (ended, second.isEnd));
        Assert.True(storm == null);

        // The event is over before it has begun, as when a player returns to a match.
        var late = Make<GlobalEventBase>("globaleventfire");
        late.EndEvent(finished: true);
        Assert.True(late == null);
    }

    /// <summary>
    /// The player stands half a unit from the edge and the blow comes from the landward side, which
    /// pushes him towards the sea. He faces the sea in one case and the land in the other, so the
    /// limit must not depend on where he looks.
    /// </summary>
    [Theory]
    [InlineData(90)]
    [InlineData(-90)]
    public void ABlastThrowsNobodyIntoTheSea(float yaw)
    {
        const float edge = 30; // of the ground
        var self = world.Add(MatchWorld.Self, edge - 0.5f, 0);
        self.chara._rotation = Rotation3.Euler(0, yaw, 0);
        self.chara.ThrowBack(self.chara._position - Vector3.UnitX, 9);
        MatchWorld.Wait(1);
        // He may be pushed as far as the edge at 30, but not past it.
        Assert.InRange(self.chara._position.X, edge - 1, edge);
    }

    /// <summary>
    /// Two players stand near the strike, but this client reports damage only for its own. The test
    /// reads the server's packets in steps, and each read returns only what came since the last
    /// one. That is why the final check can expect none.
    /// </summary>
    [Fact]
    public void ABoltHurtsWhomItStrikesOnceAndARodCatchesIt()
    {
        var self = world.Add(MatchWorld.Self, 5, 0);
        world.Add(12, 5.6f, 0);
        var sun = new SceneObject("Sun") { Tag = "StageLight" }.Add<Light>();
        var day = sun.Color;
        var storm = Make<GlobalEventThunderstorm>("globaleventthunderstorm");
        storm.Init(null, Info(GlobalEventType.HeavyRain, seconds: 60), null);
        // The bolt is loaded after Init. Waiting for it keeps loading time out of the delays
        // measured below.
        MatchWorld.Until(() => !InstantiateManager.instance.isRequesting, "the bolt");
        Assert.NotEqual(day, sun.Color);

        Strike(storm, 5, 0);
        MatchWorld.Wait(0.4f);
        // The bolt needs time to hurt: nothing after 0.4 seconds, one report by 0.8.
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.FieldDamage>());
        MatchWorld.Wait(0.4f);
        var damage = Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.FieldDamage>());
        Assert.Equal((MatchWorld.Self, DamageCauseType.ThunderBolt, 0), (damage.target_id, damage.cause_type, damage.bot_userid));
        Assert.InRange(Vector3.Distance(self.chara._position, new Vector3(5, 0, 0)), 0.6f, 1.5f); // thrown back

        MatchWorld.Wait(1);
        var rod = new SceneObject("Rod") { Layer = MatchLayers.LightningRod }.Add<SphereCollider>();
        // The rod stands where the player was thrown to. The strike takes whole numbers, so it
        // lands less than one unit from him on each axis, close enough to hurt him without the
        // rod.
        rod.Transform.Position = self.chara._position;
        Strike(storm, (int)self.chara._position.X, (int)self.chara._position.Z);
        MatchWorld.Wait(1);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.FieldDamage>());

        storm.EndEvent(finished: true);
        // The daylight is back without a wait, so EndEvent itself has to restore it.
        Assert.Equal(day, sun.Color);
        MatchWorld.Wait(0.1f);
        // Bolts hang under the players' transform and not under the storm, so they don't go with
        // it by themselves. Inactive ones are looked for as well.
        Assert.Null(world.Players.Transform.GetInChildren<ThunderBolt>(inactiveToo: true));
    }

    /// <summary>It follows a tenth of a second after the storm's beginning. In a long frame both arrive together.</summary>
    [Fact]
    public void TheFirstBoltOfAStormIsSeenEvenIfItComesAtOnce()
    {
        world.Add(MatchWorld.Self, 5, 0);
        var storm = Make<GlobalEventThunderstorm>("globaleventthunderstorm");
        storm.Init(null, Info(GlobalEventType.HeavyRain, seconds: 60), null);
        // There is no wait for loading here, unlike in the test above: the strike may come before
        // the bolt is there and has to be kept until then.
        Strike(storm, 5, 0);
        MatchWorld.Wait(1);
        Assert.Single(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.FieldDamage>());

        // The next storm doesn't repeat it.
        storm.EndEvent(finished: true);
        // The last strike's place was put into globalSubEventData. The notice of a new event
        // arrives before the next storm starts, and after it the old place must not bring another
        // bolt.
        world.Game.OnRecvGlobalEventNotice(GlobalEventNoticeType.Occur, new() { event_type = GlobalEventType.HeavyRain, rest_time = 60 });
        Make<GlobalEventThunderstorm>("globaleventthunderstorm").Init(null, Info(GlobalEventType.HeavyRain, seconds: 60), null);
        MatchWorld.Wait(1);
        Assert.Empty(world.Server.ReceivePackets().OfType<PlayerMsgPackGen.FieldDamage>());
    }

    [Fact]
    public void TheAirOfTheStageComesAndGoesWithItsWeathers()
    {
        var air = new SceneObject("Air").Add<RenderSettings>();
        var (clear, haze) = (air.Horizon, air.Haze);
        var fog = Make<GlobalEventFog>("globaleventfog");
        fog.Init(null, Info(GlobalEventType.Fog, seconds: 60), null);
        MatchWorld.Wait(1);
        // After one second the haze is on its way: at least 1 below its old value, but not yet at
        // the 17 it reaches later.
        Assert.InRange(air.Haze.Y, 18, haze.Y - 1);
        MatchWorld.Wait(3);
        Assert.Equal((17, Color.Hex("#D6DFD9")), (MathF.Round(air.Haze.Y), air.Horizon));

        // While the fog goes, another weather comes.
        fog.EndEvent(finished: false);
        var storm = Make<GlobalEventTrunade>("globaleventtrunade");
        // Both weathers now work on the same air. The fog that is leaving must not pull the haze
        // back while the new one takes it to 42.
        storm.Init(null, Info(GlobalEventType.Trunade, seconds: 60), null);
        MatchWorld.Wait(4);
        Assert.True(fog == null);
        Assert.Equal(42, air.Haze.Y, 0.1f);
        storm.EndEvent(finished: true);
        MatchWorld.Wait(3);
        Assert.Equal(clear, air.Horizon);
        Assert.Equal(haze.Y, air.Haze.Y, 0.1f);
    }

    /// <summary>
    /// The fog hangs under the controls, so it is switched off with them while the player is
    /// aboard. Its time has to run on all the same, and when the controls return it must either
    /// fade in smoothly or be gone, with the air clear again.
    /// </summary>
    [Fact]
    public void WhoGetsAshoreSeesFogOnlyWhileItLasts()
    {
        var air = new SceneObject("Air").Add<RenderSettings>();
        float clear = air.Haze.Y;
        var controls = new SceneObject("Controls", new UITransform()); // fog hides with those of players on the island
        var fog = Start(seconds: 16);
        MatchWorld.Wait(4);
        // Of the fog's 16 seconds 4 have passed, and 4 more pass aboard. The loop below takes
        // another 4, so it ends at 12 with the fog still on.
        GetAboard(seconds: 4);
        float before = 0;
        for (int i = 0; i < 8; i++)
        {
            MatchWorld.Wait(0.5f);
            // Each reading is the lower limit for the next, so the fog may grow thicker but never
            // flicker back.
            Assert.InRange(fog.Get<CanvasGroup>().Alpha, before, 1);
            before = fog.Get<CanvasGroup>().Alpha;
        }
        Assert.Equal(1, before);

        // 12 and 5 make 17 seconds, one more than the fog lasts, so its end falls into the time
        // aboard.
        GetAboard(seconds: 5); // it ends meanwhile
        MatchWorld.Wait(1);
        Assert.True(fog == null);
        Assert.Equal(clear, air.Haze.Y, 0.1f);

        fog = Start(seconds: 4);
        MatchWorld.Wait(5);
        // This fog ended after 4 seconds and has been fading for one. Switching it off halfway
        // must not leave the haze half changed.
        GetAboard(seconds: 3); // as it goes
        MatchWorld.Wait(1);
        Assert.Equal(clear, air.Haze.Y, 0.1f);

        GlobalEventFog Start(int seconds)
        {
            var fog = Make<GlobalEventFog>("globaleventfog");
            fog.Transform.SetParent(controls.Transform, keepWorld: false);
            fog.Init(null, Info(GlobalEventType.Fog, seconds), null);
            return fog;
        }

        // Reads the outer variable, so it works on the fog started last. The check for null is
        // needed because EndInTime may have destroyed the fog in an earlier round.
        void GetAboard(int seconds)
        {
            controls.ActiveSelf = false;
            for (int i = 0; i < seconds; i++)
            {
                MatchWorld.Wait(1);
                if (fog != null) fog.EndInTime(); // as the page does
            }
            controls.ActiveSelf = true;
        }
    }

    [Fact]
    public void FogHidesTheSignsOfWhatItHides()
    {
        var air = new SceneObject("Air").Add<RenderSettings>();
        var clear = air.Haze;
        world.Add(MatchWorld.Self, 0, 0);
        world.Items.PopFieldItem(new FieldMsgPackGen.GroundItem { uniqid = 31, itemid = ItemIds.Log, pos = new Vector3(0, 0, 6) });
        var gimmicks = new SceneObject("Gimmicks").Add<GimmickManager>();
        gimmicks.CreateGimmick(7, GimmickIds.Barricade, 4, 0, 6, 0, 0, 0, visible: true);
        // The ring belongs to the barricade's loaded object, so it is not enough that the gimmick
        // is known; its loading must be over too.
        MatchWorld.Until(() => gimmicks.IsExists(7) && !InstantiateManager.instance.isRequesting, "the barricade");
        AssertSeen(true);
        air.Haze = new Vector4(0, 1, 1, 0);
        AssertSeen(false);
        air.Haze = clear;
        AssertSeen(true);

        // Waits first, because the signs follow the haze in later frames, and then checks the
        // item's arrow and the barricade's ring together.
        void AssertSeen(bool isSeen)
        {
            MatchWorld.Wait(0.1f);
            var (arrow, ring) = (world.Items.GetFieldItem(31).icon.supportIcon, gimmicks.Get(7).gimmickObject.destroyTimeGauge);
            Assert.Equal((isSeen, isSeen), (arrow.Active, ring.isShow));
        }
    }

    private T Make<T>(string template) where T : GlobalEventBase
    {
        T made = null;
        // The callback gets no argument, so it fetches the new object from
        // AssetLoadManager.current, which is read only inside the callback. Loading may take
        // several frames; the wait below runs them until the callback has come.
        world.Loader.LoadAndInstantiate<SceneObject>(new AssetPath("xor/one/ui_prefab/" + template), world.Game.Transform,
            onInstantiated: () => made = AssetLoadManager.current.GetAsset<SceneObject>().Get<T>());
        MatchWorld.Until(() => made != null, template);
        return made;
    }

    /// <summary>
    /// The place goes in as a list with x first and z second. It must be set before UpdateEvent,
    /// which takes no arguments and has to find it there.
    /// </summary>
    private void Strike(GlobalEventThunderstorm storm, int x, int z)
    {
        var places = new List<int>();
        places.Add(x);
        places.Add(z);
        world.Game.globalSubEventData = new() { parameter_type = GlobalEventParameterType.Explosion, parameter = places };
        storm.UpdateEvent();
    }

    private static InGameManager.GlobalEventInfo Info(GlobalEventType type, int seconds)
    {
        var info = new InGameManager.GlobalEventInfo { eventType = type, restTime = seconds };
        info.parameterType.Add(GlobalEventParameterType.OffCompass);
        return info;
    }
}
