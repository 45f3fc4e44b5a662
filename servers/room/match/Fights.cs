using System.Numerics;
using System.Runtime.InteropServices;

namespace Servers.Matches;

/// <summary>
/// Checks the hits of blows and arrows that clients report. A hit counts only if the swing or the arrow could reach the target. A blow counts for
/// one target, as an arrow does: the first that is reported, which is the nearest to its middle. The damage is done in
/// <see cref="Gimmicks.OnAttack"/>, <see cref="Enemies.OnHit"/>, <see cref="Facility.OnAttack"/> and <see cref="OnHitPlayer"/>.
/// </summary>
internal sealed class Fights(Match match)
{
    // How far, in steps and in seconds, a client's report may differ from what the server knows
    private const float FarOff = 1.5f, LongAgo = 1.5f;

    private const float ArmLength = 1.5f, ArrowLife = 1;

    // In metres: a blow or an arrow may be meant for a thing that is so near. Who runs up to a tree strikes early.
    private const float WorkRange = 3;

    // In degrees: what is no further aside than this, a player faces. Arrows turn to it.
    private const float Faced = 44;

    // Who has struck a thing goes on with it for so many seconds, unless he turns to something else. It may have broken.
    private const float WorkPause = 2;

    // Whoever has struck a player in the last seconds is no friend at the same tree. The player may strike back while he works.
    private const float Quarrel = 5;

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
        var swing = swings[player.Index];
        swing.Yaw = float.IsFinite(from.rotation) ? from.rotation : player.Yaw;
        match.Buffs.End(player, BuffParamType.StatusDisguise);
        if (EquipmentContainer.instance.Get(player.Weapon) is { isValid: true, is_fire: true } bow) Shoot(player, from.pos, bow.bullet_speed);
        else swing.IsWork = FindTarget(player, ArmLength, isArrow: false).IsWork;
    }

    /// <summary>The blow that has hit the target; null if none can have reached it.</summary>
    /// <param name="isStopped">The target stops the swing for a moment.</param>
    public Blow? Judge(MatchPlayer attacker, int arrowId, Vector3 target, float size, bool isStopped = true)
    {
        if (FindArrow(arrowId) is { } arrow)
        {
            if (arrow.Shooter != attacker || arrow.IsSpent || !arrow.Reaches(target, size + FarOff)) return null;
            arrow.IsSpent = true;
            return new(arrow.Weapon, attacker.Attack, new(DamageCauseType.Arrow, arrowId, attacker));
        }
        var swing = swings[attacker.Index];
        if (!attacker.CanAct || EquipmentContainer.instance.Get(attacker.Weapon) is { isValid: true, is_fire: true }) return null;
        if (match.Now - swing.Start > LongAgo || attacker.DistanceTo(target) > ArmLength + size + FarOff || swing.HasHit) return null;
        swing.HasHit = true;
        if (isStopped) swing.Next += attacker.Weapon == 0 ? match.Rules.HandStop : match.Rules.WeaponStop;
        return new(attacker.Weapon, attacker.Attack, new(DamageCauseType.Player, attacker.Id, attacker));
    }

    public void OnHitPlayer(MatchPlayer attacker, int victimId, int arrowId)
    {
        if (match.Find(victimId) is not { IsUp: true } victim || victim == attacker) return;
        if ((FindArrow(arrowId)?.IsWork ?? swings[attacker.Index].IsWork) && !HasStruck(victimId, attacker.Id)) return; // he has only met him on the way
        if (Judge(attacker, arrowId, victim.Position, 0) is not { } blow || !TryStartMercy(attacker, victimId)) return;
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

    private bool HasStruck(int attackerId, int victimId) => nextBlows.TryGetValue((attackerId, victimId), out double next) && match.Now - next < Quarrel;

    /// <summary>The player has struck a thing, or has just been helped up. The next blow isn't meant for who stands there.</summary>
    public void OnWork(MatchPlayer player) => (swings[player.Index].WorkedAt, swings[player.Index].WorkYaw) = (match.Now, player.Yaw);

    public void Tick()
    {
        for (int i = arrows.Count - 1; i >= 0; i--)
            if (match.Now - arrows[i].Start > ArrowLife + LongAgo) arrows.RemoveAt(i);
    }

    /// <summary>
    /// What a blow or an arrow is meant for. A blow is for the nearest of all that the player faces, or else for what is least aside; an arrow, for what
    /// he faces most squarely. Work is everything but players, and who has just worked goes on with it. The rule is the same for the psychopath, so it
    /// doesn't tell who he is.
    /// </summary>
    private (float Turn, bool IsWork) FindTarget(MatchPlayer player, float range, bool isArrow)
    {
        var (found, best, swing) = ((Turn: 0f, IsWork: false), float.MaxValue, swings[player.Index]);
        foreach (var other in match.Players)
            if (other != player && other.IsUp && !other.State.HasFlag(PlayerStateMask.Stealth)) Try(other.Position, range, isWork: false);
        foreach (var enemy in match.Enemies.All)
            if (!enemy.IsDead) Try(enemy.NearestTo(player.Position, match.Now), WorkRange, isWork: true);
        foreach (var thing in match.Gimmicks.All)
            if (thing.CanBreak && thing.Type != GimmickType.Trap) Try(thing.Position, WorkRange, isWork: true);
        bool goesOn = match.Now - swing.WorkedAt < WorkPause && MathF.Abs(MathF.IEEERemainder(swing.Yaw - swing.WorkYaw, 360)) < Faced;
        return (found.Turn, found.IsWork || goesOn);

        void Try(Vector3 place, float reach, bool isWork)
        {
            float way = float.RadiansToDegrees(MathF.Atan2(place.X - player.Position.X, place.Z - player.Position.Z)), distance = player.DistanceTo(place);
            float turn = MathF.IEEERemainder(way - swing.Yaw, 360), aside = MathF.Abs(turn);
            if (distance > reach || isArrow && aside > Faced) return;
            float rating = isArrow || aside > Faced ? aside : distance; // in degrees that is always more than in metres
            if (rating < best) (found, best) = ((turn, isWork), rating);
        }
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
        swing.HasHit = false;
        return true;
    }

    private void Shoot(MatchPlayer shooter, Vector3 from, float speed)
    {
        var bow = shooter.Position + Vector3.UnitY;
        var start = Vector3.Distance(from, bow) <= FarOff ? from : bow;
        var target = shooter.IsBot ? default : FindTarget(shooter, speed * ArrowLife, isArrow: true); // bots aim better
        float yaw = swings[shooter.Index].Yaw + target.Turn;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(yaw));
        var arrow = new Arrow(match.NewId(), shooter, shooter.Weapon, match.Now, new(start.X, start.Z), new(sin, cos), speed * ArrowLife, target.IsWork);
        arrows.Add(arrow);

        var notice = FieldMsgPackGen.GenerateBulletNotice.Get();
        notice.info.uniqid = arrow.Id;
        notice.info.userid = shooter.Id;
        notice.info.itemid = shooter.Weapon;
        notice.info.transform.pos = start;
        notice.info.transform.rotation = yaw;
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
        public double Start = double.NegativeInfinity, WorkedAt = double.NegativeInfinity, Next;
        public float Yaw, WorkYaw;
        public bool HasHit, IsWork;
    }

    private sealed record Arrow(int Id, MatchPlayer Shooter, int Weapon, double Start, Vector2 From, Vector2 Way, float Range, bool IsWork)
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
