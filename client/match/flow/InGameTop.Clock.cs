namespace Game;

// The count-down, the clock and how it ends.
public partial class InGameTop
{
    public void BattleStart(float remainSeconds) { }
    public void UpdateQuestProgress(QuestProgress progress) { }
    public void ShowNoContest(bool isLate) { }
    public static RemainTimeDispType NextRemainTimeDispType(RemainTimeDispType now) => default;
    public override void OnPageStart() { }
}
