using static Game.PacketOwnerType;
using static Game.PlayerMsgPackGen;

namespace Servers.Matches;

// How clients come into a match: all together at the start, later one by one
public sealed partial class Match
{
    private double startedAt;

    /// <summary>Tells every client to build the match. It begins when all have.</summary>
    public void Start()
    {
        Now = startedAt = Host.Now;
        foreach (var client in Clients.All)
        {
            client.State = Clients.State.Loading;
            Clients.SendAnyway(client, Server, NoticeOwner, StartNotice(client));
        }
    }

    /// <summary>The connection of a user is gone. He may return as long as the match goes on.</summary>
    public void Leave(int userId)
    {
        if (IsOver || Clients.Find(userId) is not { } client || client.State == Clients.State.Away) return;
        Now = Host.Now;
        Clients.Leave(client);
        if (IsRunning) Enemies.ShareOut();
    }

    /// <summary>The user belongs to this match. His old connection may still look alive: only his program knows that it isn't.</summary>
    public bool CanReturn(int userId) => !IsOver && Clients.Find(userId) is { Player.HasLeft: false };

    /// <summary>Lets a user who has joined the room again back into the match.</summary>
    public void Return(int userId)
    {
        if (!CanReturn(userId) || Clients.Find(userId) is not { State: Clients.State.Away } client) return;
        Now = Host.Now;
        client.State = IsRunning ? Clients.State.Returning : Clients.State.Loading;
        Clients.TakeBots(client);
        Clients.SendAnyway(client, Server, NoticeOwner, StartNotice(client));
        if (IsRunning) Clients.SendAnyway(client, IngamePlayer, userId, BeginNotice(isReturn: true));
    }

    /// <summary>The user plays elsewhere from now on. That is his end in this match.</summary>
    public void GiveUp(int userId)
    {
        if (!CanReturn(userId) || Clients.Find(userId) is not { } client) return;
        Now = Host.Now;
        if (IsRunning) Ending.Retire(client);
        else client.Player.LeftAt = Now;
    }

    /// <summary>Ends the match without a result.</summary>
    public void Cancel(SvErr reason)
    {
        if (IsOver) return;
        foreach (var client in Clients.All) Cancel(client, reason);
        IsOver = true;
    }

    private void Cancel(Clients.Client client, SvErr reason)
    {
        var notice = IngameMsgPackGen.CancelNotice.Get();
        notice.res.code = (int)reason;
        Clients.SendAnyway(client, Server, NoticeOwner, notice);
    }

    private void OnLoaded(Clients.Client client)
    {
        if (client.State != Clients.State.Loading) return;
        client.State = Clients.State.Waiting;
        Clients.SendAnyway(client, IngamePlayer, client.Player.Id, ChangeSceneRes.Get());
    }

    private void WaitForClients()
    {
        if (startedAt == 0) return;
        bool isLate = Now - startedAt >= Rules.LongestLoading;
        if (Clients.IsAnybody(Clients.State.Loading) && !isLate) return;
        if (!Clients.IsAnybody(Clients.State.Waiting))
        {
            Cancel(SvErr.RoomFailStartIngame);
            return;
        }
        foreach (var client in Clients.All)
        {
            // Who is too slow may join again, like those who have lost their connection.
            if (client.State != Clients.State.Loading) continue;
            Cancel(client, SvErr.RoomFailStartIngame);
            Clients.Leave(client);
        }
        Begin();
    }

    private void Begin()
    {
        IsRunning = true;
        BeganAt = Now;
        Skills.Begin();
        Gimmicks.Begin();
        foreach (var client in Clients.All)
        {
            if (client.State != Clients.State.Waiting) continue;
            client.State = Clients.State.Playing;
            Clients.Send(client, IngamePlayer, client.Player.Id, BeginNotice(isReturn: false));
        }
        if (Clients.Manager == null) Clients.HandOver();
        Clients.SendToAll(PacketOwnerType.Facility, (int)FacilityType.Raft, Facility.StateNotice());
        foreach (var player in Players)
        {
            Buffs.SendStatus(player);
            Inventories.Send(player);
        }
    }

