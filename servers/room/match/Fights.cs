using System.Numerics;
using System.Runtime.InteropServices;

namespace Servers.Matches;

/// <summary>
/// Checks the hits of blows and arrows that clients report. A hit counts only if the swing or the arrow could reach the target, and
/// once for each target. The damage is done in <see cref="Gimmicks.OnAttack"/>, <see cref="Enemies.OnHit"/>,
/// <see cref="Facility.OnAttack"/> and <see cref="OnHitPlayer"/>.
/// </summary>
internal sealed class Fights(Match match)
{
    // How far, in steps and in seconds, a client's report may differ from what the server knows
    private const float FarOff = 1.5f, LongAgo = 1.5f;

    private const float ArmLength = 1.5f, ArrowLife = 1;

    // In metres: how near a player stands to the middle of a thing that he strikes, and how far from his line of sight another player
    // counts as standing beside him
    private const float AtWork = 2.1f, Shoulder = 0.5f;

    // For this many seconds after a thing has broken, further blows are still meant for it.
    private const float AfterWork = 1.8f;

    // How much time late packets may save up, in lengths of a swing
    private const float HeldUp = 1.1f;

    private readonly Swing[] swings = Array.ConvertAll(match.Players, static _ => new Swing());
    private readonly List<Arrow> arrows = [];
    private readonly Dictionary<(int Attacker, int Target), double> nextBlows = [];

    public void OnAttackState(MatchPlayer player, PlayerAttackState state, CommonMsgPackGen.Transform from)
    {
        if (!player.CanAct || state == PlayerAttackState.None) return;
        bool isBlow = state == PlayerAttackState.Execute;
        if (isBlow && !TryStartSwing(player)) return;
        match.Gimmicks.WakeUp(player);

        var notice = PlayerMsgPackGen.AttackStateNotice.Get();
        notice.state = state;
        notice.itemid = player.Weapon;
        notice.userid = player.Id;
        match.Clients.SendAbout(player, notice, except: match.Clients.Of(player));

        if (!isBlow) return;
        match.Buffs.End(player, BuffParamType.StatusDisguise);
        if (EquipmentContainer.instance.Get(player.Weapon) is { isValid: true, is_fire: true } bow) Shoot(player, from, bow.bullet_speed);
    }

    /// <summary>The blow that has hit the target; null if none can have reached it.</summary>
    /// <param name="isStopped">The target stops the swing for a moment.</param>
    public Blow? Judge(MatchPlayer attacker, int arrowId, int targetId, Vector3 target, float size, bool isStopped = true)
    {
        if (FindArrow(arrowId) is { } arrow)
        {
            if (arrow.Shooter != attacker || arrow.IsSpent || !arrow.Reaches(target, size + FarOff)) return null;
            arrow.IsSpent = true;
            return new(arrow.Weapon, attacker.Attack, new(DamageCauseType.Arrow, arrowId, attacker));
        }
        var swing = swings[attacker.Index];
        if (!attacker.CanAct || EquipmentContainer.instance.Get(attacker.Weapon) is { isValid: true, is_fire: true }) return null;
        if (match.Now - swing.Start > LongAgo || attacker.DistanceTo(target) > ArmLength + size + FarOff || !swing.Hits.Add(targetId)) return null;
        swing.LastHit = (targetId, match.Now);
        if (isStopped && swing.Hits.Count == 1) swing.Next += attacker.Weapon == 0 ? match.Rules.HandStop : match.Rules.WeaponStop;
        return new(attacker.Weapon, attacker.Attack, new(DamageCauseType.Player, attacker.Id, attacker));
    }

    public void OnHitPlayer(MatchPlayer attacker, int victimId, int arrowId)
    {
        if (match.Find(victimId) is not { IsUp: true } victim || victim == attacker) return;
        if (arrowId == 0 && IsBesideHisWork(attacker, victim)) return;
        if (Judge(attacker, arrowId, victimId, victim.Position, 0) is not { } blow || !TryStartMercy(attacker, victimId)) return;
        match.Bodies.Hurt(victim, DamageBy(attacker, blow.OnPlayers), blow.Cause);
    }

    /// <summary>The damage to a player or the raft. A person who is the psychopath does more, because he is alone against bots.</summary>
    public int DamageBy(MatchPlayer attacker, int damage) =>
        attacker is { IsPsychopath: true, IsBot: false } ? (int)MathF.Round(damage * match.Rules.PersonAsPsychopath) : damage;

