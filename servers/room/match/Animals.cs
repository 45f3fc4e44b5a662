/*
 * Keeps the health, bites and movers of a match's animals, and passes on what clients report about
 * them. Tick wakes a den when its time has come; Wake then adds the animal, shares out the movers
 * and shows it to those who play. Reports of moves, warps, attacks and bites count only from the
 * client that moves the animal, which Find checks, while hits by players go through the match's
 * Fights. Bites between animals and hits by players both end in Wound.
 */
using System.Numerics;
using static Game.PacketOwnerType;

namespace Servers.Matches;

/// <summary>
/// The island's animals. Each is moved by one client; here they have their health and their bites. They wound, and only
/// people bring anybody down.
/// </summary>
internal sealed class Animals
{
    /// <summary>
    /// The greatest distance at which a bite counts, measured to the nearest point of an animal
    /// rather than its centre. Hits by players are judged with the same limit.
    /// </summary>
    private const float FarOff = 2.5f;

    // A client needs a moment to build an animal before it can be told where that is.
    private const float ShowAfter = 2;

    private readonly Match match;
    /// <summary>
    /// One entry for each den, in the order of the stage's dens. An entry is never reset, so a den
    /// gives at most one animal.
    /// </summary>
    private readonly bool[] areAwake;
    /// <summary>
    /// Dead animals stay in the list, so whoever goes through it has to check IsDead.
    /// </summary>
    private readonly List<Animal> all = [];
    private readonly List<(Animal Animal, Clients.Client To, double At)> toShow = [];

    public Animals(Match match)
    {
        this.match = match;
        areAwake = new bool[match.Stage.Dens.Count];
    }

    // ---- What their clients tell. It always goes back to all, the sender too: his animal waits for it and would stand still for good.

    public void OnMove(Clients.Client sender, int id, EnemyMsgPackGen.EnemyMove move)
    {
        // Null here means an unknown id or a sender who doesn't move this animal, for instance
        // because it has gone to another client. The report is then dropped without an answer.
        if (Find(sender, id) is not { } animal) return;
        animal.Follow(match.Stage, move.position_info, move.target_info);
        animal.Gait = move.state;
        var notice = EnemyMsgPackGen.EnemyMoveNotice.Get();
        animal.Write(notice.position_info, notice.target_info);
        notice.state = move.state;
        match.Clients.SendToAll(Enemy, id, notice);
    }

    public void OnWarp(Clients.Client sender, int id, EnemyMsgPackGen.Warp warp)
    {
        if (Find(sender, id) is not { } animal) return;
        animal.Follow(match.Stage, warp.position_info, warp.target_info);
        animal.Gait = warp.state;
        match.Clients.SendToAll(Enemy, id, WarpNotice(animal));
    }

    public void OnAttack(Clients.Client sender, int id, EnemyMsgPackGen.EnemyAttack attack)
    {
        if (Find(sender, id) is not { } animal) return;
        // An attack brings no target and leaves Gait alone, so a later warp notice still carries
        // the state of the last move or warp.
        animal.Follow(match.Stage, attack.position_info, null);
        var notice = EnemyMsgPackGen.EnemyAttackNotice.Get();
        animal.Write(notice.position_info);
        notice.state = attack.state;
        notice.is_moveable = attack.is_moveable;
        match.Clients.SendToAll(Enemy, id, notice);
    }

    public void OnBite(Clients.Client sender, int id, int victimId, bool isPlayer)
    {
        if (Find(sender, id) is not { IsDead: false } animal || match.Now < animal.NextBite) return;
        if (!isPlayer)
        {
            // Animals attack those of other dens.
            if (all.Find(other => other.Id == victimId) is not { IsDead: false } prey || Vector3.Distance(prey.NearestTo(animal.Position), animal.Position) > FarOff) return;
            // The next bite is accepted a little before the full interval is over, by the length
            // of Match.Jitter, so that one reported slightly early isn't lost.
            animal.NextBite = match.Now + animal.Rules.BiteInterval - Match.Jitter;
            Wound(prey, animal.Rules.Bite, new(DamageCauseType.Enemy, id));
            return;
        }
        if (match.Find(victimId) is not { IsUp: true } victim || victim.DistanceTo(animal.NearestTo(victim.Position)) > FarOff) return;
        animal.NextBite = match.Now + animal.Rules.BiteInterval - Match.Jitter;
        // The wait for the next bite has already begun, so biting a player whose health is at the
        // limit or below costs the animal its turn but brings neither damage nor venom.
        if (victim.Health <= match.Rules.AnimalsStopAt) return;
        match.Bodies.Hurt(victim, animal.Rules.Bite, new(DamageCauseType.Enemy, id), match.Rules.AnimalsStopAt);
        if (animal.Rules.Venom != 0) match.Effects.Apply(animal.Rules.Venom, victim, victim);
    }

    /// <summary>
    /// Any player may hit any living animal, whoever moves it. Judge decides whether the blow
    /// counts, and null means that nothing happens.
    /// </summary>
    public void OnHit(MatchPlayer attacker, int id, int arrowId)
    {
        if (all.Find(animal => animal.Id == id) is not { IsDead: false } animal) return;
        if (match.Fights.Judge(attacker, arrowId, id, animal.NearestTo(attacker.Position), FarOff) is not { } blow) return;
        Wound(animal, blow.OnAnimal(match.Rules), blow.Cause);
    }

