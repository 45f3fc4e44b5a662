namespace Game;

/// <summary>Says in a line what the players are up to.</summary>
public partial class QuestStatus : Component
{
    [Saved] public TweenGroup tw_QuestStatus;
    [Saved] public TextEx txt_QuestProgress;

    private QuestProgress progress;

    public void OnUpdateQuest(QuestProgress progress) { }
    public void UpdateText() { }
}
