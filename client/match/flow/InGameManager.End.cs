namespace Game;

// How a match ends: somebody escapes, or nobody does.
public partial class InGameManager
{
    public void OnRecvQuestProgressNotice(QuestProgress progress) { }
    public void OnRecvEscapeGimmickNotice(int userId, PlayerEscapeState state) { }

    /// <summary>The raft leaves with these players.</summary>
    public void OnRecvStartEscapeGimmickNotice(List<int> userIds) { }

    /// <summary>Closes the craft menu and the help.</summary>
    public void CloseInGameWindowPage() { }

    public void OnRecvResultNotice(IngameMsgPackGen.ResultNotice notice) { }
}
