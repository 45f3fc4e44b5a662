namespace Servers.Matches;

/// <summary>
/// The stamps by which players call to each other. They go to all clients, the sender's too, because its bots must hear them.
/// </summary>
internal sealed class Stamps(Match match)
{
    // Seconds between two stamps of a player. Clients wait longer, but bots may not.
    private const float Pause = 0.5f;

    // What a player has called on the ground may arrive only when he is up again.
    private const float LateCall = 1;

    private readonly double[] next = new double[match.Players.Length];

    public void OnUse(MatchPlayer player, short id, Quoll.Collections.List<int> named)
    {
        if (player.IsDead || player.HasLeft || match.Now < next[player.Index] || !StampContainer.instance.Get(id).isValid) return;
        if (named.count > 0 && match.Find(named.datas[0]) == null) return;
        if (id == StampIds.Help && match.Now - player.UpSince < LateCall) return;
        // If it looked like the call of a fallen player, people would stop running to calls for help.
        if (id == StampIds.Help && player is { IsUp: true, Uses.Row.type: not GimmickType.Rest }) id = StampIds.HelpAtChest;
        next[player.Index] = match.Now + Pause;
        var notice = PlayerMsgPackGen.UseStampNotice.Get();
        notice.userid = player.Id;
        notice.stampid = id;
        if (named.count > 0) notice.stamp_userid.Add(named.datas[0]);
        match.Clients.SendAbout(player, notice);
    }

    /// <summary>Reminds a person of something: he alone sees the stamp over his head.</summary>
    public void Remind(MatchPlayer player, short id)
    {
        if (player.IsBot) return;
        var notice = PlayerMsgPackGen.UseStampNotice.Get();
        (notice.userid, notice.stampid) = (player.Id, id);
        match.Clients.SendOwn(player, notice);
    }
}
