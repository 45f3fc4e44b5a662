using Servers.Matches;

namespace Harness;

/// <summary>A player by packets alone in a room where others play the whole game. He does what his role asks, and uses his skills.</summary>
public sealed class Visitor : MatchPlay, IDisposable
{
    private const float SkillInterval = 5, PingInterval = 5;

    /// <summary>He stands where he is.</summary>
    public bool IsIdle { get; init; }

    public ScriptedClient Client => client;

    private readonly ScriptedClient client;
    private readonly Castaway castaway;
    private double nextStep, nextSkill, nextPing;

    public Visitor(int id, Stage stage)
    {
        Stage = stage;
        client = new ScriptedClient(id, stage) { KeepsPackets = false };
        castaway = new Castaway(this, id);
    }

    public override bool IsOver => client.View.Result != null;
    public override MatchView ViewOf(int id) => client.View;

    public void Join(Servers.Rooms.Room room, bool wishesPsychopath)
    {
        client.Join(room, room.Reserve(new proto.UserRoomSvInfo { userid = client.Id, name = "Wren", modelid = CharModelIds.Tobb, level = 9, capsuleid = CapsuleIds.Tailwind }));
        client.Ask<PlayerMsgPackGen.Ready>(ready => ready.psychopath_hope_flag = wishesPsychopath ? 1 : 0);
    }

    /// <summary>In every frame.</summary>
    public void Play(float seconds)
    {
        Now += seconds;
        client.Poll();
        if (Now >= nextPing)
        {
            nextPing = Now + PingInterval;
            client.Ask<CommonMsgPackGen.Ping>(owner: PacketOwnerType.Server);
        }
        if (client.View.Start != null && client.Told != client.View.Start)
        {
            client.Told = client.View.Start;
            client.Ask<PlayerMsgPackGen.ChangeScene>();
            Move(client.Id, PositionOf(client.Id)); // as the game does, also for a player who lies on the ground
            BeganAt = Now;
        }
        if (IsIdle || client.View.RemainingTime < 0 || IsOver || !client.View.Inventories.ContainsKey(client.Id) || Now < nextStep) return;
        nextStep = Now + Step;
        castaway.Step();
        if (Now < nextSkill) return;
        nextSkill = Now + SkillInterval;
        foreach (var skill in client.View.Start.skill_list) client.Ask<PlayerMsgPackGen.UseSkill>(use => use.skill_uniqid = skill.skill_uniqid);
        client.Ask<PlayerMsgPackGen.UseCapsule>();
    }

    public override void Ask<T>(int id, Action<T> fill = null, int ownerId = 0) => client.Ask(fill);

    /// <summary>His steps take no time: the match goes on by itself.</summary>
    public override void Wait(double seconds) { }

    public void Dispose() => client.Dispose();
}
