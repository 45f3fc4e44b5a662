namespace Game.Content;

/// <summary>The title and the pages that open from it, before there is a player.</summary>
public sealed class TitlePages : Screens
{
    protected override void Define()
    {
        Scene("Title", background: "stg_title");
        Page<TitleTop>("TitleTop", Title)
            .To(TitleTop.StartEvent, "StartUp").To(TitleTop.ToAccountInheritEvent, "AccountInherit").To(TitleTop.ToTogetherEvent, "Together")
            .Text("NOTHING_ID", "none yet")
            .Text("FAILED_ADS_INIT", "Please start again\n\nA part of the game could not be started.\nIt has to close.\n({0})")
            .Text("HOST", "You host. Your friends join with\n{0}").Text("HOST_ALONE", "You host, but this computer\nisn't on a network.").Text("STOP_HOSTING", "Stop hosting")
            .Text("GUEST", "This is your friend's game.\nNew crews meet under \"Rooms\".").Text("OWN_GAME", "My own game")
            .Text("QuitConfirm", "Quit the game?")
            .Text("CacheClearConfirm", "Clear the cache?\n\nDownloaded files are removed, and fetched again\nat the next start. Your progress is safe.")
            .Text("CacheClear", "Clear").Text("CacheKeep", "Keep")
            .Text("PrivacyPolicyTitle", "Privacy policy")
            .Text("STR_News", "News")
            .Text("AgreeInvalidTosAndPolicy", "Please read first\n\nOpen the terms of service and the privacy policy\nbefore you agree.")
            .Text("AgreeInvalidTos", "Please read first\n\nOpen the terms of service before you agree.")
            .Text("AgreeInvalidPolicy", "Please read first\n\nOpen the privacy policy before you agree.");

        // Over the title, whose logo stays in sight.
        Window<CreateUser>("CreateUser", Name)
            .To(CreateUser.ToTutorialEvent, "TutorialTop").To(CreateUser.ToNextEvent, "HomeTop").To(CreateUser.ToTitleEvent, "TitleTop").Back()
            .Text("DefaultName", "Castaway")
            .Text("ConfirmName", "{0}?\n\nOthers will know you by this name.\nYou can change it later.")
            .With(static page => page.modalOrModeless = true);

        Window<AccountInherit>("AccountInherit", Transfer).Back()
            .Text("EmptyInheritID", "The code is missing\n\nEnter the one that your other device shows you.")
            .Text("CompleteAccountInherit", "Welcome back!\n\nYour account is on this device now.")
            .Text("ReplacePlayer", "Replace {0}?\n\n{0} would be gone for good,\nunless this code is {0}'s own.").Text("Replace", "Replace").Text("Keep", "Keep")
            .Text("InheritIDNotice", "Your code: {0}\n\nIt works until {1}.\nShow it to nobody else.").Text("Copied", "Copied")
            .Text("STR_News", "News");

        Window<Together>("Together", DrawTogether).Back();
    }

