/*
 * Handles a player's wish to use a capsule: checks it, empties the slot, answers him, then applies
 * the effect and sends its reports with the notice.
 */
using System.Numerics;

namespace Servers.Matches;

/// <summary>Power-ups that players brought along. Each works once.</summary>
internal sealed class Capsules(Match match)
{
    public void OnUse(MatchPlayer player, int slot, Vector3 turn)
    {
        // As uint, a slot of -1 becomes a huge number, so one comparison rejects negative slots
        // too.
        if (!player.CanAct || (uint)slot >= MatchPlayer.CapsuleSlots) return;
        var capsule = CapsuleContainer.instance.Get(player.Capsules[slot]);
        if (!capsule.isValid || match.Buffs.Has(player, BuffParamType.StatusCantUseCapsule)) return;
        // Refused before the slot is emptied, so the player keeps the capsule.
        if (capsule.effect_type == CapsuleEffectType.HealHp && player.Health >= player.MostHealth)
        {
            match.Tell(player, MessageIds.NotHurt);
            return;
        }
        player.Capsules[slot] = 0;

        var answer = PlayerMsgPackGen.UseCapsuleRes.Get();
        answer.slot_no = slot;
        answer.bot_userid = Clients.BotId(player);
        match.Clients.SendOwn(player, answer);

        var notice = PlayerMsgPackGen.UseCapsuleNotice.Get();
        notice.userid = player.Id;
        notice.capsuleid = capsule.container_key;
        // Apply gets notice.reports to fill, so it must run before the notice is sent.
        match.Effects.Apply(capsule.efficacyid, player, player, notice.reports, turn: Stage.IsFinite(turn) ? turn : default);
        match.Clients.SendAbout(player, notice);
        match.Inventories.Send(player);
    }
}
