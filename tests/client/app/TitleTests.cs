/*
 * Plays whole journeys through the title page against servers run by the harness: a new name,
 * damaged or locked files, games with friends, moving an account, maintenance and the back key.
 * Most tests follow one pattern: Reach waits for a page, Take or Tap sends an event, Until runs
 * the game up to a condition, and Answer closes a dialog. A further game.Start stands for the next
 * launch and finds the files that the previous one saved. The hooks of ThisGame and OtherGame are
 * static, so a test sets them before the step that reads them.
 */
using System.IO;
using static Harness.GameWorld;

namespace ClientTests.App;

/// <summary>The way of a new player from the title to a name, with every tap on it.</summary>
public sealed class TitleTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewPlayerGetsANameThatIsKept()
    {
        Begin();
        // Kept to show later that the first download led to the name page within the same run.
        var begun = Main.instance;
        Reach("CreateUser");
        Assert.Same(begun, Main.instance); // without a restart, which would take seconds
        var page = PageManager.instance.normalContext.FindPage<CreateUser>();
        string offered = page.input.Text;
        Assert.InRange(offered.Length, 1, Limits.UserName);
        // Without a name there is nothing to send, so the button must be off.
        page.input.Text = "";
        Assert.False(page.button.Interactable);

        // Half of the last character would not fit.
        page.input.Text = "Marisol Day🌴";
        // After 11 letters comes a character of two UTF-16 units. Cutting between them would leave
        // half a pair, so the field has to drop both.
        Assert.Equal("Marisol Day", page.input.Text);

        page.input.Text = "Admin";
        Take(CreateUser.CreateEvent);
        Until(() => TopPage == "SystemMessage", "the refusal");
        Assert.Contains("don't allow", Message);
        Answer("SystemMessage", PageEvent.Ok);
        // The refusal leads back to the same page, whose field and button are used again below.
        Reach("CreateUser");

        // A name that looks like a placeholder would be replaced, or would throw, if a message
        // containing it were formatted once more.
        page.input.Text = "{0}";
        // With this set, the page asks before it creates the player, and the question quotes the
        // name.
        page.isConfirmCreateUserName = true;
        Take(CreateUser.CreateEvent);
        Until(() => TopPage == "SystemYesNo", "the question");
        Assert.Contains("{0}", Message);
        Answer("SystemYesNo", PageEvent.Yes);
        ReachHome();
        Assert.Equal("{0}", UserManager.instance.userName);

        game.Start();
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        // The name is empty after the start and comes only with the server's answer, so it can't
        // be compared at once.
        Until(() => UserManager.instance.userName != "", "the player");
        Assert.Equal("{0}", UserManager.instance.userName);
    }

    /// <summary>His old one is whole, and can be reached again with the file from a backup.</summary>
    [Fact]
    public void NobodyBecomesANewPlayerWithoutAWord()
    {
        BeginAtHome("Maren");
        Preferences.Save();
        string folder = Engine.Files.PrivateFolder;
        // The copies are cut off as well, since an intact one could be read in place of the first
        // file.
        foreach (string copy in Engine.Files.List(folder, "preferences.json")) Engine.Files.Write(copy, "{ \"cut");
        // No has to come first: it quits and leaves the files as they are, so the second start
        // asks again. After Yes the game goes on to the title with empty preferences.
        foreach (string answer in new[] { PageEvent.No, PageEvent.Yes })
        {
            game.Start();
            Until(() => TopPage == "SystemConfirm", "the question");
            Assert.Contains(folder, Message);
            Answer("SystemConfirm", answer);
            Until(() => Runtime.IsQuitting || TopPage == "TitleTop", "what follows");
            Assert.Equal(answer == PageEvent.No, Runtime.IsQuitting);
            Assert.Contains("start empty", LoggedErrors.TakeOne());
        }
        Begin();
        Reach("CreateUser");
        // The damaged content is kept unchanged under another name, so nothing that might be
        // recovered is lost by saying Yes.
        Assert.Equal("{ \"cut", Engine.Files.ReadText(Path.Combine(folder, "preferences.json.damaged")));
    }

    /// <summary>He must neither become a new player nor delete anything.</summary>
    [Theory]
    [InlineData("preferences.json"), InlineData("settings.json")]
    public void WhoseFilesAreHeldByAnotherProgramReadsThat(string held)
    {
        BeginAtHome("Maren");
        Preferences.Save();
        // FileShare.None makes every further attempt to open the file fail while this handle
        // lives. The copy is held too, so that it can't step in for the file.
        using (File.Open(Path.Combine(Engine.Files.PrivateFolder, held), FileMode.Open, FileAccess.Read, FileShare.None))
        using (File.Open(Path.Combine(Engine.Files.PrivateFolder, held + ".copy"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            game.Start();
            Until(() => TopPage == "SystemMessage", "the message");
            Assert.Contains("Another program", Message);
            Answer("SystemMessage", PageEvent.Ok);
            Until(() => Runtime.IsQuitting, "the end");
            // Only unreadable preferences are logged as a start without data; for the settings no
            // such entry is expected.
            if (held == "preferences.json") Assert.Contains("start empty", LoggedErrors.TakeOne());
        }
        // Both handles are closed by now. The same files must load again, which shows that the
        // failed start neither replaced nor emptied them.
        game.Start();
        Reach("TitleTop");
        Assert.Equal("Maren", PlayerPrefsWrapper.GetUserName());
    }

    /// <summary>A cloud has replaced settings.json by that of another computer. The old player isn't lost, even if a new one is begun.</summary>
    [Theory]
    [InlineData(PageEvent.No), InlineData(PageEvent.Yes)]
    public void APlayerWhoseKeysWereReplacedIsThereAgainWithTheRightOnes(string answer)
    {
        BeginAtHome("Maren");
        Preferences.Save();
        string keys = Path.Combine(Engine.Files.PrivateFolder, "settings.json");
        byte[] right = Engine.Files.Read(keys);
        // The new file is well formed but holds another key, so the preferences saved before can't
        // be read with it.
        Engine.Files.Write(keys, "{ \"cipher-key\": \"01234567890123456789012345678901\" }");
        game.Start();
        Until(() => TopPage == "SystemConfirm", "the question");
        Assert.Contains("settings.json", Message);
        Answer("SystemConfirm", answer);
        if (answer == PageEvent.No) Until(() => Runtime.IsQuitting, "the end");
        else
        {
            Begin();
            Reach("CreateUser");
        }
        // This is the risky moment: the game runs with the wrong key and without the old player's
        // data, and saving must not write over what Maren has. It is done after both answers.
        Preferences.Save();

        Engine.Files.Write(keys, right);
        game.Start();
        Reach("TitleTop");
        Assert.Equal("Maren", PlayerPrefsWrapper.GetUserName());
    }

    /// <summary>This includes the request for the player's data, which is sent while the answer to the log-in is handled.</summary>
    [Fact]
    public void NothingCanBePressedWhileAnAnswerIsOnItsWay()
    {
        BeginAtHome();
        game.Start();
        Reach("TitleTop");
        // Holds back the server's answer until the test completes it, so the state in between can
        // be looked at for as long as needed.
        var answer = new System.Threading.Tasks.TaskCompletionSource();
        bool isAsked = false;
        // Null lets a request through untouched, so the log-in is answered normally and only the
        // request that follows it is delayed.
        game.Faults.Spoil = method => method.Contains("DiffResultAll") ? AnswerLate : null;
        Tap(TitleTop.AutoLoginEvent);
        Until(() => isAsked, "the question for the player's data");
        // Several frames pass, because a block lifted between the two requests might show only a
        // little later.
        for (int i = 0; i < 10; i++) Frame();
        Assert.True(PageManager.instance.isBlocking);
        Assert.True(Sending.instance.root.ActiveSelf);
        answer.SetResult();
        ReachHome();

        async System.Threading.Tasks.Task AnswerLate(Microsoft.AspNetCore.Http.HttpContext http, byte[] body)
        {
            // Set before the wait, so the test knows that the request has arrived while its answer
            // is still open. Afterwards the server's own body is sent unchanged.
            isAsked = true;
            await answer.Task;
            await http.Response.Body.WriteAsync(body);
        }
    }

    [Fact]
    public void AGuestFindsHisHostWhereverThatHasStartedAgain()
    {
        string host = "http://127.0.0.1:1/";
        // The lambda reads the variable anew at each call. The assignment further down therefore
        // changes the host's answer without a new hook.
        ThisGame.AskHost = () => new() { ["login-address"] = host };
        Begin();
        Answer("SystemMessage", PageEvent.Ok); // nobody is there
        Reach("TitleTop");
        // From here on the host names the address where the servers really listen, and the next
        // log-in has to ask for it again.
        host = game.Servers.Address;
        Tap(TitleTop.AutoLoginEvent);
        Reach("CreateUser");
    }

    /// <summary>His program stayed open meanwhile, and needs no new invitation.</summary>
    [Fact]
    public void AGuestWhoseHostHasTakenAnotherGameReadsThatHeNeedsIt()
    {
        // An empty answer from the host is enough to make this game a guest's.
        ThisGame.AskHost = static () => [];
        (ThisGame.Date, game.Servers.Login.Date) = ("1798700365", "1798700366");
        Begin();
        Until(() => TopPage == "SystemMessage", "the message");
        Assert.Contains("another version than yours", Message);
        // Now both sides agree. There is no game.Start here: the running program has to get in
        // with its next attempt.
        game.Servers.Login.Date = ThisGame.Date;
        Answer("SystemMessage", PageEvent.Ok);
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        Reach("CreateUser");
    }

    /// <summary>His friend's game comes first, whatever has happened to the connection.</summary>
    [Theory]
    [InlineData(false, "10.0.0.2/ABCDEFGHJK", "Stop hosting"), InlineData(false, "isn't on a network", "Stop hosting"), InlineData(true, "your friend's game", "My own game")]
    public void TheTitleOfAGameWithFriendsLeadsToTheOwnOne(bool isGuest, string note, string label)
    {
        string next = null;
        // Only notes which game is wanted and never answers, so no other game is started.
        OtherGame.Prepare = (wanted, _) => next = wanted;
        if (isGuest) ThisGame.AskHost = static () => [];
        else (ThisGame.IsHost, ThisGame.Invitation) = (true, note.Contains('/') ? note : "");
        Reach("TitleTop");
        var title = PageManager.instance.normalContext.FindPage<TitleTop>();
        Assert.Contains(note, title.txt_TogetherNote.Content);
        Assert.Equal((label, note.Contains('/')), (title.txt_OwnGame.Content, title.go_CopyInvitation.ActiveSelf));
        Take(TitleTop.ChangeGameEvent);
        // Only the host is asked before he leaves; a guest changes at once.
        if (!isGuest) Answer("SystemConfirm", PageEvent.Yes);
        Until(() => next == OtherGame.Own, "the own game");
    }

    /// <summary>Below "Not now" lies "Play with friends".</summary>
    [Fact]
    public void ADoubleClickThatDeclinesTheTermsOpensNothingElse()
    {
        OtherGame.Prepare = static (_, _) => { };
        Reach("TitleTop");
        Take(TitleTop.AutoLoginEvent);
        Until(static () => SceneObject.Find("Agreement") != null, "the agreement");
        DoubleTap(TitleTop.AgreeNoEvent);
        // A page opened by the second click would need some frames to appear. Without this wait
        // the check could pass before that.
        Until(static () => PageSystemManager.isStable, "the end of a page change");
        Assert.Equal("TitleTop", TopPage);
    }

    [Fact]
    public void AFriendEntersTheInvitationOnTheTitle()
    {
        string started = "";
        // Stands in for the start of another game. An answer with text is a refusal to be shown to
        // the player, and null means that the game can begin.
        OtherGame.Prepare = (game, onAnswer) =>
        {
            started = game;
            onAnswer(game.Contains("WRONG") ? "There is no such game." : null);
        };
        Reach("TitleTop");
        Take(TitleTop.ToTogetherEvent);
        Reach("Together");
        var input = PageManager.instance.normalContext.FindPage<Together>().invitation;
        input.Text = "10.0.0.2/WRONG";
        Take(Together.JoinEvent);
        Until(() => TopPage == "SystemMessage", "the refusal");
        Assert.EndsWith("There is no such game.", Message);
        Answer("SystemMessage", PageEvent.Ok);

        Reach("Together");
        input.Text = " --join=10.0.0.2 / RIGHT";
        Take(Together.JoinEvent);
        Until(() => started.Contains("RIGHT"), "the new start");
        Assert.Equal("--join=10.0.0.2/RIGHT", started);

        // He comes back another day.
        game.Start();
        OtherGame.Prepare = static (_, _) => { };
        Reach("TitleTop");
        Take(TitleTop.ToTogetherEvent);
        Reach("Together");
        // The invitation outlives the restart and is offered without the option in front of it.
        Assert.Equal("10.0.0.2/RIGHT", PageManager.instance.normalContext.FindPage<Together>().invitation.Text);
    }

    /// <summary>Each game has files of its own, and the old one is gone before the next one begins.</summary>
    [Fact]
    public void TheNextGameBeginsInTheSameProgram()
    {
        BeginAtHome("Maren");
        game.Start();
        string own = Engine.Files.PrivateFolder;
        OtherGame.Prepare = (wanted, onAnswer) =>
        {
            // The routine is handed over to run between the end of the old game and the start of
            // the next. It is set before onAnswer, which lets the change go ahead.
            Reset.Between = Enter(wanted == OtherGame.Own);
            onAnswer(null);
        };
        Reach("TitleTop");
        Take(TitleTop.ToTogetherEvent);
        Reach("Together");
        Take(Together.JoinEvent);
        Until(static () => ThisGame.IsGuest && TopPage == "TitleTop", "the friend's game");
        // The friend's folder is new, so no name may have come along from the own game.
        Assert.Equal("", PlayerPrefsWrapper.GetUserName());
        Take(TitleTop.ChangeGameEvent);
        Until(static () => !ThisGame.IsGuest, "the way back");
        ReachHome();
        Assert.Equal("Maren", UserManager.instance.userName);

        // The order matters: preferences are saved while the folder is still that of the game
        // being left. If the folder changed first, one game's data would land among the other's
        // files. Without AskHost the game is nobody's guest, which ends the wait for the way back.
        System.Collections.IEnumerator Enter(bool isOwn)
        {
            Assert.False(Main.isValid);
            Preferences.Save();
            yield return null;
            Engine.Files.PrivateFolder = isOwn ? own : own + "/friend";
            ThisGame.AskHost = isOwn ? null : () => new() { ["login-address"] = game.Servers.Address };
        }
    }

    [Fact]
    public void AnAccountMovesToAnotherDevice()
    {
        Begin();
        Reach("CreateUser");
        Take(CreateUser.CreateEvent);
        ReachHome();
        // Noted now, because the game's data is deleted below and the moved account has to be
        // recognised by them.
        int player = UserManager.instance.userId;
        string name = UserManager.instance.userName;

        PageManager.instance.normalContext.Change("AccountInherit");
        Reach("AccountInherit");
        Take(AccountInherit.IssueInheritIDEvent);
        var issued = PageManager.instance.normalContext.FindPage<AccountInherit>();
        Until(() => TopPage == "SystemMessage", "the code");
        string code = issued.txt_Code.Content;
        Assert.Contains(code, Message);
        Answer("SystemMessage", PageEvent.Ok);
        Take(AccountInherit.CopyCodeEvent);
        Assert.Equal(code, Window.Clipboard);

        // As on another device, or on one whose data has been deleted. The player has already begun there before he thinks of his old account.
        PlayerPrefsWrapper.DeleteGame();
        game.Start();
        Reach("TitleTop");
        Tap(TitleTop.AutoLoginEvent);
        Reach("CreateUser");
        Take(Page.ToBackEvent);
        Reach("TitleTop");
        Take(TitleTop.ToAccountInheritBeforeEvent);
        Reach("AccountInherit");
        Take(AccountInherit.InputInheritIDEvent);
        // The field is still empty, so the first attempt only brings a message. The wrong code
        // after it is refused in the same way.
        Answer("SystemMessage", PageEvent.Ok);
        var input = PageManager.instance.normalContext.FindPage<AccountInherit>().cmp_InheritIDInput;
        input.Text = "wrong";
        Take(AccountInherit.InputInheritIDEvent);
        Answer("SystemMessage", PageEvent.Ok);
        // Codes are accepted in lower case and with spaces around them.
        input.Text = $" {code.ToLowerInvariant()} "; // typed by hand
        Take(AccountInherit.InputInheritIDEvent);
        Until(() => TopPage == "SystemMessage", "the welcome");
        Assert.Contains("Welcome back", Message);
        // Taken before the welcome is closed, because closing it restarts the game. A changed
        // instance is the sign that the old one is gone.
        var old = Main.instance;
        Answer("SystemMessage", PageEvent.Ok);
        Until(() => Main.isValid && Main.instance != old, "a new start");

        ReachHome();
        Assert.Equal(player, UserManager.instance.userId);

        // Now there is somebody whom another account would replace.
        game.Start();
        Reach("TitleTop");
        Take(TitleTop.ToAccountInheritBeforeEvent);
        Reach("AccountInherit");
        // Nobody was issued this code, and still the question comes, so the player is asked before
        // the code is judged.
        PageManager.instance.normalContext.FindPage<AccountInherit>().cmp_InheritIDInput.Text = "ANOTHER";
        Take(AccountInherit.InputInheritIDEvent);
        Until(() => TopPage == "SystemConfirm", "the question");
        Assert.StartsWith($"Replace {name}?", Message);
        Answer("SystemConfirm", PageEvent.No);
        Reach("TitleTop");
    }

    [Theory]
    [InlineData(TitleTop.AutoLoginEvent)]
    [InlineData(TitleTop.ToAccountInheritBeforeEvent)]
    public void MaintenanceLeadsToTheNewsAndBack(string sends)
    {
        // Counts as having agreed to both texts already; otherwise the agreement would come
        // between the tap and the message.
        PlayerPrefsWrapper.RegisterTosVersion(new Version(9, 0, 0));
        PlayerPrefsWrapper.RegisterPrivacyPolicyVersion(new Version(9, 0, 0));
        // The braces have to reach the player as they are, so this text must not be used as a
        // format.
        game.Servers.Login.Maintenance = "Until {tomorrow}";
        Reach("TitleTop");
        Take(sends);
        Until(() => TopPage == "SystemMessage", "the message");
        Assert.EndsWith("\nUntil {tomorrow}", Message);
        Answer("SystemMessage", CommonDialog.ToNewsEvent);
        Answer("NoticeWebView", PageEvent.Ok);
        Until(() => TopPage == "TitleTop" && PageSystemManager.isStable, "the title");
        // The way through the news must bring the title's contents back at full opacity, or the
        // player would face a faded page.
        Assert.Equal(1, PageManager.instance.normalContext.FindPage<TitleTop>().cvs_Under.Alpha);

        game.Servers.Login.Maintenance = null;
        Take(TitleTop.ToAccountInheritBeforeEvent);
        Reach("AccountInherit");
    }

    /// <summary>
    /// Each press closes one layer: first the text of the terms, then the agreement around it. With
    /// nothing left to close, the third press asks whether to quit, and the fourth declines that
    /// question, so the game goes on.
    /// </summary>
    [Fact]
    public void TheBackKeyClosesWhatIsOpen()
    {
        Reach("TitleTop");
        var title = PageManager.instance.normalContext.FindPage<TitleTop>();
        Take(TitleTop.AutoLoginEvent);
        Until(() => title.go_TosAndPolicyRoot.ActiveSelf, "the agreement");
        Take(TitleTop.ShowTosEvent);
        Assert.True(title.go_Tos.ActiveSelf);
        Back();
        Assert.False(title.go_Tos.ActiveSelf);
        Back();
        Assert.False(title.go_TosAndPolicyRoot.ActiveSelf);
        Assert.Equal(1, title.cvs_Under.Alpha);
        Back();
        Until(() => TopPage == "SystemYesNo" && PageManager.instance.systemContext is { isBusyTotal: false }, "the question");
        Back();
        Until(() => TopPage == "TitleTop", "the title");
        Assert.False(Runtime.IsQuitting);

        static void Back()
        {
            // A press during a block would be lost. After the release one more frame runs, so that
            // the next call counts as a new press and not as the same one held down.
            Until(() => !UISystemManager.instance.isSystemBlocking, "a quiet moment");
            Input.Press(Key.Escape);
            Runtime.Frame();
            Input.Release(Key.Escape);
            Runtime.Frame();
        }
    }

    /// <summary>The title of the open dialog, and its text.</summary>
    private static string Message
    {
        // A short question is shown as the title and longer text as the message, so both are
        // joined for the tests to search. A CommonDialog must be open, which is why callers first
        // wait for the page by its name.
        get
        {
            var dialog = PageManager.instance.systemContext.FindPage<CommonDialog>();
            return dialog.txt_Title.Content + "\n" + dialog.txt_Message.Content;
        }
    }
}