    private static void Title(Area page, TitleTop title)
    {
        var root = page.Inside("Root");
        title.uiRoot = root.Object;

        // In the colours of the dusk: the teal of other pages would make the sunset grey.
        root.Shade(280, Color.Hex("#4C2F5E").WithAlpha(0.5f), atTop: true);
        root.Shade(230, Color.Hex("#2E2140").WithAlpha(0.6f), atTop: false);

        var logo = root.Inside("Logo");
        title.cvs_logo = logo.Add<CanvasGroup>();
        logo.Image(WordMark.Sprite(), 64, 72, WordMark.Width, WordMark.Height, pin: Pin.TopLeft, name: "WordMark");
        var claim = logo.Text("One raft. One island. One of you hunts the others.", Styles.Name, 66, 184, pin: Pin.TopLeft);
        claim.enableOutline = true;
        claim.outlineColor = UIColors.Ink.WithAlpha(0.4f);
        claim.outlineDisrance = new Vector2(1.5f, -1.5f);

        var under = root.Inside("Under");
        title.cvs_Under = under.Add<CanvasGroup>();
        under.Button("Start", TitleTop.AutoLoginEvent, 64, 560, 352, size: ButtonSize.Large, icon: "raft", pin: Pin.BottomLeft);
        var own = under.Button("My own game", TitleTop.ChangeGameEvent, 64, 488, 352, ButtonKind.Secondary, ButtonSize.Small, pin: Pin.BottomLeft, height: 56);
        (title.go_OwnGame, title.txt_OwnGame) = (own.Owner, own.Label());
        // Two rows, since one would reach across the player on the beach.
        var more = under.Add("More", 440, 546, 360, 108, Pin.BottomLeft);
        var rows = more.Add<LayoutColumn>();
        (rows.Spacing, rows.Alignment) = (12, TextAnchor.MiddleLeft);
        title.go_Together = more.QuietButton("Play with friends", TitleTop.ToTogetherEvent, 0, 0).Owner;
        var account = more.Add("Account", 0, 60, 360, 48);
        account.QuietButton("Transfer account", TitleTop.ToAccountInheritBeforeEvent, 0, 0);
        account.QuietButton("Clear cache", TitleTop.CacheClearEvent, 205, 0);
        var note = under.Add("Note", 64, 412, 352, 64, Pin.BottomLeft);
        note.Fill(Art.Quiet);
        title.go_TogetherNote = note.Object;
        title.txt_TogetherNote = note.Text("", Styles.Label, 20, 8, 312, align: TextAnchor.MiddleLeft, lines: 2);
        title.go_CopyInvitation = note.IconButton("copy", TitleTop.CopyInvitationEvent, 300, 12, 40).Owner;
        under.Link("Terms of service", TitleTop.ShowTosEvent, 64, 688);
        under.Link("Privacy policy", TitleTop.ShowPrivacyPolicyEvent, 235, 688);
        // The texts stand side by side, however long they are.
        var facts = under.Add("Facts", 770, 688, 500, 24, Pin.BottomRight);
        var row = facts.Add<LayoutRow>();
        (row.Spacing, row.Alignment) = (8, TextAnchor.MiddleRight);
        (title.supportID, title.appVer) = (Fact("Support ID"), Fact("  Version"));

        DrawAgreement(root, title);
        title.go_Tos = root.Document("Terms of service", TermsOfService.Text);

        var black = page.Inside("Black").Fill(null, UIColors.Ink, takesPointers: true);
        title.black = black;

        TextEx Fact(string name)
        {
            Word(name);
            return Word("");
        }

        TextEx Word(string text)
        {
            var word = facts.Text(text, Styles.Body, 0, 0, 100, UIColors.Sand);
            word.Owner.Add<TextWidth>();
            return word;
        }
    }

