using System.Numerics;

namespace Servers.Matches;

/// <summary>Wind, thunderstorms and fog by the stage's plan, each with a warning; and the lightning of a storm.</summary>
internal sealed class Weather
{
    // In seconds and steps. A bolt can be seen half a second before it strikes, and strikes for half a second.
    private const float BoltLife = 2.5f, FarOff = 1.5f;

    // After this many seconds the server knows about every player who has stepped aside, even over a slow connection.
    private const float TimeToLeave = 1.5f;

    private readonly Match match;
    private readonly float shift;
    private readonly HashSet<int> struck = [], left = [];
    private int next;
    private bool isWarned;
    private StagePlan.Weather? now;
    private double endsAt, nextBolt, boltAt;
    private bool isFalling;
    private Vector3 bolt;

    public Weather(Match match)
    {
        this.match = match;
        shift = match.Rules.WeatherShift * (match.Random.NextSingle() * 2 - 1);
    }

    /// <summary>Everybody's speed in the present weather, as a share of the usual one.</summary>
    public float WalkingSpeed => now?.Type == GlobalEventType.Trunade ? match.Rules.SquallSpeed : 1;

    public GlobalEventType Type => now?.Type ?? GlobalEventType.None;

    public void Tick()
    {
        if (now != null && match.Now >= endsAt) now = null;
        if (isFalling) LookWhoStays();
        if (now?.Type == GlobalEventType.HeavyRain && match.Now >= nextBolt) Strike();

        var plan = match.Stage.Plan.Weathers;
        if (next >= plan.Length) return;
        var coming = plan[next];
        if (!isWarned && match.Elapsed >= coming.WarnAt + shift)
        {
            isWarned = true;
            Send(Notice(coming, GlobalEventNoticeType.Advance, coming.Length));
        }
        if (match.Elapsed < coming.At + shift) return;
        next++;
        isWarned = false;
        endsAt = match.Now + coming.Length;
        now = coming;
        Send(Notice());
    }

    /// <summary>Called when a client reports that a bolt has struck its player.</summary>
    public void OnStruck(MatchPlayer player)
    {
        if (match.Now - boltAt <= BoltLife && player.DistanceTo(bolt) <= match.Rules.LightningReach + FarOff) Hurt(player);
    }

    /// <summary>The notice about the present weather, also for clients that join later.</summary>
    public FieldMsgPackGen.GlobalEventNotice Notice() => Notice(now, GlobalEventNoticeType.Occur, endsAt - match.Now);

    /// <summary>The notice about a weather that is announced; null if there is none.</summary>
    public FieldMsgPackGen.GlobalEventNotice? Warning() =>
        isWarned && match.Stage.Plan.Weathers[next] is var coming ? Notice(coming, GlobalEventNoticeType.Advance, coming.Length) : null;

    public void Write(FieldMsgPackGen.GlobalEventInfo into) => Write(now, endsAt - match.Now, into);

    // Strikes near a player in the open.
    private void Strike()
    {
        nextBolt = match.Now + match.Rules.LightningInterval;
        var player = match.Random.Pick(match.Players);
        var place = new Vector3(MathF.Round(player.Position.X), 0, MathF.Round(player.Position.Z));
        if (!player.IsUp || player.Uses != null || ReachesShelter(place)) return;
        bolt = place;
        boltAt = match.Now;
        isFalling = true;
        struck.Clear();
        left.Clear();
        var notice = FieldMsgPackGen.GlobalSubEventNotice.Get();
        notice.parameter_type = GlobalEventParameterType.Explosion;
        notice.parameter.Add((int)bolt.X);
        notice.parameter.Add((int)bolt.Z);
        Send(notice);
    }

    // A bolt there would hurt somebody who is safe in the ring of a shelter or of a lightning rod.
    private bool ReachesShelter(Vector3 place)
    {
        foreach (var (x, z, reach) in match.Stage.Plan.LightningRods)
            if (Vector3.Distance(place, new(x, 0, z)) < reach + match.Rules.LightningReach) return true;
        foreach (var gimmick in match.Gimmicks.All)
            if (gimmick.Kind == GimmickIds.Shelter && Vector3.Distance(place, gimmick.Position with { Y = 0 }) < Limits.ShelterReach + match.Rules.LightningReach) return true;
        return false;
    }

    // Strikes all who haven't stepped aside, even if their clients don't report it.
    private void LookWhoStays()
    {
        isFalling = match.Now < boltAt + TimeToLeave;
        foreach (var player in match.Players)
        {
            if (player.DistanceTo(bolt) > match.Rules.LightningReach) left.Add(player.Id);
            else if (!isFalling && !left.Contains(player.Id)) Hurt(player);
        }
    }

    private void Hurt(MatchPlayer player)
    {
        if (player.IsUp && struck.Add(player.Id))
            match.Health.Hurt(player, match.Rules.LightningDamage, new(DamageCauseType.ThunderBolt, 0), stopAt: 1);
    }

    private void Send(IPacketData notice) => match.Clients.SendToAll(PacketOwner.Field, notice);

    private static FieldMsgPackGen.GlobalEventNotice Notice(StagePlan.Weather? weather, GlobalEventNoticeType type, double seconds)
    {
        var notice = FieldMsgPackGen.GlobalEventNotice.Get();
        notice.notice_type = type;
        Write(weather, seconds, notice.event_info);
        return notice;
    }

    private static void Write(StagePlan.Weather? weather, double seconds, FieldMsgPackGen.GlobalEventInfo into)
    {
        if (weather == null) return;
        into.event_type = weather.Type;
        into.rest_time = (int)seconds;
        foreach (var with in weather.With) into.parameter.Add(new() { type = with });
    }
}
