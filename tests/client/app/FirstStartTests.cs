using Fault = Harness.Faults.Fault;

namespace ClientTests.App;

/// <summary>The way of a new player from the title to his name, with everything that can go wrong on it.</summary>
public sealed class FirstStartTests : IDisposable
{
    private readonly GameWorld game = new(downloads: true);

    public void Dispose() => game.Dispose();

    /// <summary>Whatever a server does wrong, the player is told and can try again.</summary>
    [Theory]
    [InlineData("gatein"), InlineData("login"), InlineData("CreateAccount"), InlineData("Connect"), InlineData("GetOnceDiffResultAll")]
    public void EveryFailedRequestLeadsBackToTheTitle(string method)
    {
        Agree();
        Fault[] troubles = [Faults.Missing, Faults.Foreign, Faults.Cut, static async (http, _) => http.Response.StatusCode = 500];
        foreach (var trouble in troubles)
        {
            bool isSpoilt = false;
            game.Faults.Spoil = asked => (isSpoilt |= asked.Equals(method, StringComparison.OrdinalIgnoreCase)) ? trouble : null;
            GameWorld.Tap(TitleTop.AutoLoginEvent);
            GameWorld.Until(static () => GameWorld.TopPage is "SystemMessage" or "CreateUser", "the refusal");
            if (!isSpoilt) break; // the account was made all the same, so nobody asks for it again
            GameWorld.Answer("SystemMessage", PageEvent.Ok);
            GameWorld.Reach("TitleTop");
        }
        game.Faults.Spoil = null;
        if (GameWorld.TopPage == "TitleTop") GameWorld.Tap(TitleTop.AutoLoginEvent);
        DownloadAndName();
    }

    [Fact]
    public void ADownloadThatFailsGoesOnWhenThePlayerWants()
    {
        Agree();
        game.FileFaults.Spoil = static _ => Faults.Missing;
        GameWorld.Tap(TitleTop.AutoLoginEvent);
        GameWorld.Reach("SystemMessage"); // no catalogue
        GameWorld.Tap(PageEvent.Ok);
        GameWorld.Reach("TitleTop");

        game.FileFaults.Requests.Clear();
        game.FileFaults.Spoil = static path => path.Length > 20 ? Damaged : null;
        GameWorld.Tap(TitleTop.AutoLoginEvent);
        GameWorld.Answer("SystemMessage", PageEvent.Ok);
        GameWorld.Reach("SystemYesNo");
        Assert.InRange(game.FileFaults.Requests.Count, 3, 50); // the player is asked before each of the hundreds has failed
        Assert.Equal(0, PageManager.instance.normalContext.FindPage<StartUp>().progressBar.Value); // nothing of it could be kept
        game.FileFaults.Spoil = null;
        GameWorld.Tap(PageEvent.Yes);
        GameWorld.Reach("CreateUser");

        static System.Threading.Tasks.Task Damaged(Microsoft.AspNetCore.Http.HttpContext http, byte[] answer)
        {
            answer[^1]++;
            return http.Response.Body.WriteAsync(answer).AsTask();
        }
    }

    /// <summary>The host's router lets only the log-in through. To unpack the game again, as others are told, wouldn't help.</summary>
    [Fact]
    public void AGuestWhoGetsNoFilesReadsThatNobodyAnswers()
    {
        ThisGame.AskHost = static () => [];
        Agree();
        game.FileFaults.Spoil = static _ => Faults.Missing;
        GameWorld.Tap(TitleTop.AutoLoginEvent);
        GameWorld.Reach("SystemMessage");
        Assert.Contains("didn't answer", PageManager.instance.systemContext.FindPage<CommonDialog>().txt_Message.Content);
    }

    [Fact]
    public void TheProgressOfADownloadNeverMovesBack()
    {
        Agree();
        var asked = new System.Collections.Concurrent.ConcurrentDictionary<string, bool>();
        game.FileFaults.Spoil = path => path.Length > 20 && asked.TryAdd(path, true) && asked.Count % 9 == 0 ? Faults.Cut : null;
        GameWorld.Tap(TitleTop.AutoLoginEvent);
        GameWorld.Answer("SystemMessage", PageEvent.Ok);
        StartUp page = null;
        GameWorld.Until(() => (page = PageManager.instance.normalContext.FindPage<StartUp>()) != null, "the download");
        float progress = 0;
        GameWorld.Until(() =>
        {
            Assert.True(page.progressBar.Value >= progress);
            progress = page.progressBar.Value;
            return GameWorld.TopPage == "CreateUser";
        }, "the end of the download");
        Assert.True(progress > 0.9f);
    }