    /// <summary>
    /// Starts the short time in which the attacker can't hurt the target again. False while the last one still runs: then the blow
    /// does no harm.
    /// </summary>
    public bool TryStartMercy(MatchPlayer attacker, int targetId) =>
        match.TryRepeat(ref CollectionsMarshal.GetValueRefOrAddDefault(nextBlows, (attacker.Id, targetId), out _), match.Rules.Mercy);

    /// <summary>A thing has broken, and with it ends the work of all who have struck it with their own hands.</summary>
    public void OnBroken(int id)
    {
        foreach (var swing in swings)
            if (swing.LastHit.Target == id && match.Now - swing.LastHit.At < LongAgo) swing.WorkEnd = match.Now;
    }

    public void Tick()
    {
        for (int i = arrows.Count - 1; i >= 0; i--)
            if (match.Now - arrows[i].Start > ArrowLife + LongAgo) arrows.RemoveAt(i);
    }

    /// <summary>
    /// True if a person strikes a thing, and the other player stands beside him and not in front. Such a hit doesn't count, nor does any
    /// just after the thing has broken. The rule is the same for the psychopath, so it doesn't tell who he is. Bots avoid such hits themselves.
    /// </summary>
    private bool IsBesideHisWork(MatchPlayer attacker, MatchPlayer other)
    {
        if (attacker.IsBot) return false;
        if (match.Now - swings[attacker.Index].WorkEnd < AfterWork) return true;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(attacker.Yaw));
        var (from, way) = (new Vector2(attacker.Position.X, attacker.Position.Z), new Vector2(sin, cos));
        return Measure(from, way, other.Position) is not { Ahead: > 0, Aside: <= Shoulder }
            && match.Gimmicks.All.Exists(thing => thing.CanBreak && attacker.DistanceTo(thing.Position) < AtWork && IsMeant(thing));

        // For somebody who walks the thing has to stand in front: he may have left the line of sight while the blow was on its way.
        bool IsMeant(Gimmick thing) => Measure(from, way, thing.Position) is { Ahead: > 0 } place && (other.Gait == 0 || place.Aside <= Shoulder);
    }

    /// <summary>How far a place lies ahead on a line, and how far from the line.</summary>
    private static (float Ahead, float Aside) Measure(Vector2 from, Vector2 way, Vector3 place)
    {
        var there = new Vector2(place.X, place.Z) - from;
        float ahead = Vector2.Dot(there, way);
        return (ahead, (there - way * ahead).Length());
    }

    // After a blow that the network has delayed, the next may follow at once, but only one.
    private bool TryStartSwing(MatchPlayer player)
    {
        var swing = swings[player.Index];
        if (match.Now < swing.Next) return false;
        float length = Blow.SwingLength(player, match.Rules);
        swing.Next = Math.Max(swing.Next, match.Now - length * HeldUp) + length;
        swing.Start = match.Now;
        swing.Hits.Clear();
        return true;
    }

    private void Shoot(MatchPlayer shooter, CommonMsgPackGen.Transform from, float speed)
    {
        var bow = shooter.Position + Vector3.UnitY;
        var start = Vector3.Distance(from.pos, bow) <= FarOff ? from.pos : bow;
        float turn = float.IsFinite(from.rotation) ? from.rotation : 0;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
        var arrow = new Arrow(match.NewId(), shooter, shooter.Weapon, match.Now, new(start.X, start.Z), new(sin, cos), speed * ArrowLife);
        arrows.Add(arrow);

        var notice = FieldMsgPackGen.GenerateBulletNotice.Get();
        notice.info.uniqid = arrow.Id;
        notice.info.userid = shooter.Id;
        notice.info.itemid = shooter.Weapon;
        notice.info.transform.pos = start;
        notice.info.transform.rotation = turn;
        match.Clients.SendToAll(PacketOwnerType.Field, Match.FieldOwner, notice);
    }

    private Arrow? FindArrow(int id)
    {
        foreach (var arrow in arrows)
            if (arrow.Id == id) return arrow;
        return null;
    }

    private sealed class Swing
    {
        public double Start = double.NegativeInfinity, WorkEnd = double.NegativeInfinity, Next;
        public readonly HashSet<int> Hits = [];
        public (int Target, double At) LastHit;
    }

    private sealed record Arrow(int Id, MatchPlayer Shooter, int Weapon, double Start, Vector2 From, Vector2 Way, float Range)
    {
        /// <summary>True when the arrow has hit something.</summary>
        public bool IsSpent;

        public bool Reaches(Vector3 target, float tolerance)
        {
            var (ahead, aside) = Measure(From, Way, target);
            return ahead > -tolerance && ahead <= Range + tolerance && aside <= tolerance;
        }
    }
}
