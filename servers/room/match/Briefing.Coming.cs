namespace Servers.Matches;

// Everything that a client needs to build the match, at its start or in the middle
internal sealed partial class Briefing
{
    public IngameMsgPackGen.Start Start(Clients.Client client)
    {
        var player = client.Player;
        bool knowsRoles = match.Clients.KnowsRoles(client);
        var start = IngameMsgPackGen.Start.Get();
        start.stage_id = match.Stage.Id;
        foreach (var other in match.Players)
        {
            // The start packet shows everybody without a disguise. The record tells beside that whose looks he has taken.
            var record = Write(other, knowsRoles);
            (record.name, record.modelid) = (other.User.name, other.User.modelid);
            start.player_list.Add(record);
        }
        WriteStatus(player, start.player_status, knowsRoles: true);
        foreach (var den in match.Stage.Dens) start.enemy_location.Add(den.Location);
        start.quest_state = match.Progress;
        start.player_type = player.Role;
        Inventories.WriteItems(player.Inventory, start.inventory, withEmpty: false);
        start.equip_inventory.itemid = player.Weapon;
        Inventories.WriteItems(player.Capsules, start.capsule_inventory, withEmpty: false);
        match.Skills.Write(player, start.skill_list);
        match.Scores.Write(player, start.score_list, withSecrets: false);

        client.KnownProgress = match.Progress;
        client.KnownWeather = match.Weather.Type;
        client.KnowsBonus = match.Raft.HasBonus;
        client.KnownGimmicks.Clear();
        client.KnownItems.Clear();
        foreach (var gimmick in match.Gimmicks.All)
        {
            if (gimmick.Number == 0) continue;
            client.KnownGimmicks.Add(gimmick.Id);
            start.gimmick_location.Add(new() { uniqid = gimmick.Id, gimmickkey = gimmick.Kind, locationkey = gimmick.Number });
        }
        foreach (var item in match.Items.All)
        {
            client.KnownItems.Add(item.uniqid);
            start.ground_item_list.Add(item);
        }
        foreach (var spot in match.Stage.Facilities)
        {
            var data = new IngameMsgPackGen.FacilityData { facilityid = spot.Kind, state = FacilityState.Complete, pos = spot.Position, rot = spot.Turn };
            if (spot == match.Stage.Raft) match.Raft.Write(data);
            start.facility_data.Add(data);
        }
        match.Weather.Write(start.global_event_info);
        start.is_bot_controller = client == match.Clients.Manager;
        AddBots(start);
        return start;
    }

    /// <summary>
    /// A client that has come back stands in the match. It gets what its start packet lacks, and all changes since.
    /// </summary>
    public void Welcome(Clients.Client client)
    {
        SendPlayers(); // first: for how long somebody has lain there counts only once the client shows him on the ground
        if (client.KnownWeather != match.Weather.Type) Send(PacketOwner.Field, match.Weather.Notice());
        if (match.Weather.Warning() is { } warning) Send(PacketOwner.Field, warning);
        if (client.KnownProgress != match.Progress)
        {
            Send(PacketOwner.Raft, Raft.FinishNotice());
            Send(PacketOwner.Match, Match.ProgressNotice(match.Progress));
        }
        Send(PacketOwner.Raft, match.Raft.StateNotice());
        if (match.Raft.HasBonus && !client.KnowsBonus) Send(PacketOwner.Raft, match.Raft.BonusNotice());
        foreach (var gimmick in match.Gimmicks.All)
        {
            if (!client.KnownGimmicks.Remove(gimmick.Id)) Send(PacketOwner.Field, Gimmicks.AddNotice(gimmick, client.Player));
            if (!double.IsInfinity(gimmick.EndsAt)) Send(PacketOwner.Field, EndNotice(gimmick));
            if (gimmick.HasChanged) Send(PacketOwner.Field, Gimmicks.UpdateNotice(gimmick));
        }
        foreach (var item in match.Items.All)
            if (!client.KnownItems.Remove(item.uniqid)) Send(PacketOwner.Field, GroundItems.AddNotice(item));
        foreach (int gone in client.KnownGimmicks) Send(PacketOwner.Field, Gimmicks.RemoveNotice(gone, isTimeOver: false));
        foreach (int gone in client.KnownItems) Send(PacketOwner.Field, GroundItems.RemoveNotice(gone));

        bool knowsRoles = match.Clients.KnowsRoles(client);
        foreach (var player in match.Players)
        {
            Send(match.Clients.OwnerOf(player), StatusNotice(player, knowsRoles));
            if (match.Clients.Of(player) == client) match.Inventories.Send(player);
            foreach (var buff in player.Buffs)
                if (knowsRoles || !Buffs.IsSecret(buff)) Send(PacketOwner.Field, Buffs.Notice(player, match.Buffs.ToPacket(buff)));
            if (player.IsDown || player.IsDead) Send(PacketOwner.Field, FallNotice(player));
        }
        if (client.Player.IsDown) match.Tell(client.Player, match.Health.FateOf(client.Player));
        match.Scores.Send(client.Player);
        match.Enemies.SendAll(client);

        void Send(PacketOwner owner, IPacketData packet) => match.Clients.Send(client, owner, packet);
    }

    // Tells the cause of a fall, and for how many seconds the player has lain there. The client shows both.
    private FieldMsgPackGen.EfficacyNotice FallNotice(MatchPlayer player)
    {
        var step = new FieldMsgPackGen.EfficacyInfo();
        step.damage.Add(new() { cause = player.LastHarm.Type, flg = (byte)(player.IsDown ? Math.Min(match.Now - player.DownSince, byte.MaxValue) : 0) });
        var notice = Buffs.Notice(player, step);
        notice.actor_id = player.LastHarm.Id;
        return notice;
    }

    // A ring over the gimmick shows how much of its time is over.
    private FieldMsgPackGen.EfficacyNotice EndNotice(Gimmick gimmick)
    {
        var end = new FieldMsgPackGen.BuffReport();
        end.buff.end_time = match.OnClientsClock(gimmick.EndsAt);
        var step = new FieldMsgPackGen.EfficacyInfo();
        step.buff.Add(end);
        var report = new FieldMsgPackGen.EfficacyReport { type = EfficacyTargetType.Gimmick, id = gimmick.Id };
        report.efficacy.Add(step);
        var notice = FieldMsgPackGen.EfficacyNotice.Get();
        (notice.actor_type, notice.actor_id) = (EfficacyTargetType.Gimmick, gimmick.Id);
        notice.reports.Add(report);
        return notice;
    }

    private void AddBots(IngameMsgPackGen.Start start)
    {
        foreach (var bot in match.Players)
        {
            if (!bot.IsBot) continue;
            var capsules = new IngameMsgPackGen.BotCapsuleData { userid = bot.Id };
            Inventories.WriteItems(bot.Capsules, capsules.capsule_inventory, withEmpty: false);
            start.bot_capsule_list.Add(capsules);

            // A client that gets a bot's skills gives all later news of skills to that bot. So only the one that runs the bots
            // gets them.
            if (!start.is_bot_controller || bot.Skills.Count == 0) continue;
            start.bot_skill_list.userid = bot.Id;
            match.Skills.Write(bot, start.bot_skill_list.skill_data);
        }
    }
}
