/*
 * Loads the raft and the camp from start data as a match does, then checks what they show and who
 * can damage them. Load builds the data, runs the loading steps and waits until everything beside
 * the facilities stands too; only then do the tests change states or the repair gauge and step
 * frames. The raft is reached in two ways, as a facility of the FacilityManager and as the
 * boatObject of world.Game, and a change of state is given to both.
 */
namespace ClientTests.Match;

// These go before the global ones.
using Quoll.Collections;

/// <summary>The raft, the camp and the other fixed installations.</summary>
public sealed class FacilityTests : IDisposable
{
    private readonly MatchWorld world = new();
    private readonly FacilityManager facilities = new SceneObject("Facilities").Add<FacilityManager>();

    public void Dispose() => world.Dispose();

    [Fact]
    public void AllStandWhenTheSetUpGoesOn()
    {
        // A finished raft is boarded through its gimmick, which may be there first.
        facilities.LinkGimmick(FacilityIds.Raft, 77);
        // The entries with key 0 and key 999 yield nothing to look for, and the camp behind them
        // shows that they don't stop the loading.
        Load((FacilityIds.Raft, 18, FacilityState.Break, 10), (0, 0, FacilityState.Complete, 0),
            (999, 0, FacilityState.Complete, 0), (FacilityIds.Camp, 14, FacilityState.Unfinished, 0));
        var raft = facilities.GetFacilityObject(FacilityType.Raft);
        Assert.Equal((77, new Vector3(0, 0, 18)), (raft.gimmickObjectUniqID, raft.Transform.Position));
        Assert.NotNull(facilities.GetFacilityObject(FacilityType.Basecamp));
        Assert.Null(facilities.GetFacilityObject(FacilityType.Bonfire));

        // The order is that of the raft's list by state: the second object belongs to Break, the
        // third to Complete.
        Assert.Equal([false, true, false], Shown(raft));
        Assert.True(raft.breakEff.Owner.Active);
        Assert.Equal(10, raft.bonusInfo.remainTime, 2f); // loading takes a moment
        // Longer than the ten seconds of the bonus. The rest must stop at 0 and not go below.
        MatchWorld.Wait(11);
        Assert.Equal(0, raft.bonusInfo.remainTime);
        Assert.False(world.Game.boatObject.effectRoot == null);

        raft.ChangeState(FacilityState.Complete);
        // The boat's own effect doesn't follow from the line above, so the boat is told
        // separately.
        world.Game.boatObject.ChangeState(FacilityState.Complete);
        Assert.Equal([false, false, true], Shown(raft));
        Assert.False(raft.breakEff.Owner.Active);
        Assert.False(world.Game.boatObject.effectRoot.Owner.Active);

        // The players have left the island.
        world.Game.questProgress = QuestProgress.Escape;
        Runtime.Frame();
        Assert.DoesNotContain(true, Shown(raft));
    }

    [Fact]
    public void TheRaftGrowsPieceByPieceAndIsStruckToPieces()
    {
        Load((FacilityIds.Raft, 18, FacilityState.Break, 0));
        world.Game.repairGaugeProgress = 20; // as it is when the match opens
        Runtime.Frame();
        Assert.Equal("raftkeel raftwreck raftlog raftlogs", Pieces());
        // Pieces that are there from the start lie in place; only those added later drop in from
        // above.
        Assert.Equal(0, Highest());

        // From 20 to 34 the hull and the first deck appear and the wreck goes. A new piece starts
        // above its place and has landed 0.3 seconds later.
        world.Game.repairGaugeProgress = 34;
        Runtime.Frame();
        Assert.Equal("raftkeel raftlog raftlogs rafthulled raftdeck1", Pieces());
        Assert.InRange(Highest(), 0.5f, 0.9f);
        MatchWorld.Wait(0.3f);
        Assert.Equal(0, Highest());

        // Going back to 26 takes away the deck but not the hull: the deck's threshold lies above
        // 26, the hull's at or below it.
        world.Game.repairGaugeProgress = 26; // the psychopath's work
        Runtime.Frame();
        Assert.Equal("raftkeel raftlog raftlogs rafthulled", Pieces());

        world.Game.repairGaugeProgress = 100;
        // At 0.3 seconds the sail is about half unfurled, and at 0.7 it has its full height.
        MatchWorld.Wait(0.3f);
        var sail = Look().Single(static piece => piece.isSail).model;
        Assert.InRange(sail.LocalScale.Y, 0.3f, 0.7f);
        MatchWorld.Wait(0.4f);
        Assert.Equal((1, 0), (sail.LocalScale.Y, Highest()));
        Assert.EndsWith("raftlamp raftsail", Pieces());

        RaftLook.Piece[] Look() => world.Game.boatObject.GetInChildren<RaftLook>().pieces;
        // Names the visible pieces in the order of the array, so the expected texts fix the order
        // as well.
        string Pieces() => string.Join(' ', Look().Where(static piece => piece.model.Owner.Active).Select(static piece => piece.model.Name));
        float Highest() => Look().Max(static piece => piece.model.LocalPosition.Y);
    }

    [Theory]
    [InlineData(2.5f, true)]
    [InlineData(3.8f, false)] // within the ring where people work on the raft
    public void OnlyABlowThatReachesTheRaftDamagesIt(float z, bool isHit)
    {
        Load((FacilityIds.Raft, 0, FacilityState.Break, 0));
        world.Connect(facilities.GetFacilityObject(FacilityType.Raft));
        world.Room.startData.selfPlayerType = PlayerType.Psychopath;
        var self = world.Add(MatchWorld.Self, 0, z);
        // The raft is at z = 0 and he stands at positive z, so he has to turn round to strike
        // towards it.
        self.chara._rotation = Rotation3.Euler(0, 180, 0);
        self.chara.Equip(ItemIds.Axe);
        MatchWorld.Wait(0.5f);
        // Empties the packets sent so far, so that an attack found later can only come from this
        // blow.
        world.Server.ReceivePackets();
        world.Strike();
        MatchWorld.Wait(1);
        Assert.Equal(isHit, world.Server.ReceivePackets().OfType<FacilityMsgPackGen.AttackFacility>().Any());
    }

    /// <summary>
    /// Each tuple gives key, place along Z, state and remaining bonus time in seconds.
    /// </summary>
    private void Load(params (int Key, float Z, FacilityState State, int Bonus)[] places)
    {
        var start = new RoomManager.StartDataCL();
        foreach (var (key, z, state, bonus) in places)
            start.facility_location.Add(new IngameMsgPackGen.FacilityData
            {
                facilityid = key, pos = new Vector3(0, 0, z), state = state, bonus_item = new(), bonus_rest_time = bonus,
            });
        var steps = facilities.Run(facilities.LoadFacility(world.Loader, 1, start));
        MatchWorld.Until(() => steps.IsDone, "the facilities");
        // The loading steps can be done while objects they asked for are still being made, so this
        // waits for those too.
        MatchWorld.Until(() => !Quoll.InstantiateManager.instance.isRequesting, "what stands beside them");
    }

    /// <summary>
    /// One value for each object in the facility's list by state, in the order of that list.
    /// </summary>
    private static bool[] Shown(FacilityObject facility) => [.. facility.activateObjectsOfState.Select(state => state.ActiveSelf)];
}