    [Fact]
    public void ANameIsSentOnceHoweverOftenThePlayerTaps()
    {
        GameWorld.Begin();
        Download();
        int asked = 0;
        game.Faults.Spoil = method =>
        {
            if (method != "CreateUser") return null;
            asked++;
            return Faults.Delay(TimeSpan.FromSeconds(0.3));
        };
        GameWorld.Take(CreateUser.CreateEvent);
        GameWorld.Until(() => asked > 0, "the request");
        for (int i = 0; i < 3; i++) GameWorld.Tap(CreateUser.CreateEvent);
        GameWorld.ReachHome();
        Assert.Equal(1, asked);
    }

    /// <summary>At each moment of the first start the program may be ended: the next start leads to a name all the same.</summary>
    [Fact]
    public void ThePlayerCanStopAtAnyMoment()
    {
        Agree();
        GameWorld.Tap(TitleTop.AutoLoginEvent);
        var chance = new Random(7);
        for (int i = 0; i < 12; i++)
        {
            int frames = chance.Next(5, 150);
            for (int frame = 0; frame < frames; frame++) GameWorld.Frame();
            game.Start(isKilled: true);
            GameWorld.Reach("TitleTop");
            GameWorld.Tap(TitleTop.AutoLoginEvent);
        }
        DownloadAndName();
    }

    /// <summary>The keys alone lead to a name: the field has them from the beginning.</summary>
    [Fact]
    public void ANameNeedsNoMouse()
    {
        GameWorld.Begin();
        Download();
        Press(Key.Escape);
        GameWorld.Reach("TitleTop");
        Assert.Equal(1, PageManager.instance.normalContext.FindPage<TitleTop>().cvs_logo.Alpha); // hidden by the download
        GameWorld.Take(TitleTop.AutoLoginEvent);
        GameWorld.Reach("CreateUser");
        PageManager.instance.normalContext.FindPage<CreateUser>().isConfirmCreateUserName = true;
        Input.Type("  ");
        Press(Key.Enter);
        Assert.Equal("CreateUser", GameWorld.TopPage);
        Input.Type("Robin");
        Press(Key.Enter);
        GameWorld.Answer("SystemYesNo", PageEvent.No);
        GameWorld.Reach("CreateUser");
        Press(Key.Enter);
        GameWorld.Answer("SystemYesNo", PageEvent.Yes);
        GameWorld.ReachHome();
        Assert.Equal("Robin", UserManager.instance.userName);
    }

    /// <summary>Arrow keys that are pressed in a document don't choose what Enter answers afterwards, and neither does an earlier answer.</summary>
    [Fact]
    public void TheTermsAreAgreedToByEnterUnlessTheArrowKeysChooseOtherwise()
    {
        GameWorld.Reach("TitleTop");
        Ask();
        Press(Key.Left, Key.Enter);
        Assert.Null(SceneObject.Find("Agreement"));
        Ask();
        GameWorld.Tap(TitleTop.ShowTosEvent);
        Press(Key.Left, Key.Escape);
        Assert.True(TitleTop.showTos);
        Press(Key.Enter);
        Assert.False(TitleTop.showTos);

        static void Ask()
        {
            GameWorld.Tap(TitleTop.AutoLoginEvent);
            GameWorld.Until(static () => SceneObject.Find("Agreement") != null, "the agreement");
        }
    }

    /// <summary>What the device keeps may be gone in part: the game fetches it again.</summary>
    [Fact]
    public void SpoiltFilesAreFetchedAgain()
    {
        Agree();
        GameWorld.Tap(TitleTop.AutoLoginEvent);
        DownloadAndName();
        string[] stored = System.IO.Directory.GetFiles(Engine.Files.PrivateFolder + "/data", "*", System.IO.SearchOption.AllDirectories);
        Assert.NotEmpty(stored);
        foreach (string file in stored) System.IO.File.WriteAllText(file, "spoilt");
        game.Start();
        GameWorld.Reach("TitleTop");
        GameWorld.Tap(TitleTop.AutoLoginEvent);
        GameWorld.Until(() => CharModelContainer.instance != null, "the tables");
        Assert.Contains("no bundle", LoggedErrors.TakeOne()); // the catalogue
    }

    private static void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Input.Press(key);
            Input.Release(key);
            for (int i = 0; i < 3; i++) GameWorld.Frame();
        }
    }

    // What the player agrees to on the title, without the panel
    private static void Agree()
    {
        GameWorld.Reach("TitleTop");
        PlayerPrefsWrapper.RegisterTosVersion(new Version(99, 0, 0));
        PlayerPrefsWrapper.RegisterPrivacyPolicyVersion(new Version(99, 0, 0));
    }

    /// <summary>The player is asked first, unless all is there.</summary>
    private static void Download()
    {
        GameWorld.Until(static () => GameWorld.TopPage is "CreateUser" or "SystemMessage", "the question");
        if (GameWorld.TopPage == "SystemMessage") GameWorld.Answer("SystemMessage", PageEvent.Ok);
        GameWorld.Reach("CreateUser");
    }

    private static void DownloadAndName()
    {
        Download();
        GameWorld.Tap(CreateUser.CreateEvent);
        GameWorld.ReachHome();
    }
}
