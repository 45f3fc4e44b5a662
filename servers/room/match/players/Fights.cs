using System.Numerics;
using System.Runtime.InteropServices;

namespace Servers.Matches;

/// <summary>
/// Checks the hits of blows and arrows that clients report. A hit counts only if the swing or the arrow could reach the target. Each counts for one
/// target: the first that is reported, which is the nearest to the middle of the blow. The damage is done in <see cref="Gimmicks.OnAttack"/>,
/// <see cref="Enemies.OnHit"/>, <see cref="Raft.OnAttack"/> and <see cref="OnHitPlayer"/>.
/// </summary>
internal sealed partial class Fights(Match match)
{
    // How far, in steps and in seconds, a client's report may differ from what the server knows
    private const float FarOff = 1.5f, LongAgo = 1.5f;

    // A fighter's second fist reaches further.
    private const float ArmLength = 1.5f, SecondFist = 1.9f;

    // How much time late packets may save up, in lengths of a swing
    private const float HeldUp = 1.1f;

    // In metres. A blow may be meant for a thing within this distance: players who run up to a tree strike early.
    private const float WorkRange = 3;

    // Degrees. A player faces everything within this angle of his line of sight. With keys he turns in steps of 45 degrees.
    private const float Faced = 44;

    // Degrees. A press turns a player exactly to a thing in reach. Keys alone hardly do that.
    private const float Exact = 5;

    // Seconds for which a player counts as at work after his last blow at a thing. His tree may have fallen, and somebody stands there now.
    private const float WorkPause = 2;

    // Seconds in which the victim of a blow may strike back, even at work
    private const float Quarrel = 5;

