/*
 * Shows the text for the current quest step and replays its tween when the step is set. The step
 * is kept, so UpdateText can write the line again without the animation.
 */
namespace Game;

/// <summary>One line that tells the players what to do now.</summary>
public partial class QuestStatus : Component
{
    [Saved] public TweenGroup tw_QuestStatus;
    [Saved] public TextEx txt_QuestProgress;

    private QuestProgress progress;

    public void OnUpdateQuest(QuestProgress progress)
    {
        this.progress = progress;
        UpdateText();
        tw_QuestStatus.ResetTweens();
        tw_QuestStatus.PlayTweens();
    }

    public void UpdateText()
    {
        string text = StringContainer.GetText("QuestProgress", (int)progress);
        // A step without a text leaves the previous line standing.
        if (text != "") txt_QuestProgress.Content = text;
    }
}
