namespace Game;

// Missions reached in this match, and what the compass points to.
public partial class InGameManager
{
    public List<int> getScoreList { get; set; } = new();

    /// <summary>Missions that the HUD has announced, and those that it will announce</summary>
    public List<int> endDirectionScoreList { get; set; } = new();
    public List<int> directionScorePool { get; set; } = new();

    /// <summary>By the instance id of their checkers.</summary>
    public IntKeyDictionary<CompassChecker.CompassInfo> compassInfo { get; set; } = new();

    public void RecvNoticeMission(List<long> scoreIds)
    {
        foreach (long scoreId in scoreIds) AddRecvScoreID((int)scoreId, isDirection: true, isCallback: false);
        noticeMission?.Invoke();
    }

    /// <param name="isDirection">The HUD is to announce it.</param>
    public void AddRecvScoreID(int scoreId, bool isDirection, bool isCallback)
    {
        if (!IsGotScore(scoreId)) getScoreList.Add(scoreId);
        if (isDirection) SetDirectedScoreID(scoreId);
        else EndDirectionScore(scoreId);
        if (isCallback) noticeMission?.Invoke();
    }

    public bool IsGotScore(int scoreId) => getScoreList.IndexOf(scoreId) >= 0;

    /// <summary>Each mission is announced once.</summary>
    public void SetDirectedScoreID(int scoreId)
    {
        if (directionScorePool.IndexOf(scoreId) < 0 && endDirectionScoreList.IndexOf(scoreId) < 0) directionScorePool.Add(scoreId);
    }

    public void EndDirectionScore(int scoreId)
    {
        directionScorePool.Remove(scoreId);
        if (endDirectionScoreList.IndexOf(scoreId) < 0) endDirectionScoreList.Add(scoreId);
    }

    /// <summary>Something that the compass points to has come into view or gone out of it.</summary>
    public void OnChangeStateCompassChecker(int key, CompassChecker.CompassInfo info)
    {
        if (PlayerManager.instance?.selfPlayer?.data is not { } player) return;
        var flag = player.type == PlayerType.Psychopath ? CompassChecker.PlayerTypeFlag.Psychopath : CompassChecker.PlayerTypeFlag.Drifters;
        if ((info.showPlayerTypeFlag & flag) == 0) return;
        onUpdateCompass?.Invoke(compassInfo.Add(key, info, overwrite: true));
    }
}
