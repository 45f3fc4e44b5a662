/*
 * Opens the pages of the system context over a running game and checks their look, their answers
 * to keys and their hold on the input below. Two further tests use the same harness for a web view
 * and for a list of rewards. Each test brings the game to a page with Reach, opens a dialog, and
 * waits in Open until that dialog is on top and the context is idle. Answers come back through the
 * callback given to OpenSystemPage, which stores the name of the closing event. The GameWorld
 * belongs to one test and is disposed after it.
 */
using static Harness.GameWorld;

namespace ClientTests.App;

public sealed class SystemDialogTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(null, "Please note", false)]
    [InlineData("A title", "A title", false)]
    [InlineData(PageManager.ERR_DIALOG_MSG, "Something went wrong", true)]
    [InlineData(PageManager.ERR_TIMEOUT_MSG, "Something went wrong", true)]
    public void MessagesAndErrorsLookDifferent(string look, string title, bool isError)
    {
        Reach("TitleTop");
        // The text holds braces and quotes on purpose: it has to be shown as it stands and not be
        // taken for a format string.
        PageManager.instance.OpenSystemPage("SystemMessage", null, "{ \"code\": 1 }", look);
        var dialog = Open<CommonDialog>(PageManager.instance.systemContext);
        Assert.Equal(("{ \"code\": 1 }", title, isError), (dialog.txt_Message.Content, dialog.txt_Title.Content, dialog.go_ErrorSign.ActiveSelf));
        Assert.False(dialog.btn_News.Owner.ActiveSelf);
        Assert.False(dialog.btn_Twitter.Owner.ActiveSelf);
    }

    /// <summary>
    /// A blank line parts title and message. Without one, only a short question moves into the
    /// title and leaves the message empty; a statement, or a question as long as the last one,
    /// stays in the message under "One moment".
    /// </summary>
    [Theory]
    [InlineData("Sell it?", "Sell it?", "")]
    [InlineData("Sell it?\n\nIt is gone then.", "Sell it?", "It is gone then.")]
    [InlineData("It is sold.", "One moment", "It is sold.")]
    [InlineData("Are you quite sure that you want to sell it, now and for ever?", "One moment", "Are you quite sure that you want to sell it, now and for ever?")]
    public void AShortQuestionIsTheTitle(string text, string title, string message)
    {
        Reach("TitleTop");
        PageManager.instance.OpenSystemYesNo(text);
        var dialog = Open<CommonDialog>(PageManager.instance.systemContext);
        Assert.Equal((title, message), (dialog.txt_Title.Content, dialog.txt_Message.Content));
    }

    /// <summary>
    /// The back key has to give the answer that commits the player to nothing: No where there is
    /// one, Cancel where that exists too, and Ok on pages that only inform.
    /// </summary>
    [Theory]
    [InlineData("SystemMessage", PageEvent.Ok)]
    [InlineData("SystemEffectMessage", PageEvent.Ok)]
    [InlineData("SystemYesNo", PageEvent.No)]
    [InlineData("SystemConfirm", PageEvent.No)]
    [InlineData("SystemYesNoCancel", PageEvent.Cancel)]
    [InlineData("NoticeWebView", PageEvent.Ok)]
    public void TheBackKeyChangesNothing(string page, string answer)
    {
        Begin();
        Reach("CreateUser");
        string closedBy = "";
        PageManager.instance.OpenSystemPage(page, ev => closedBy = ev.name, "");
        Open<PageBase>(PageManager.instance.systemContext).SendEvent(PageManager.BACK_KEY_EVENT);
        Until(() => closedBy != "", "the answer");
        Assert.Equal(answer, closedBy);
    }

    /// <summary>
    /// The rows show where the selection starts. SystemYesNo starts on Yes, so Enter alone accepts
    /// and Left leads to No. SystemConfirm starts on No, so it takes Right before Enter to accept,
    /// and Left takes that back.
    /// </summary>
    [Theory]
    [InlineData("SystemYesNo", PageEvent.Yes, Key.Enter)]
    [InlineData("SystemYesNo", PageEvent.No, Key.Left, Key.Enter)]
    [InlineData("SystemConfirm", PageEvent.No, Key.Enter)]
    [InlineData("SystemConfirm", PageEvent.Yes, Key.Right, Key.Enter)]
    [InlineData("SystemConfirm", PageEvent.No, Key.Right, Key.Left, Key.Enter)]
    public void EnterLosesNothingUnlessThePlayerChoosesIt(string page, string answer, params Key[] keys)
    {
        Begin();
        Reach("CreateUser");
        string closedBy = "";
        PageManager.instance.OpenSystemPage(page, ev => closedBy = ev.name, "");
        Open<PageBase>(PageManager.instance.systemContext);
        // Keys are pressed only after the block on input has ended, since the dialog is to be seen
        // before it can be answered.
        Until(() => !UISystemManager.instance.isSystemBlocking, "a look at it");
        foreach (var key in keys)
        {
            // The key stays down for one whole frame, so that the game sees it. The frames run by
            // the next press or by Until then see it released.
            Input.Press(key);
            Frame();
            Input.Release(key);
        }
        Until(() => closedBy != "", "the answer");
        Assert.Equal(answer, closedBy);
    }

    /// <summary>Nobody has asked for it, so the player may be typing.</summary>
    [Fact]
    public void AMessageTakesTheKeysFromTheFieldBelow()
    {
        Begin();
        Reach("CreateUser");
        var field = PageManager.instance.normalContext.FindPage<CreateUser>().input;
        // The field isn't selected here, so the page must have given it the keys by itself, and
        // the typed text must replace the offered name.
        Input.Type("Rob");
        Frame();
        PageManager.instance.OpenSystemMessage("The connection was lost");
        Open<CommonDialog>(PageManager.instance.systemContext);
        // If the field still had the keys, it would now read "Robin".
        Input.Type("in");
        Frame();
        Assert.Equal("Rob", field.Text);
    }

    [Fact]
    public void AWebPageStaysInItsWindow()
    {
        Begin();
        Reach("CreateUser");
        Screen.Resize(1334, 750);
        PageManager.instance.OpenSystemNoticeWebView("about:blank", "News");
        var view = Open<CommonWebView>(PageManager.instance.systemContext).webViewObject;
        var margins = view.Margins;
        // The screen shrinks to exactly half in both directions, so each margin has to halve as
        // well. The three frames let the view follow, and a distance below 2 leaves room for
        // rounding.
        Screen.Resize(667, 375);
        for (int i = 0; i < 3; i++) Frame();
        Assert.True(Vector4.Distance(margins / 2, view.Margins) < 2, $"{margins} became {view.Margins}.");
    }

    [Fact]
    public void RewardsWithoutARowLeaveNoGap()
    {
        Begin();
        Reach("CreateUser");
        var ev = PageEvent.Get();
        ev.strings.Add("Yours");
        // Four rewards go in, but experience gets no row, so three are expected. It stands second
        // to show that the rows after it move up.
        ev.objects.Add(new CommonRewardConfirm.IData[]
        {
            new Reward(RewardType.Money, 0, 200, "Coins"), new Reward(RewardType.UserExp, 0, 50, "Experience"),
            new Reward(RewardType.Title, 5, 1, "Storm runner"), new Reward(RewardType.Item, ItemIds.Log, 3, "Log"),
        });
        PageManager.instance.normalContext.Change("PresentRewardConfirm", ev);
        PageEvent.Release(ref ev);
        var list = Open<CommonRewardConfirm>(PageManager.instance.normalContext).dynamicElements;
        var rows = new System.Collections.Generic.List<DynamicElementBase>();
        list.Content.Owner.GetAllInChildren(rows);
        // The children needn't come in the order on the screen, so they are sorted from the
        // highest Y down, which is from top to bottom.
        rows.Sort(static (a, b) => b.Transform.LocalPosition.Y.CompareTo(a.Transform.LocalPosition.Y));
        // Only rows with an icon are waited for; the row of the title is of another type and is
        // skipped here.
        Until(() => rows.OfType<RewardListIconItem>().All(static row => row.img_ItemImage.Enabled), "the icons");
        Assert.Equal(["Coins x200", "Storm runner", "Log x3"], rows.Select(static row => row switch
        {
            RewardListIconItem icon => $"{icon.txt_ItemName.Content} {icon.txt_NumText.Content}",
            RewardListTitleItem title => title.txt_ItemName.Content,
            _ => "?",
        }));
        // Rows start at 5 and follow each other at steps of 85. A gap left for the experience
        // would put "Storm runner" at 175 instead of 90.
        Assert.Equal([5, 90, 175], Enumerable.Range(0, 3).Select(i => list.elements.datas[i].rect.Y));
        // All of them fit the window.
        Assert.True(list.viewportSize.Y >= list.elements.datas[2].rect.YMax);
    }

    /// <summary>
    /// Being found isn't enough: the page must also be the last in the hierarchy and the context no
    /// longer busy, or input sent to it could come too early. The condition has checked the type,
    /// so the cast holds. With PageBase as T, whichever page is on top will do.
    /// </summary>
    private static T Open<T>(PageContextBase context) where T : PageBase
    {
        Until(() => context.FindPage<T>() != null && !context.isBusyTotal && context.hierarchy.last.page is T, typeof(T).Name);
        return (T)context.hierarchy.last.page;
    }

    private sealed record Reward(RewardType rewardType, int rewardId, int rewardNum, string rewardText) : CommonRewardConfirm.IData
    {
        /// <summary>
        /// For a title the reward's id is also the id of the title, as with 5 for "Storm runner".
        /// </summary>
        public int titleId => rewardId;
    }
}
