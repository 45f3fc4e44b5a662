namespace Game;

// The missions with which the player can earn points in this match.
public partial class InGameTop
{
    private readonly List<ScoreContainer.Access> sortedScoreTable = new();

    private StepFunction missionDirectionStep;

    private bool isMissionListShown => scoreListCanvasGroup.Alpha == 1;

    /// <summary>The greater sort value first, then by key.</summary>
    public int Compare(ScoreContainer.Access x, ScoreContainer.Access y) =>
        x.sort != y.sort ? y.sort.CompareTo(x.sort) : x.container_key.CompareTo(y.container_key);

    /// <summary>A row of the list; an empty one when there is none.</summary>
    public ScoreContainer.Access GetScoreTable(int index) =>
        (uint)index < (uint)sortedScoreTable.count ? sortedScoreTable.datas[index] : default;

    private void OpenMissionList()
    {
        if (isMissionListShown) return;
        ShowMissionList(true);
        sortedScoreTable.Clear();
        for (var row = ScoreContainer.instance.GetTop(); row.isValid; row.Next())
            if (row.player_type == InGameManager.instance.selfPlayerType) sortedScoreTable.Add(row);
        sortedScoreTable.Sort(this);
        scoreList.Fill<ScoreListItem>(sortedScoreTable.count, item => item.Initialize(this));
    }

    private void ShowMissionList(bool isShown)
    {
        scoreListCanvasGroup.Alpha = isShown ? 1 : 0;
        scoreListCanvasGroup.BlocksRaycasts = isShown;
        missionListKey.isOffered = !isShown; // the same key closes the list
    }

    private void OnNoticeMission()
    {
        // After the running announcement come all that have arrived meanwhile.
        if (missionDirectionStep is null or { IsDone: true }) missionDirectionStep = Run(ShowMissions());
    }

    private IEnumerator ShowMissions()
    {
        var waiting = InGameManager.instance.directionScorePool;
        while (waiting.count > 0)
        {
            int scoreId = waiting.Front();
            InGameManager.instance.EndDirectionScore(scoreId);
            scoreList.UpdateAllItem(forceUpdateHideItem: false);
            tw_NoticeMissionTween.PlayTween(this, scoreId);
            while (tw_NoticeMissionTween.isPlaying) yield return null;
        }
    }
}
