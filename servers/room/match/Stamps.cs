namespace Servers.Matches;

/// <summary>What players call to each other. It goes to all, the caller too: bots hear nothing else.</summary>
internal sealed class Stamps(Match match)
{
    // The client waits longer between two; bots have a clock of their own.
    private const float Pause = 0.5f;

    private readonly double[] next = new double[match.Players.Length];

    public void OnUse(MatchPlayer player, short id, Quoll.Collections.List<int> named)
    {
        if (player.IsDead || player.HasLeft || match.Now < next[player.Index] || !StampContainer.instance.Get(id).isValid) return;
        if (named.count > 0 && match.Find(named.datas[0]) == null) return;
        next[player.Index] = match.Now + Pause;
        var notice = PlayerMsgPackGen.UseStampNotice.Get();
        notice.userid = player.Id;
        notice.stampid = id;
        if (named.count > 0) notice.stamp_userid.Add(named.datas[0]);
        match.Clients.SendAbout(player, notice);
    }
}
