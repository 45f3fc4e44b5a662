namespace Game;

/// <summary>One facility's end of the line: reports repairs and attacks, and receives how it fares.</summary>
public class FacilityPacketHandler(ActionsvClient act, FacilityType type)
    : FacilityMsgPackHandlerGen(act.Hub, PacketOwnerType.Facility, (int)type)
{
    public void RepairSend(int id, bool isBot) { }
    public void AttackSend(int bulletUniqId, int botUserId) { }
}
