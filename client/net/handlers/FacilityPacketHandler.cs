/*
 * Ties a handler to a facility type instead of a single object: the type, cast to int, is the
 * owner id under which packets are sent and received. Requests name who acts by a bot's id, with 0
 * for the own player. Notices go to InGameManager, mostly together with the type, and are used up
 * even when no match stands.
 */
using Packets = Game.FacilityMsgPackGen;

namespace Game;

/// <summary>Sends and receives the packets of one type of facility: repairs, attacks and their results.</summary>
public class FacilityPacketHandler(ActionsvClient act, FacilityType type)
    : FacilityMsgPackHandlerGen(act.Hub, PacketOwnerType.Facility, (int)type)
{
    /// <summary>
    /// Casts the owner id back to the type that the constructor was given, so no second copy has to
    /// be kept.
    /// </summary>
    private FacilityType Type => (FacilityType)OwnerId;

    /// <summary>
    /// An own player's id isn't sent: RepairSend(7, true) puts 7 into bot_userid, RepairSend(7,
    /// false) puts 0.
    /// </summary>
    public void RepairSend(int id, bool isBot)
    {
        var request = Packets.RepairFacility.Get();
        request.bot_userid = isBot ? id : 0;
        SendPacket(ref request);
    }

    /// <summary>A bot's id is 0 when the own player attacks.</summary>
    public void AttackSend(int bulletUniqId, int botUserId)
    {
        var request = Packets.AttackFacility.Get();
        request.bullet_uniqid = bulletUniqId;
        request.bot_userid = botUserId;
        // Taken at the moment of sending, not when the bullet was fired or hit.
        request.timestamp = SVTime.GetNowTime();
        SendPacket(ref request);
    }

    /// <summary>
    /// Passed on without the type, unlike the state, damage and bonus notices.
    /// </summary>
    protected override bool OnRecvInfomationNotice(Packets.InfomationNotice data, bool hurry)
    {
        InGameManager.instance?.RecvFacilityInfomation(data);
        return true;
    }

    protected override bool OnRecvChangeStateNotice(Packets.ChangeStateNotice data, bool hurry)
    {
        InGameManager.instance?.OnRecvFacilityChangeState(Type, data);
        return true;
    }

    protected override bool OnRecvDamageFacilityNotice(Packets.DamageFacilityNotice data, bool hurry)
    {
        InGameManager.instance?.OnRecvDamageFacilityNotice(Type, data);
        return true;
    }

    protected override bool OnRecvFacilityBonusNotice(Packets.FacilityBonusNotice data, bool hurry)
    {
        InGameManager.instance?.OnRecvFacilityBonusNotice(Type, data.item, data.rest_time);
        return true;
    }

    // The points that a bot has gained are shown to nobody.
    protected override bool OnRecvRepairFacilityNotice(Packets.RepairFacilityNotice data, bool hurry)
    {
        if (data.bot_userid == 0) InGameManager.instance?.OnRecvFacilityRepairNotice(data.get_point);
        return true;
    }
}
