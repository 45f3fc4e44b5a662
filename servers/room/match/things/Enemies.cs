using System.Numerics;

namespace Servers.Matches;

/// <summary>
/// The island's enemies. Each is moved by one client; here they have their health and their bites. They wound, and only
/// people bring anybody down.
/// </summary>
internal sealed class Enemies
{
    private const float FarOff = 2.5f;

    // Seconds until a client has built an enemy. Only then it can be told where the enemy is by now, and how badly hurt.
    private const float ShowAfter = 2;

    private readonly Match match;
    private readonly List<Enemy> all = [];
    private readonly List<(Enemy Enemy, Clients.Client To, double At)> toShow = [];

    public Enemies(Match match) => this.match = match;

    public List<Enemy> All => all;

    // ---- Requests. The notices go to all, the sender too: its enemy stands still until its own notice is back.

    public void OnMove(Clients.Client sender, int id, EnemyMsgPackGen.EnemyMove move)
    {
        if (Find(sender, id) is not { } enemy) return;
        enemy.Follow(match.Stage, move.position_info, move.target_info, match.Now);
        enemy.Gait = move.state;
        var notice = EnemyMsgPackGen.EnemyMoveNotice.Get();
        enemy.Write(notice.position_info, notice.target_info);
        notice.state = move.state;
        match.Clients.SendToAll(PacketOwner.Enemy(id), notice);
    }

    public void OnWarp(Clients.Client sender, int id, EnemyMsgPackGen.Warp warp)
    {
        if (Find(sender, id) is not { } enemy) return;
        enemy.Follow(match.Stage, warp.position_info, warp.target_info, match.Now);
        enemy.Gait = warp.state;
        match.Clients.SendToAll(PacketOwner.Enemy(id), WarpNotice(enemy));
    }

    public void OnAttack(Clients.Client sender, int id, EnemyMsgPackGen.EnemyAttack attack)
    {
        if (Find(sender, id) is not { } enemy) return;
        enemy.Follow(match.Stage, attack.position_info, null, match.Now);
        var notice = EnemyMsgPackGen.EnemyAttackNotice.Get();
        enemy.Write(notice.position_info);
        notice.state = attack.state;
        notice.is_moveable = attack.is_moveable;
        match.Clients.SendToAll(PacketOwner.Enemy(id), notice);
    }

    public void OnBite(Clients.Client sender, int id, int victimId, bool isPlayer)
    {
        if (Find(sender, id) is not { IsDead: false } enemy) return;
        if (!isPlayer)
        {
            // Enemies attack those of other dens.
            if (all.Find(other => other.Id == victimId) is not { IsDead: false } prey
                || Vector3.Distance(prey.NearestTo(enemy.Position, match.Now), enemy.Position) > FarOff) return;
            if (match.TryRepeat(ref enemy.NextBite, enemy.BiteInterval)) Wound(prey, enemy.Rules.Bite, new(DamageCauseType.Enemy, id));
            return;
        }
        if (match.Find(victimId) is not { IsUp: true } victim || victim.DistanceTo(enemy.NearestTo(victim.Position, match.Now)) > FarOff) return;
        if (!match.TryRepeat(ref enemy.NextBite, enemy.BiteInterval) || victim.Health <= match.Rules.EnemiesStopAt) return;
        bool isHurt = match.Health.Hurt(victim, enemy.Rules.Bite, new(DamageCauseType.Enemy, id), match.Rules.EnemiesStopAt);
        if (isHurt) match.Hints.OnBite(victim, enemy.Rules.Kind);
        if (isHurt && enemy.Rules.Venom != 0) match.Effects.Apply(enemy.Rules.Venom, victim, victim);
    }

    public void OnHit(MatchPlayer attacker, int id, int arrowId)
    {
        if (all.Find(enemy => enemy.Id == id) is not { IsDead: false } enemy) return;
        if (match.Fights.Judge(attacker, arrowId, enemy.NearestTo(attacker.Position, match.Now), FarOff, isStopped: false) is not { } blow) return;
        Wound(enemy, blow.OnEnemy(match.Rules), new(DamageCauseType.Player, attacker.Id)); // also for an arrow: the animal looks round for the archer
    }

    private void Wound(Enemy enemy, int damage, Cause cause)
    {
        enemy.Health = Math.Max(enemy.Health - damage, 0);
        enemy.WakesAt = 0;
        match.Clients.SendToAll(PacketOwner.Enemy(enemy.Id), DamageNotice(enemy, damage, cause));
        if (enemy.IsDead && enemy.Rules.Leaves != 0) match.Items.Add(enemy.Position with { Y = 0 }, enemy.Rules.Leaves);
    }

    // ---- What happens over time

