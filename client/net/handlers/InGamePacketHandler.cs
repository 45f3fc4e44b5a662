/*
 * Follows a match from its start, or its failure to start, to its result or cancellation. Start
 * and cancel work on the RoomManager, which holds the start data and the callbacks; progress,
 * status, scores and the result go to InGameManager and are dropped while it is missing. A start
 * that fails ends in MaltPacketHandler.EndStay, which clears the room and tells the player why.
 * Every handler returns true, so no packet is kept for a later try.
 */
namespace Game;

/// <summary>Receives what the server says about the match as a whole. The match hears of it only once it stands.</summary>
public class InGamePacketHandler(ActionsvClient act)
    : IngameMsgPackHandlerGen(act.Hub, PacketOwnerType.Server, (int)RoomSvType.Action + 1)
{
    protected override bool OnRecvFailStart(IngameMsgPackGen.FailStart data, bool hurry)
    {
        MaltPacketHandler.EndStay(data.res.code);
        return true;
    }

    protected override bool OnRecvStart(IngameMsgPackGen.Start data, bool hurry)
    {
        DebugLog.Log(null, "Room", "vallid {0}", RoomManager.isValid);
        if (!RoomManager.isValid) return true;
        var room = RoomManager.instance;
        // Has to come before selfStartData is read and before the callback runs, since both depend
        // on the data of this start.
        room.SetData(data);
        DebugLog.Log(null, "Room", "call back is null? {0}", room.recvInGameStartCallback is null);
        // A match without the own player can't be built.
        if (room.selfStartData is null) MaltPacketHandler.EndStay((int)SvErr.RoomFailStartIngame);
        else room.recvInGameStartCallback?.Invoke();
        return true;
    }

    protected override bool OnRecvResultNotice(IngameMsgPackGen.ResultNotice data, bool hurry)
    {
        InGameManager.instance?.OnRecvResultNotice(data);
        return true;
    }

    protected override bool OnRecvQuestProgressNotice(IngameMsgPackGen.QuestProgressNotice data, bool hurry)
    {
        InGameManager.instance?.OnRecvQuestProgressNotice(data.quest_state);
        return true;
    }

    protected override bool OnRecvStatusNotice(IngameMsgPackGen.StatusNotice data, bool hurry)
    {
        InGameManager.instance?.RecvPlayerStatus(data);
        return true;
    }

    protected override bool OnRecvGetScoreNotice(IngameMsgPackGen.GetScoreNotice data, bool hurry)
    {
        InGameManager.instance?.RecvNoticeMission(data.scoreids);
        return true;
    }

    protected override bool OnRecvChangeBotContorllerNotice(IngameMsgPackGen.ChangeBotContorllerNotice data, bool hurry)
    {
        InGameManager.instance?.RecvChangeBotContorllerNotice(data);
        return true;
    }

    /// <summary>
    /// Also works before the match stands: without an InGameManager there is no result, so the
    /// cancellation goes through.
    /// </summary>
    protected override bool OnRecvCancelNotice(IngameMsgPackGen.CancelNotice data, bool hurry)
    {
        // A match that is decided can't be called off.
        if (!RoomManager.isValid || InGameManager.instance?.recvResultNotice is not null) return true;
        if (data.res.code == (int)SvErr.Maintenance)
        {
            // RoomError gets the code with its sign turned, so -5 would be passed as 5, which
            // matches the int.Abs in EndStay. The return keeps the no-contest callback from
            // running as well.
            RoomManager.instance.EndGame(RoomManager.RoomError(-data.res.code));
            return true;
        }
        // Set before the callback, so that whoever is called already finds the room marked.
        RoomManager.instance.SetNotContest();
        RoomManager.instance.recvInGameNoContestCallback?.Invoke();
        return true;
    }
}
