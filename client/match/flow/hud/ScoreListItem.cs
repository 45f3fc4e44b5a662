/*
 * Fills one row of a list from the page's score table: Initialize hands over the page, and each
 * UpdateItem looks up the entry for its index there, so Initialize must come first.
 */
namespace Game;

/// <summary>A row of the list of missions; finished ones are white and have a tick.</summary>
public partial class ScoreListItem : DynamicListItemBase
{
    private static readonly Color completeColor = Color.White, baseColor = Color.Black, hoshiBaseColor = new Color32(64, 64, 64);

    [Saved] public Image img_hoshi, img_Done;
    [Saved] public TextEx txt_ScoreName;

    /// <summary>The background of the row.</summary>
    [Saved] public Image img_Body;
    [Saved] public Color openBody, completeBody;

    private InGameTop page;

    public void Initialize(InGameTop page) => this.page = page;

    public override void UpdateItem(int index, int xIndex, int yIndex)
    {
        base.UpdateItem(index, xIndex, yIndex);
        var row = page.GetScoreTable(index);
        // An invalid entry ends the test before its key is looked up, so it shows without text, in
        // the colours of an unfinished one.
        bool isGot = row.isValid && InGameManager.instance.IsGotScore(row.container_key);
        txt_ScoreName.Content = row.isValid ? row.score_comment : "";
        img_hoshi.Color = isGot ? completeColor : hoshiBaseColor;
        img_Done.Enabled = isGot;
        txt_ScoreName.Color = isGot ? completeColor : baseColor;
        img_Body.Color = isGot ? completeBody : openBody;
    }
}