    /// <summary>
    /// Shows all from the start, asleep in their dens. One that appeared in the middle of the match would take the clients' time from a fight.
    /// </summary>
    public void Begin()
    {
        for (int i = 0; i < match.Stage.Dens.Count; i++)
        {
            var (location, kind, position) = match.Stage.Dens[i];
            if (Array.Find(match.Rules.Enemies, rules => rules.Kind == kind) is { } rules)
                all.Add(new Enemy(match.NewId(), location, rules, position, match.Now) { WakesAt = match.Stage.Plan.EnemiesAt[i] });
        }
        foreach (var client in match.Clients.All)
            if (client.State == Clients.State.Playing) Show(client);
    }

    public void Tick()
    {
        if (!match.Clients.IsAnybody(Clients.State.Playing)) return;
        foreach (var enemy in all)
        {
            if (enemy.Mover != null || !IsAwake(enemy)) continue;
            ShareOut(); // all that have just woken
            break;
        }
        for (int i = toShow.Count - 1; i >= 0; i--)
        {
            var (enemy, to, at) = toShow[i];
            if (match.Now < at) continue;
            toShow.RemoveAt(i);
            if (to != enemy.Mover) match.Clients.Send(to, PacketOwner.Enemy(enemy.Id), WarpNotice(enemy));
            if (enemy.Health != enemy.Rules.Health) match.Clients.Send(to, PacketOwner.Enemy(enemy.Id), DamageNotice(enemy, 0, default));
        }
    }

    /// <summary>
    /// Gives the enemies of clients that have left to others, and tells each client which enemies it moves from now on.
    /// </summary>
    public void ShareOut()
    {
        foreach (var enemy in all)
            if (IsAwake(enemy) && enemy.Mover is not { State: Clients.State.Playing }) enemy.Mover = FindMover();
        foreach (var client in match.Clients.All)
        {
            if (client.State != Clients.State.Playing) continue;
            var notice = PlayerMsgPackGen.ControllEnemyNotice.Get();
            foreach (var enemy in all)
                if (!enemy.IsDead && enemy.Mover == client) notice.controll_uniqid.Add(enemy.Id);
            match.Clients.Send(client, PacketOwner.Player(client.Player.Id), notice);
        }
    }

    /// <summary>Shows all to a client that has come back.</summary>
    public void SendAll(Clients.Client to)
    {
        ShareOut();
        Show(to);
    }

    // Nobody moves one that is asleep.
    private bool IsAwake(Enemy enemy) => !enemy.IsDead && match.Elapsed >= enemy.WakesAt;

    private void Show(Clients.Client to)
    {
        foreach (var enemy in all)
            if (!enemy.IsDead) Show(enemy, to);
    }

    private void Show(Enemy enemy, Clients.Client to)
    {
        var notice = PlayerMsgPackGen.ActivateEnemyLocation.Get();
        notice.locationid = enemy.Location;
        var info = new EnemyMsgPackGen.EnemyInfo { uniqid = enemy.Id, locationid = enemy.Location };
        info.status.hp = enemy.Rules.Health; // the client takes it for the most that it can have
        enemy.Write(info.position_info, info.target_info);
        notice.enemy_info.Add(info);
        match.Clients.Send(to, PacketOwner.Player(to.Player.Id), notice);
        toShow.Add((enemy, to, match.Now + ShowAfter));
    }

    // Finds the client that moves the fewest enemies.
    private Clients.Client? FindMover()
    {
        Clients.Client? best = null;
        int fewest = int.MaxValue;
        foreach (var client in match.Clients.All)
        {
            if (client.State != Clients.State.Playing) continue;
            int count = 0;
            foreach (var enemy in all)
                if (!enemy.IsDead && enemy.Mover == client) count++;
            if (count < fewest) (best, fewest) = (client, count);
        }
        return best;
    }

    private Enemy? Find(Clients.Client mover, int id)
    {
        foreach (var enemy in all)
            if (enemy.Id == id) return enemy.Mover == mover ? enemy : null;
        return null;
    }

    private static EnemyMsgPackGen.EnemyRecvDamage DamageNotice(Enemy enemy, int damage, Cause cause)
    {
        var notice = EnemyMsgPackGen.EnemyRecvDamage.Get();
        notice.remain_hp = enemy.Health;
        notice.damage = damage;
        notice.cause_type = cause.Type;
        notice.cause_id = cause.Id;
        return notice;
    }

    private static EnemyMsgPackGen.WarpNotice WarpNotice(Enemy enemy)
    {
        var notice = EnemyMsgPackGen.WarpNotice.Get();
        enemy.Write(notice.position_info, notice.target_info);
        notice.state = enemy.Gait;
        return notice;
    }
}
