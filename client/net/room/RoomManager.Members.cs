namespace Game;

// The members of the room
public partial class RoomManager
{
    /// <summary>The owner was here and has left, which ends the room.</summary>
    public bool hasOwnerLeft => memberNames.ContainsKey((int)joinRoomOwnerID) && GetRoomMemberInfo((int)joinRoomOwnerID) is null;

    public RoomMember GetRoomMemberInfo(int userId) => roomMemeber.Find(static (member, id) => member.userid == id, userId);

    /// <summary>The member's place among the others, the own player left out; -1 for a stranger.</summary>
    public int GetRoomMemberStampIndex(int userId)
    {
        int index = 0;
        foreach (var member in roomMemeber)
        {
            if (member.userid == userId) return index;
            if (member.userid != UserManager.instance.userId) index++;
        }
        return -1;
    }

    internal void SetMembers(List<ActionsvUserMsgPackGen.UserActionsvInfo> members)
    {
        ClearMembers();
        foreach (var member in members) AddMember(member);
    }

    internal void AddMember(ActionsvUserMsgPackGen.UserActionsvInfo info)
    {
        if (GetRoomMemberInfo(info.userid) is not null) return;
        roomMemeber.Add(new RoomMember(info));
        memberNames[info.userid] = info.name;
        memberTitleIDs[info.userid] = info.titleid;
    }

    // The name stays: messages about the match still need it.
    internal void RemoveMember(int userId)
    {
        if (GetRoomMemberInfo(userId) is { } member) roomMemeber.Remove(member);
        Forget(otherUserHandlerList, userId);
        Forget(otherPlayerHandlerList, userId);
    }

    private void ClearMembers()
    {
        roomMemeber.Clear();
        memberNames.Clear();
        memberTitleIDs.Clear();
    }

    private static void Forget<T>(List<T> handlers, int userId) where T : PacketHandler
    {
        for (int i = 0; i < handlers.count; i++)
        {
            if (handlers.datas[i].OwnerId != userId) continue;
            handlers.RemoveAt(i);
            return;
        }
    }
}
