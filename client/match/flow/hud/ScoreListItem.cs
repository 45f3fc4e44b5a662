namespace Game;

/// <summary>A row of the list of missions.</summary>
public partial class ScoreListItem : DynamicListItemBase
{
    private static readonly Color completeColor = Color.White, baseColor = Color.Black, hoshiBaseColor = new(64 / 255f, 64 / 255f, 64 / 255f);

    [Saved] public SplitAlphaImage img_hoshi;
    [Saved] public TextEx txt_ScoreName;

    private InGameTop page;

    public void Initialize(InGameTop page) => this.page = page;
    public override void UpdateItem(int index, int xIndex, int yIndex) { }
}
