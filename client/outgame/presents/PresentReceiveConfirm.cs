/*
 * Builds one text from the server's answer when the page opens, a line for each result, and plays
 * the sound of receiving when the page starts.
 */
using proto;

namespace Game;

/// <summary>Lists the presents that the player has just received. The opening event carries the server's answer.</summary>
public partial class PresentReceiveConfirm : Page
{
    [Saved] public TextEx text;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        // With any other event the text keeps what it had.
        if (ev?.objects is { count: 1 } && ev.GetObject(0) is GetPresentReceiveData answer) text.Content = Describe(answer);
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        GameUtility.PlaySE2D(SOUND_ID.SE_RecvRewardPresent);
        base.OnPageStart();
    }

    private string Describe(GetPresentReceiveData answer)
    {
        var lines = new List<string>();
        // This notice stands above the results.
        if (answer.not_get > 0) lines.Add(GetString("MESSAGE_NOT_GET"));
        foreach (var result in answer.results ?? [])
        {
            bool isOne = result.type is PresentBoxReceiveRewardType.CharModel or PresentBoxReceiveRewardType.Title;
            // A model or title counts at least once, so a num of 0 is shown as 1; other types keep
            // their number.
            int count = isOne ? int.Max(result.num, 1) : result.num;
            lines.Add(GetString("MESSAGE_FORMAT", StringContainer.GetText("PresentBoxReceiveItemName", (int)result.type), count.ToString()));
        }
        return string.Join('\n', lines);
    }
}
