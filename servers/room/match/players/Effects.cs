using System.Numerics;
using static Game.EfficacyFuncType;
using Reports = Quoll.Collections.List<Game.FieldMsgPackGen.EfficacyReport>;

namespace Servers.Matches;

/// <summary>Does what the steps of an efficacy say. Capsules, skills, food and traps are made of them.</summary>
internal sealed class Effects(Match match)
{
    // A player who is nearer to the camp than this is not sent there but somewhere else.
    private const float AtCamp = 8;

    /// <summary>Applies an efficacy and tells about the states that it brings.</summary>
    /// <param name="isSecret">Only those learn it who know the psychopath.</param>
    public void Apply(int efficacy, MatchPlayer actor, MatchPlayer target, Cause cause = default, bool isSecret = false)
    {
        var reports = new Reports();
        Apply(efficacy, actor, target, reports, cause);
        if (reports.count == 0) return;
        var notice = FieldMsgPackGen.EfficacyNotice.Get();
        notice.actor_type = EfficacyTargetType.Player;
        notice.actor_id = target.Id; // not who has laid the trap: that may be a secret
        foreach (var report in reports) notice.reports.Add(report);
        match.Clients.SendToAll(PacketOwner.Field, notice, knowsRoles: isSecret ? true : null);
    }

    /// <summary>Applies an efficacy. The caller sends the result.</summary>
    public void Apply(int efficacy, MatchPlayer actor, MatchPlayer target, Reports reports, Cause cause = default, Vector3 turn = default)
    {
        for (var step = EfficacyContainer.instance.Get(efficacy).GetTop(); step.isValid; step.Next())
        {
            var subject = step.side == EfficacyTargetSide.Actor ? actor : target;
            switch (step.type)
            {
                case DamageHp: match.Health.Hurt(subject, step.value1, cause); break;
                case HealHp: match.Health.Heal(subject, step.value1); break;
                case HealHpPer: match.Health.Heal(subject, (int)((long)subject.MostHealth * step.value1 / Match.One)); break;
                case CreateGimmick: match.Gimmicks.Put(step.value1, actor, turn); break;
                case AttachBuff when subject.IsHere:
                    reports.Add(Buffs.ReportOn(subject, match.Buffs.ToPacket(match.Buffs.Attach(subject, step, efficacy))));
                    break;
                case JumpBaseCampOrRandom: Jump(subject); break;
                case Resurrection when subject.IsDown: match.Health.GetUp(subject, (float)step.value1 / Match.One); break;
                case Death: match.Health.Reap(subject, actor); break;
            }
        }
    }

    private void Jump(MatchPlayer player)
    {
        var place = match.Stage.Starts[player.Index % match.Stage.Starts.Count].Position;
        if (player.DistanceTo(place) < AtCamp)
        {
            var (x, z) = match.Random.Pick(match.Stage.Plan.Shores);
            place = new(x, 0, z);
        }
        Put(player, place);
    }

    /// <summary>Moves a player to another place at once.</summary>
    public void Put(MatchPlayer player, Vector3 place)
    {
        match.Gimmicks.Free(player);
        match.Movement.Place(player, place);
        var warp = PlayerMsgPackGen.Warp.Get();
        warp.pos = place;
        warp.bot_userid = Clients.BotId(player);
        match.Clients.SendAbout(player, warp);
    }
}