    /// <summary>What the player has to agree to before the first start, and whenever it has changed.</summary>
    private static void DrawAgreement(Area root, TitleTop title)
    {
        var cover = root.Cover("Agreement");
        title.go_TosAndPolicyRoot = cover.Object;
        var box = cover.Dialog("Before you set sail", "flag", height: 388, lower: 56);
        box.Text("Please read and accept these first.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter);
        title.noticeAndConfirms = [Document(box, "Terms of service", TitleTop.ShowTosEvent, 140), Document(box, "Privacy policy", TitleTop.ShowPrivacyPolicyEvent, 212)];
        Dialogs.ChosenByArrows(box.NoButton("Not now", TitleTop.AgreeNoEvent), [box.YesButton("I agree", TitleTop.AgreeYesEvent)]);
        title.go_OKButtonBlocker = box.Pressable("Blocker", TitleTop.AgreeInvalidEvent, 304, box.Height - 88, 264, 64, null, Color.Clear, pin: Pin.Bottom).Button.Owner;
    }

    private static TitleTop.NoticeAndConfirm Document(Area box, string name, string sends, float y)
    {
        var row = box.Card(24, y, 544, 64);
        row.Text(name, Styles.Label, 20, 20);
        row.Button("Read", sends, 440, 8, 96, ButtonKind.Secondary, ButtonSize.Small);
        return new TitleTop.NoticeAndConfirm
        {
            updateText = row.Text("Changed", Styles.Small, 264, 24, 160, UIColors.Gold, TextAnchor.UpperRight).Owner,
            notUpdateText = row.Text("Unchanged", Styles.Small, 264, 24, 160, UIColors.Mist, TextAnchor.UpperRight).Owner,
        };
    }

    private static void Name(Area page, CreateUser name)
    {
        var box = page.Dialog("What shall we call you?", "pencil", height: 320, lower: 56);
        name.txt_NewUserDescription = box.Text("Everybody on the island sees it. You can change it later.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter);
        name.limitCharacterCount = Limits.UserName;
        name.input = box.Input("Your name", 116, 144, 360, Limits.UserName);
        name.input.ValueChanged.Bind(name, nameof(CreateUser.OnChangeEdit));
        name.input.EditEnded.Bind(name, nameof(CreateUser.OnEndEdit));
        box.NoButton("Back", CreateUser.ToBackEvent);
        name.button = box.YesButton("That's me", CreateUser.CreateEvent);
        name.isConfirmCreateUserName = false; // the name can be changed later
    }

    private static void DrawTogether(Area page, Together together)
    {
        var box = page.Dialog("Play with friends", "friends", height: 488);
        box.Text("Be on the same network. If you aren't, see the README.\n"
            + "In a friend's game you begin with a new player. Yours is kept.\n"
            + "The tutorial is in the settings there.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 3);
        var host = box.Card(24, 188, 544, 64);
        host.Text("One of you hosts the game", Styles.Label, 20, 20);
        host.Button("Host", Together.HostEvent, 424, 8, 112, ButtonKind.Secondary, ButtonSize.Small);
        box.Text("The first screen of the host then shows an invitation,\n"
            + "which the others enter here. You all meet under \"Rooms\".", Styles.Body, 24, 272, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 2);
        together.invitation = box.Input("Such as 192.168.1.20/ABCDEFGHJK", 76, 332, 440);
        box.NoButton("Back", Together.ToBackEvent);
        box.YesButton("Join", Together.JoinEvent);
    }

    private static void Transfer(Area page, AccountInherit transfer)
    {
        var box = page.Dialog("Transfer account", "refresh", height: 320);

        var enter = box.Inside("Enter");
        transfer.go_InputGroup = enter.Object;
        enter.Text("Enter the code that another device shows in this game.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter);
        transfer.cmp_InheritIDInput = enter.Input("Transfer code", 116, 144, 360);
        enter.YesButton("Transfer", AccountInherit.InputInheritIDEvent);

        var issue = box.Inside("Issue");
        transfer.go_IssueGroup = issue.Object;
        issue.Text("In a hosted game, a code moves you to another device.\n"
            + "This one then starts afresh. To move your own game,\n"
            + "copy your player's folder: see README.txt.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter, lines: 3);
        issue.YesButton("Show a code", AccountInherit.IssueInheritIDEvent);

        var code = box.Inside("Code");
        transfer.go_CodeGroup = code.Object;
        code.Text("Enter it on your other device.", Styles.Body, 24, 100, 544, UIColors.Sand, TextAnchor.UpperCenter);
        transfer.txt_Code = code.Well(24, 144, 544, 64).Text("", Styles.PageTitle, 8, 8, 528, align: TextAnchor.UpperCenter).Spaced(4);
        transfer.txt_Copy = code.YesButton("Copy", AccountInherit.CopyCodeEvent, icon: "copy").Label();

        box.NoButton("Back", AccountInherit.ToBackEvent);
    }
}
