using static Game.PlayerMsgPackGen;

namespace Servers.Matches;

/// <summary>
/// Tells each client about all players: when it builds the match, many times a second, and when it comes back. Until the
/// end two clients know who the psychopath is: his own, and the one that runs the bots. For the others he looks like a drifter.
/// </summary>
internal sealed partial class Briefing(Match match)
{
    // Reused for every packet, because each is sent as soon as it is written.
    private readonly IngameMsgPackGen.PlayerData[] records = Array.ConvertAll(match.Players, static _ => new IngameMsgPackGen.PlayerData());

    /// <summary>Sends the places and states of all players. Clients draw the movement between two of these packets.</summary>
    public void SendPlayers()
    {
        foreach (bool knowsRoles in (ReadOnlySpan<bool>)[true, false])
        {
            var notice = IngameMsgPackGen.StatusNotice.Get();
            foreach (var player in match.Players) notice.player_list.Add(Write(player, knowsRoles));
            match.Clients.SendToAll(PacketOwner.Match, notice, knowsRoles: knowsRoles);
        }
    }

    /// <summary>Sends a player's health, speed, number of pockets and repair skill.</summary>
    public void SendStatus(MatchPlayer player)
    {
        foreach (bool knowsRoles in (ReadOnlySpan<bool>)[true, false])
            match.Clients.SendAbout(player, StatusNotice(player, knowsRoles), knowsRoles: knowsRoles);
    }

    public void SendDamage(MatchPlayer victim, int damage, Cause cause)
    {
        foreach (bool knowsRoles in (ReadOnlySpan<bool>)[true, false])
        {
            var notice = RecvDamage.Get();
            notice.remain_hp = Seen(victim, victim.Health, knowsRoles);
            notice.damage = Seen(victim, damage, knowsRoles);
            notice.cause_type = cause.Type;
            notice.cause_id = cause.Id;
            notice.bot_userid = Clients.BotId(victim);
            match.Clients.SendAbout(victim, notice, knowsRoles: knowsRoles);
        }
    }

    private IngameMsgPackGen.PlayerData Write(MatchPlayer player, bool knowsRoles)
    {
        var record = records[player.Index];
        var look = (player.Disguise ?? player).User;
        var state = player.State;
        // Not for a shield, which stops one blow and has an effect of its own. A player who is away gets it when he is back.
        if (player is { IsUp: true, IsAway: false } && match.Now < player.SafeUntil) state |= PlayerStateMask.InvincibleDamage;
        record.userid = player.Id;
        record.name = look.name;
        record.type = knowsRoles ? player.Role : PlayerType.Drifters;
        record.modelid = look.modelid;
        record.is_model_kira = player.User.is_model_kira;
        record.hp = Seen(player, player.Health, knowsRoles);
        record.hpMax = Seen(player, player.MostHealth, knowsRoles);
        record.pow = player.Status.pow;
        record.transform.pos = player.Position;
        record.transform.rotation = player.Yaw;
        record.state = (uint)(knowsRoles ? state : state & ~PlayerStateMask.SecondSight);
        record.equipmentid = player.Weapon;
        record.escape_state = player.HasLeft ? PlayerEscapeState.Ready : player.Escape; // clients hide the body, as if he were aboard the raft
        record.disguise_userid = player.Disguise?.Id ?? 0;
        record.disguise_is_model_kira = player.Disguise?.User.is_model_kira ?? 0;
        return record;
    }

    private StatusNotice StatusNotice(MatchPlayer player, bool knowsRoles)
    {
        var notice = PlayerMsgPackGen.StatusNotice.Get();
        notice.userid = player.Id;
        WriteStatus(player, notice.status, knowsRoles);
        return notice;
    }

    private void WriteStatus(MatchPlayer player, IngameMsgPackGen.PlayerStatus into, bool knowsRoles)
    {
        into.hp = Seen(player, player.Health, knowsRoles);
        into.hpMax = Seen(player, player.MostHealth, knowsRoles);
        into.pow = player.Status.pow;
        into.inventory_slot = player.Status.inventory_slot;
        into.move_speed = player.Status.move_speed;
        into.repair = player.Status.repair;
    }

    // The psychopath has more health than drifters. To hide that, others see the same share of a drifter's health.
    private int Seen(MatchPlayer player, int health, bool knowsRoles) =>
        knowsRoles ? health : (health * match.Rules.DrifterHealth + player.MostHealth - 1) / player.MostHealth;
}