    // The first move shows that a client has built the match. It gets all changes since its start packet.
    private bool TryWelcomeBack(Clients.Client client, IPacketData packet)
    {
        if (packet is not Move) return false;
        client.State = Clients.State.Playing;
        if (Clients.Manager == null) Clients.HandOver();
        if (client.KnownWeather != Weather.Type) Clients.Send(client, Field, FieldOwner, Weather.Notice());
        if (client.KnownProgress != Progress)
        {
            Clients.Send(client, PacketOwnerType.Facility, (int)FacilityType.Raft, Facility.FinishNotice());
            Clients.Send(client, Server, NoticeOwner, ProgressNotice(Progress));
        }
        Clients.Send(client, PacketOwnerType.Facility, (int)FacilityType.Raft, Facility.StateNotice());
        if (Facility.HasBonus && !client.KnowsBonus) Clients.Send(client, PacketOwnerType.Facility, (int)FacilityType.Raft, Facility.BonusNotice());
        foreach (var gimmick in Gimmicks.All)
        {
            if (gimmick.IsGone) continue;
            if (!client.KnownGimmicks.Remove(gimmick.Id)) Clients.Send(client, Field, FieldOwner, Gimmicks.AddNotice(gimmick));
            if (gimmick.HasChanged) Clients.Send(client, Field, FieldOwner, Gimmicks.UpdateNotice(gimmick));
        }
        foreach (var item in Ground.All)
            if (!client.KnownItems.Remove(item.uniqid)) Clients.Send(client, Field, FieldOwner, GroundItems.AddNotice(item));
        foreach (int gone in client.KnownGimmicks) Clients.Send(client, Field, FieldOwner, Gimmicks.RemoveNotice(gone, isTimeOver: false));
        foreach (int gone in client.KnownItems) Clients.Send(client, Field, FieldOwner, GroundItems.RemoveNotice(gone));
        foreach (var player in Players)
        {
            Buffs.SendStatus(player);
            if (Clients.Of(player) == client) Inventories.Send(player);
        }
        Enemies.SendAll(client);
        return true;
    }

    private ChangeSceneNotice BeginNotice(bool isReturn)
    {
        var notice = ChangeSceneNotice.Get();
        notice.remaining_time = (int)Math.Ceiling(Rules.Length - (isReturn ? Elapsed : 0));
        notice.reconnect = isReturn;
        return notice;
    }

    private IngameMsgPackGen.Start StartNotice(Clients.Client client)
    {
        var player = client.Player;
        var start = IngameMsgPackGen.Start.Get();
        start.stage_id = Stage.Id;
        foreach (var other in Players) start.player_list.Add(other.ToPacket());
        Buffs.WriteStatus(player, start.player_status);
        foreach (var den in Stage.Dens) start.enemy_location.Add(den.Location);
        start.quest_state = Progress;
        start.player_type = player.Role;
        Inventories.WriteItems(player.Inventory, start.inventory, withEmpty: false);
        start.equip_inventory.itemid = player.Weapon;
        Inventories.WriteItems(player.Capsules, start.capsule_inventory, withEmpty: false);
        Skills.Write(player, start.skill_list);

        (client.KnownProgress, client.KnownWeather, client.KnowsBonus) = (Progress, Weather.Type, Facility.HasBonus);
        client.KnownGimmicks.Clear();
        client.KnownItems.Clear();
        foreach (var gimmick in Gimmicks.All)
        {
            if (gimmick.IsGone || gimmick.Number == 0) continue;
            client.KnownGimmicks.Add(gimmick.Id);
            start.gimmick_location.Add(new() { uniqid = gimmick.Id, gimmickkey = gimmick.Kind, locationkey = gimmick.Number });
        }
        foreach (var item in Ground.All)
        {
            client.KnownItems.Add(item.uniqid);
            start.ground_item_list.Add(item);
        }
        foreach (var spot in Stage.Facilities)
        {
            var data = new IngameMsgPackGen.FacilityData { facilityid = spot.Kind, state = FacilityState.Complete, pos = spot.Position, rot = spot.Turn };
            if (spot == Stage.Facility) Facility.Write(data);
            start.facility_data.Add(data);
        }
        Weather.Write(start.global_event_info);
        start.is_bot_controller = client == Clients.Manager;
        AddBots(start);
        return start;
    }

    private void AddBots(IngameMsgPackGen.Start start)
    {
        foreach (var bot in Players)
        {
            if (!bot.IsBot) continue;
            var capsules = new IngameMsgPackGen.BotCapsuleData { userid = bot.Id };
            Inventories.WriteItems(bot.Capsules, capsules.capsule_inventory, withEmpty: false);
            start.bot_capsule_list.Add(capsules);

            // Answers about skills go to this bot instead of the client's own player, so only who runs it may know.
            if (!start.is_bot_controller || bot.Skills.Count == 0) continue;
            start.bot_skill_list.userid = bot.Id;
            Skills.Write(bot, start.bot_skill_list.skill_data);
        }
    }
}