    /// <summary>
    /// Callers pass only living animals, so what an animal leaves behind is put on the ground once.
    /// Health stops at 0 but the notice tells the full damage: 50 against 30 health gives remain_hp
    /// 0 and damage 50.
    /// </summary>
    private void Wound(Animal animal, int damage, Cause cause)
    {
        animal.Health = Math.Max(animal.Health - damage, 0);
        var notice = EnemyMsgPackGen.EnemyRecvDamage.Get();
        notice.remain_hp = animal.Health;
        notice.damage = damage;
        notice.cause_type = cause.Type;
        notice.cause_id = cause.Id;
        match.Clients.SendToAll(Enemy, animal.Id, notice);
        if (animal.IsDead && animal.Rules.Leaves != 0) match.Ground.Add(animal.Position with { Y = 0 }, animal.Rules.Leaves);
    }

    // ---- What they do over time

    public void Tick()
    {
        // While nobody plays, no den wakes and no warp goes out. Dens that are overdue wake on the
        // first tick with somebody playing, when there is a client to move them.
        if (!match.Clients.IsAnybody(Clients.State.Playing)) return;
        for (int i = 0; i < areAwake.Length; i++)
            if (!areAwake[i] && match.Elapsed >= match.Stage.Plan.AnimalsAt[i]) Wake(i);
        // Backwards, because entries are removed on the way.
        for (int i = toShow.Count - 1; i >= 0; i--)
        {
            var (animal, to, at) = toShow[i];
            if (match.Now < at) continue;
            toShow.RemoveAt(i);
            // The mover decides itself where the animal is, so it needs no warp. This is checked
            // now and not when the entry was queued, as the mover may have changed since.
            if (to != animal.Mover) match.Clients.Send(to, Enemy, animal.Id, WarpNotice(animal));
        }
    }

    /// <summary>Gives the animals of those who have left to others, and tells each client all that it moves from now on.</summary>
    public void ShareOut()
    {
        // Animals are given away one at a time, and each choice counts those before it. If one
        // client moves 3 and another 1, two animals without a mover both go to the second, which
        // makes 3 each. Clients that still play keep theirs.
        foreach (var animal in all)
            if (!animal.IsDead && animal.Mover is not { State: Clients.State.Playing }) animal.Mover = FindMover();
        foreach (var client in match.Clients.All)
        {
            if (client.State != Clients.State.Playing) continue;
            // Holds the client's whole list and not just what is new, and goes out even when it is
            // empty.
            var notice = PlayerMsgPackGen.ControllEnemyNotice.Get();
            foreach (var animal in all)
                if (!animal.IsDead && animal.Mover == client) notice.controll_uniqid.Add(animal.Id);
            match.Clients.Send(client, IngamePlayer, client.Player.Id, notice);
        }
    }

    /// <summary>Shows all animals that are awake to a client that has come back.</summary>
    public void SendAll(Clients.Client to)
    {
        ShareOut();
        foreach (var animal in all)
            if (!animal.IsDead) Show(animal, to);
    }

    private void Wake(int den)
    {
        // Set before the rules are looked up, so a den whose enemy has no rules is tried once and
        // not on every tick.
        areAwake[den] = true;
        var (location, enemy, position) = match.Stage.Dens[den];
        if (Array.Find(match.Rules.Animals, rules => rules.Enemy == enemy) is not { } rules) return;
        var animal = new Animal(match.NewId(), location, rules, position);
        all.Add(animal);
        ShareOut();
        foreach (var client in match.Clients.All)
            if (client.State == Clients.State.Playing) Show(animal, client);
    }

    private void Show(Animal animal, Clients.Client to)
    {
        var notice = PlayerMsgPackGen.ActivateEnemyLocation.Get();
        notice.locationid = animal.Location;
        var info = new EnemyMsgPackGen.EnemyInfo { uniqid = animal.Id, locationid = animal.Location };
        info.status.hp = animal.Health;
        animal.Write(info.position_info, info.target_info);
        notice.enemy_info.Add(info);
        match.Clients.Send(to, IngamePlayer, to.Player.Id, notice);
        // An animal shown at 30 gets its warp at the first tick from 32 on. The packet is written
        // only then, so it tells where the animal is by that time.
        toShow.Add((animal, to, match.Now + ShowAfter));
    }

    // The client that moves the fewest animals
    private Clients.Client? FindMover()
    {
        Clients.Client? best = null;
        int fewest = int.MaxValue;
        foreach (var client in match.Clients.All)
        {
            if (client.State != Clients.State.Playing) continue;
            int count = 0;
            foreach (var animal in all)
                if (!animal.IsDead && animal.Mover == client) count++;
            // On a tie the client that comes first in the list wins. With nobody playing the
            // result is null, and the animal stays without a mover until the next ShareOut.
            if (count < fewest) (best, fewest) = (client, count);
        }
        return best;
    }

    /// <summary>
    /// Finds dead animals too, so callers to whom that matters check it themselves, as OnBite does.
    /// </summary>
    private Animal? Find(Clients.Client mover, int id)
    {
        foreach (var animal in all)
            if (animal.Id == id) return animal.Mover == mover ? animal : null;
        return null;
    }

    /// <summary>
    /// Builds a new packet for each call, because Clients releases a packet once it has been sent.
    /// </summary>
    private static EnemyMsgPackGen.WarpNotice WarpNotice(Animal animal)
    {
        var notice = EnemyMsgPackGen.WarpNotice.Get();
        animal.Write(notice.position_info, notice.target_info);
        notice.state = animal.Gait;
        return notice;
    }
}
