/*
 * Measures the server's match logic without a network. Begin packs the master data into a
 * temporary folder, reads one stage back from it and builds an Island per match, each with its own
 * seed. Tick then steps the islands one after another. An Island plays both sides: it feeds in the
 * moves of the five players, and it is the IMatchHost that its match calls to send packets.
 */
using System.Buffers;
using System.IO;
using BenchmarkDotNet.Attributes;
using Game.Content;
using Kyv;
using MessagePack;
using Servers;
using Servers.Matches;

namespace Benchmarks;

/// <summary>
/// A tenth of a second in running matches of five people who run about, each packet written once. Aim: no garbage, and for
/// a hundred matches under 10 ms, a tenth of a core.
/// </summary>
public class Matches
{
    private Island[] matches;

    [Params(1, 100, 200)]
    public int Count;

    [GlobalSetup]
    public void Begin()
    {
        var folder = Directory.CreateTempSubdirectory("brackwater-");
        Runtime.Reset();
        Packer.Run([new MasterData()], folder.FullName, _ => false);
        var stage = Stage.ReadAll(ServerTables.Load(Path.Combine(folder.FullName, FileServer.FolderName)))[StageIds.MangroveCove];
        folder.Delete(recursive: true);
        matches = [.. Enumerable.Range(1, Count).Select(seed => new Island(stage, seed))];
        for (int i = 0; i < 300; i++) Tick();
    }

    [Benchmark]
    public void Tick()
    {
        foreach (var match in matches) match.Tick();
    }

    private sealed class Island : IMatchHost
    {
        private const int People = 5;

        private readonly Match match;
        private readonly ArrayBufferWriter<byte> buffer = new(4096);
        private readonly PlayerMsgPackGen.Move move = new() { state = 2 };
        private int step;

        public Island(Stage stage, int seed)
        {
            var seats = Enumerable.Range(1, People).Select(id => new MatchSeat(new() { userid = id, name = "Player", modelid = CharModelIds.Perry }));
            // With this length the match does not run out while it is measured.
            match = new Match(MatchRules.Default with { Length = int.MaxValue }, stage, [.. seats], seed, this);
            match.Start();
            for (int id = 1; id <= People; id++) match.Receive(id, 0, new PlayerMsgPackGen.ChangeScene());
        }

        public double Now { get; private set; } = 1_700_000_000;

        public void Tick()
        {
            Now += 0.1;
            step++;
            for (int id = 1; id <= People; id++)
            {
                // Neighbours are one radian apart and a tick turns them by 0.05, so on the circle
                // of radius 6 a player covers 0.3 units in 0.1 s, or 3 a second.
                var (sin, cos) = MathF.SinCos(step * 0.05f + id);
                move.target.transform.pos = new Vector3(sin, 0, cos) * 6;
                match.Receive(id, 0, move);
            }
            match.Tick();
        }

        void IMatchHost.Send(ReadOnlySpan<int> userIds, PacketOwnerType ownerType, int ownerId, IPacketData packet)
        {
            // The count goes back to zero but the array stays, so a packet that fits into it needs
            // no new one.
            buffer.ResetWrittenCount();
            var packer = new MessagePackWriter(buffer) { OldSpec = true };
            packet.PackToMessage(ref packer);
            packer.Flush();
        }

        void IMatchHost.Settle(proto.IngameResult match, proto.PlayerResultInfo player) { }
    }
}
