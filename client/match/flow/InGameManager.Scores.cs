namespace Game;

// Missions reached in this match, and what the compass points to.
public partial class InGameManager
{
    public List<int> getScoreList { get; set; }

    /// <summary>Those that the HUD has shown, and those that wait for it.</summary>
    public List<int> endDirectionScoreList { get; set; }
    public List<int> directionScorePool { get; set; }

    /// <summary>By the instance id of their checkers.</summary>
    public IntKeyDictionary<CompassChecker.CompassInfo> compassInfo { get; set; }

    public void RecvNoticeMission(List<long> scoreIds) { }
    public void AddRecvScoreID(int scoreId, bool isDirection, bool isCallback) { }
    public bool IsGotScore(int scoreId) => default;
    public void SetDirectedScoreID(int scoreId) { }
    public void EndDirectionScore(int scoreId) { }
    public void OnChangeStateCompassChecker(int key, CompassChecker.CompassInfo info) { }
}
