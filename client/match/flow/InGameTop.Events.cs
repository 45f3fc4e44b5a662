namespace Game;

// The player's taps.
public partial class InGameTop
{
    public override bool OnEvent(PageEvent ev) => default;
    public override void OnNotify(ulong flags) { }

    /// <summary>The order of the missions: the greater sort value first, then by key.</summary>
    public int Compare(ScoreContainer.Access x, ScoreContainer.Access y) => default;

    /// <summary>A row of the mission list; an empty one when there is none.</summary>
    public ScoreContainer.Access GetScoreTable(int index) => default;

    public void OnCreateGimmick(int id, Gimmick gimmick) { }
    public void OnDestroyGimmick(int id, Gimmick gimmick) { }
    public void OnUpdateGimmick(int id, Gimmick gimmick) { }
}
