/*
 * Shows the score lines of the player whom InGameResultManager holds as selectData. UpdateUI, run
 * first from OnInitialize, sizes the list and its panel, adds copies of the first row where rows
 * are lacking and has Fill write each one. OnPageStart then staggers the tweens of the active
 * rows, so it relies on UpdateUI having run before.
 */
namespace Game;

/// <summary>Lists what one player has earned his score with.</summary>
public partial class InGameResultDetail : Page
{
    /// <summary>The tween by which a row appears.</summary>
    public const string comeIn = "ComeIn";

    private const int MAX_RANK = 3;
    private const float rowStep = 69, rowDelay = 0.04f;

    [Saved] public InGamePlayerMonitorItem itm_MonitorItem;
    [Saved] public TextEx txt_ScoreEmpty;

    /// <summary>The panel around the rows, as high as they are.</summary>
    [Saved] public UITransform panel;
    [Saved] public float oneRowHeight, mostHeight;

    /// <summary>The first row; the others are copies of it. Stars, words and points are its texts in this order.</summary>
    [Saved] public SceneObject go_ScoreItem;

    private readonly System.Collections.Generic.List<TextEx> texts = new();

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        UpdateUI();
        return base.OnInitialize(ev);
    }

    /// <summary>The rows come one after the other.</summary>
    public override void OnPageStart()
    {
        base.OnPageStart();
        var rows = go_ScoreItem.Transform.Parent;
        // The loop ends at the first inactive row, so an empty list, whose first row is hidden,
        // plays nothing. The row at index 5 waits 0.2 seconds.
        for (int i = 0; i < rows.ChildCount && rows.Child(i).Owner.ActiveSelf; i++)
        {
            var tweens = rows.Child(i).Owner.GetInChildren<TweenGroup>();
            foreach (var tween in tweens.tweenArray) tween.delay = i * rowDelay;
            tweens.PlayTweens();
        }
    }

    public override void UpdateUI()
    {
        // Without a selected player or his result the page stays as it is, and base.UpdateUI isn't
        // reached.
        if (InGameResultManager.instance?.selectData is not { resultInfo: { } info } player) return;
        var parent = (UITransform)go_ScoreItem.Transform.Parent;
        int lines = info.scoreList.count;
        parent.SizeDelta = parent.SizeDelta with { Y = lines * rowStep };
        // The height grows by 69 for each row after the first, up to mostHeight: three lines give
        // oneRowHeight + 138.
        panel.SizeDelta = panel.SizeDelta with { Y = float.Min(oneRowHeight + int.Max(lines - 1, 0) * rowStep, mostHeight) };
        go_ScoreItem.ActiveSelf = lines > 0;
        for (int i = 0; i < lines; i++)
        {
            // A copy is made only where a row is lacking, so a repeated call fills the rows
            // already there.
            if (i >= parent.ChildCount) Copy(go_ScoreItem).Transform.SetParent(parent, keepWorld: false);
            Fill(parent.Child(i).Owner, info.scoreList.datas[i]);
        }
        txt_ScoreEmpty.Enabled = lines == 0;
        itm_MonitorItem.Show(Owner.GetOrAdd<AssetLoader>(), player, hidesButton: true);
        if (player.userID == UserManager.instance.userId) itm_MonitorItem.ShowSelfBG();
        base.UpdateUI();
    }

    private void Fill(SceneObject row, InGameManager.ScoreData score)
    {
        row.GetAllInChildren(texts);
        if (texts.Count < 3) return;
        string stars = "";
        // A rank of 5 gives three stars; a rank of 0 gives none and brings in the black star
        // below.
        for (int i = 0; i < int.Min(score.rank, MAX_RANK); i++) stars += GetString("STR_Star");
        texts[0].Content = GetString("STR_Rank", stars, score.rank > 0 ? "" : GetString("STR_BlackStar"));
        texts[1].Content = score.isViewCount ? $"{score.scoreName} x {score.count}" : score.scoreName ?? "";
        texts[2].Content = score.addScore.ToString();
    }
}
