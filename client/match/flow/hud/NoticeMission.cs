namespace Game;

/// <summary>Says that a mission is done.</summary>
public partial class NoticeMission : Component
{
    [Saved] public TweenGroup tween;
    [Saved] public TextEx missionText;

    public bool isPlaying => tween.isPlaying;

    public void PlayTween(PageBase page, int scoreId) { }
    public void ResetTween() => tween.ResetTweens();
}