    private readonly Swing[] swings = Array.ConvertAll(match.Players, static _ => new Swing());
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
        float yaw = float.IsFinite(from.rotation) ? from.rotation : player.Yaw;
        if (EquipmentContainer.instance.Get(player.Weapon) is { isValid: true, is_fire: true } bow) Shoot(player, from.pos, yaw, bow.bullet_speed);
        else swings[player.Index].IsForThing = FindTarget(player, yaw, player is { Job: AvatarJobType.Fighter, Weapon: 0 } ? SecondFist : ArmLength, isArrow: false).IsThing;
    }

    /// <summary>The blow that has hit the target; null if none can have reached it.</summary>
    /// <param name="isStopped">The target stops the swing for a moment.</param>
    /// <param name="isRaft">The raft is always near whoever fights beside it. So the swing can still hit somebody.</param>
    public Blow? Judge(MatchPlayer attacker, int arrowId, Vector3 target, float size, bool isStopped = true, bool isRaft = false)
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
        swing.HasHit = !isRaft;
        if (isStopped) swing.Next += attacker.Weapon == 0 ? match.Rules.HandStop : match.Rules.WeaponStop;
        return new(attacker.Weapon, attacker.Attack, new(DamageCauseType.Player, attacker.Id, attacker));
    }

    public void OnHitPlayer(MatchPlayer attacker, int victimId, int arrowId)
    {
        if (match.Find(victimId) is not { IsUp: true } victim || victim == attacker || IsAccident(attacker, victim, arrowId)) return;
        if (Judge(attacker, arrowId, victim.Position, 0) is not { } blow || !TryStartMercy(attacker, victim)) return;
        if (match.Health.Hurt(victim, DamageBy(attacker, blow.OnPlayers), blow.Cause) && !HasStruck(victim, attacker)) match.Hints.OnFirstBlow(attacker);
        else if (match.Now < victim.SafeUntil) match.Hints.OnSpare(attacker);
        match.Buffs.End(attacker, BuffParamType.StatusDisguise); // only now: it would break off his swing, and witnesses should blame the one he looks like
    }

    /// <summary>The damage to a player or the raft. A person who is the psychopath does more, because he is alone against bots.</summary>
    public int DamageBy(MatchPlayer attacker, int damage) =>
        attacker is { IsPsychopath: true, IsBot: false } ? (int)MathF.Round(damage * match.Rules.PersonAsPsychopath) : damage;

    /// <summary>
    /// Starts the short time in which the attacker can't hurt the target again. False while the last one still runs: then the blow
    /// does no harm.
    /// </summary>
    /// <param name="victim">Null for the raft.</param>
    public bool TryStartMercy(MatchPlayer attacker, MatchPlayer? victim)
    {
        float mercy = victim is null || !attacker.IsBot ? match.Rules.Mercy : Handicap.BotsMercyOn(victim, match.Rules);
        return match.TryRepeat(ref CollectionsMarshal.GetValueRefOrAddDefault(nextBlows, (attacker.Id, victim?.Id ?? 0), out _), mercy);
    }

    /// <summary>The player has struck a thing, or a friend has helped him up.</summary>
    public void OnWork(MatchPlayer player) => swings[player.Index].Work = (match.Now, player.Yaw);

    /// <summary>The blow or the arrow was meant for a thing and has met somebody on the way. A player who is struck at his work may strike back there.</summary>
    private bool IsAccident(MatchPlayer attacker, MatchPlayer victim, int arrowId) =>
        FindArrow(arrowId)?.IsForThing ?? swings[attacker.Index].IsForThing && !HasStruck(victim, attacker);

    private bool HasStruck(MatchPlayer attacker, MatchPlayer victim) =>
        nextBlows.TryGetValue((attacker.Id, victim.Id), out double next) && match.Now - next < Quarrel;

    /// <summary>
    /// What a player means of all that he faces: first what he looks right at, within reach of his hands. Else a blow is for the nearest. An arrow is for a
    /// thing within arm's length if nobody is nearer, or for what he faces most squarely. The rule is the same for the psychopath, so it doesn't tell who he is.
    /// </summary>
    /// <param name="reach">How far away other players may be.</param>
    private Target FindTarget(MatchPlayer player, float yaw, float reach, bool isArrow)
    {
        Target nearest = Target.None, squarest = Target.None, ahead = Target.None;
        foreach (var one in match.Players)
            if (one != player && one.IsUp && !one.State.HasFlag(PlayerStateMask.Stealth)) Try(one.Position, one);
        foreach (var enemy in match.Enemies.All)
            if (!enemy.IsDead) Try(enemy.NearestTo(player.Position, match.Now));
        foreach (var thing in match.Gimmicks.All)
            if (thing.CanBreak && thing.Type != GimmickType.Trap) Try(thing.Position);
        bool isNearest = !isArrow || nearest is { IsThing: true, Distance: <= ArmLength };
        var found = ahead.IsAtHand ? ahead : isNearest ? nearest : squarest;
        var (workedAt, workYaw) = swings[player.Index].Work;
        bool isAtWork = match.Now - workedAt < WorkPause && MathF.Abs(AngleBetween(workYaw, yaw)) < Faced;
        bool isFoe = found.Player is { } other && HasStruck(other, player);
        return isAtWork && !isFoe ? found with { IsThing = true } : found;

        void Try(Vector3 place, MatchPlayer? who = null)
        {
            bool isThing = who is null;
            float turn = AngleBetween(yaw, float.RadiansToDegrees(MathF.Atan2(place.X - player.Position.X, place.Z - player.Position.Z)));
            var target = new Target(player.DistanceTo(place), turn, isThing, who);
            if (MathF.Abs(turn) > Faced || target.Distance > (isThing && !isArrow ? WorkRange : reach)) return;
            // A player who holds the button as he runs would hit his whole crew. So he aims only at those within arm's length or right before him, and
            // at somebody who has struck him.
            if (isArrow && who is not null && player.Gait > 0 && !target.IsAtHand && target.OffAim > 0 && !HasStruck(who, player)) return;
            if (target.Distance < nearest.Distance) nearest = target;
            if (target.OffAim < squarest.OffAim) squarest = target;
            if (MathF.Abs(turn) < Exact && target.Distance < ahead.Distance) ahead = target;
        }
    }

    /// <summary>In degrees, from -180 to 180.</summary>
    private static float AngleBetween(float from, float to) => MathF.IEEERemainder(to - from, 360);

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

    /// <summary>Something that a player may mean. Animals count as things.</summary>
    /// <param name="Turn">In degrees, from his line of sight.</param>
    private readonly record struct Target(float Distance, float Turn, bool IsThing, MatchPlayer? Player = null)
    {
        public static readonly Target None = new(float.PositiveInfinity, 0, false);

        // In metres: half the width of a target, and of its middle
        private const float Radius = 0.5f, Core = 0.2f;

        /// <summary>His hands reach its edge.</summary>
        public bool IsAtHand => Distance < ArmLength + Radius;

        /// <summary>
        /// By how many degrees his aim passes the edge of the target: an arrow is for the target with the fewest. A distant thing gets so many more that
        /// it comes after all players, unless he looks right at it.
        /// </summary>
        public float OffAim => float.IsInfinity(Distance) ? Distance
            : MathF.Abs(Turn) - AngleOf(Radius) + (IsThing && Distance > WorkRange && MathF.Abs(Turn) > AngleOf(Core) ? Faced : 0);

        /// <summary>The angle that a length takes up at this distance.</summary>
        private float AngleOf(float length) => float.RadiansToDegrees(MathF.Atan2(length, Distance));
    }

    private sealed class Swing
    {
        public double Start = double.NegativeInfinity, Next;
        public bool HasHit, IsForThing;

        /// <summary>When the player has last worked, and where he looked.</summary>
        public (double At, float Yaw) Work = (double.NegativeInfinity, 0);
    }
}
