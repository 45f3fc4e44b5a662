namespace Game;

/// <summary>Says that a mission is done.</summary>
public partial class NoticeMission : Component
{
    [Saved] public TweenGroup tween;
    [Saved] public TextEx missionText;

    public bool isPlaying => tween.isPlaying;

    public void PlayTween(PageBase page, int scoreId)
    {
        if (ScoreContainer.instance.Get(scoreId) is { isValid: true } score)
            missionText.Content = page.GetString("STR_MISSION", score.score_comment);
        tween.PlayTweens();
    }

    public void ResetTween() => tween.ResetTweens();
}
