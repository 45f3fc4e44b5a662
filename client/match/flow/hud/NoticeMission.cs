/*
 * Writes the comment of a score row in yellow before the page's word for a mission, then plays the
 * tween, whose own state isPlaying passes on.
 */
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
            missionText.Content = $"<color=yellow>{score.score_comment}</color> {page.GetString("STR_MISSION")}";
        tween.PlayTweens();
    }

    public void ResetTween() => tween.ResetTweens();
}
