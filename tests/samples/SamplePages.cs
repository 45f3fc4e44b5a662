/*
 * Describes linked pages in two contexts: title, question, room and help in the first, and a menu
 * layer above them. Define registers each with its drawing method and maps button events to pages;
 * SampleKit and SampleLists, which it also links to, are registered by SampleControls. Scene
 * commands change the background, create the menu for the room and delete it for the title.
 * SampleRoom keeps whether the player is ready and writes the count into the text that Room hands
 * it.
 */
using System.Collections;
using Game;
using Game.Content;

namespace SampleTests;

/// <summary>Asks before it is left for good.</summary>
public sealed class SampleTitle : Page
{
    /// <summary>
    /// Opens the question instead of leaving; only a yes ends the program, and a no does nothing
    /// more.
    /// </summary>
    public override void ExecBackKey() => PageManager.instance.OpenSystemYesNo("The raft will wait for you.", static isYes =>
    {
        if (isYes) Runtime.Quit();
    }, "Leave the game?");
}

/// <summary>Says who is ready.</summary>
public sealed partial class SampleRoom : Page
{
    [Saved] public Text txt_Ready;

    private bool isReady;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        // Room draws the text empty, so the first count has to be written here.
        UpdateUI();
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        // Everything but Ready goes to the base class; Ready ends here and is reported as handled.
        if (ev.name != "Ready") return base.OnEvent(ev);
        // Each press turns it over, so a second one takes the first back.
        isReady = !isReady;
        UpdateUI();
        return true;
    }

    /// <summary>
    /// Two others, Bruna and Ines, are drawn as ready, so the count is 2 without the player and 3
    /// with them. A change to the list in Members has to be matched here.
    /// </summary>
    public override void UpdateUI() => txt_Ready.Content = GetString("READY", isReady ? "3" : "2");
}

/// <summary>Lies above the screens, so it gets the back key, and hands it down to them.</summary>
public sealed class SampleMenu : Page
{
    public override string sendBackKeyEventName => "BACK_KEY>Normal";
}

/// <summary>Pages of every kind, drawn as those of the game.</summary>
public sealed class SamplePages : Screens
{
    protected override void Define()
    {
        // The assignment replaces the whole list of commands, so the background has to stand in it
        // beside Delete. Delete takes away the menu that the room has created when the player
        // comes back from there.
        Scene("SampleTitle", background: "stg_title").commands =
            [new CommandData("Background", "stg_title"), new CommandData("Delete", "Menu")];
        // Events are matched by name, not by caption: "Leave the match" sends Transfer and opens
        // the question, and "All controls" sends CacheClear and opens SampleKit.
        Page<SampleTitle>("SampleTitle", Title)
            .To("Start", "SampleRoom").To("Transfer", "SampleQuestion").To("CacheClear", "SampleKit").To("Lists", "SampleLists");
        Window<Page>("SampleQuestion", Question).Back();

        // Create and Delete must name the same menu, or it would stay open above the title.
        Scene("SampleRoom").commands = [new CommandData("Background", "stg_home"), new CommandData("Create", "Menu")];
        // {0} takes the number that UpdateUI passes to GetString.
        Page<SampleRoom>("SampleRoom", Room).To("ToBack", "SampleTitle").To("Copy", "SampleHelp").Text("READY", "{0} of 4 are ready");
        Page<Page>("SampleHelp", Help).Back();

        // A context of its own, above the pages of the first
        Scene("SampleMenu", Global);
        // The menu has its own link for Help, so the round button works without the page below
        // knowing of it.
        Layer<SampleMenu>("GlobalMenu", Menu).To("Help", "SampleHelp");
    }

    private static void Title(Area page, SampleTitle _)
    {
        page.Image(WordMark.Sprite(), 64, 72, WordMark.Width, WordMark.Height, pin: Pin.TopLeft, name: "WordMark");
        page.Text("One raft. One island. One of you hunts the others.", Styles.Name, 72, 184, pin: Pin.TopLeft).Shadowed();
        page.Button("Start", "Start", 64, 560, 352, size: ButtonSize.Large, icon: "raft", pin: Pin.BottomLeft);
        page.QuietButton("Leave the match", "Transfer", 440, 576, pin: Pin.BottomLeft);
        page.QuietButton("All controls", "CacheClear", 640, 576, pin: Pin.BottomLeft);
        page.QuietButton("Lists", "Lists", 790, 576, pin: Pin.BottomLeft);
        page.Text("Version 1.0.0", Styles.Small, 1270, 692, color: UIColors.Sand, align: TextAnchor.UpperRight, pin: Pin.BottomRight).Shadowed();
    }

    private static void Question(Area page, Page _)
    {
        var box = page.Dialog("Leave the match?", "flag");
        box.Message("Your crew carries on without you.\nYou lose the rewards of this match.");
        // Stay and Leave send the same event, so both lead to the same place.
        box.NoButton("Stay", "ToBack");
        box.YesButton("Leave", "ToBack", ButtonKind.Danger);
    }

    private static void Room(Area page, SampleRoom room)
    {
        page.Dim();
        page.Header("Marisol's crew");
        Members(page.Panel("Room members", 48, 120, 792, 582));
        var settings = page.Panel("Settings", 864, 120, 422, 582);
        var number = settings.Well(16, 72, 390, 88);
        number.Text("Room number", Styles.Small, 24, 12, color: UIColors.Sand);
        number.Text("04821", Styles.PageTitle, 24, 28).Spaced(4);
        // The page links Copy to SampleHelp, so this button opens the help.
        number.IconButton("copy", "Copy", 318, 16, 56);
        string[] lines =
        [
            "lock", "Who may join", "Anyone with the number", "island", "Island", "Mangrove Cove",
            "clock", "Match length", "5 minutes", "bubble", "Comment", "New players welcome",
        ];
        // Three entries make a row: icon, caption and value. Row 3 reads entries 9 to 11, and its
        // value is drawn at 392, above the count at 454. The limit must stay a third of the
        // array's length.
        for (int i = 0; i < 4; i++)
        {
            settings.Icon(lines[i * 3], 24, 188 + i * 64, 32, UIColors.Mist);
            settings.Text(lines[i * 3 + 1], Styles.Small, 72, 184 + i * 64, color: UIColors.Sand);
            settings.Text(lines[i * 3 + 2], Styles.Label, 72, 200 + i * 64);
        }
        // Kept in the page's field, because UpdateUI needs it as soon as the page is initialized.
        room.txt_Ready = settings.Text("", Styles.Body, 16, 454, 390, UIColors.Sand, TextAnchor.UpperCenter);
        // Drawn as locked: it takes no press, and no link for Start exists on this page.
        settings.Button("Start", "Start", 16, 486, 390, size: ButtonSize.Large, icon: "lock").Interactable = false;
    }

    private static void Members(Area panel)
    {
        panel.Text("4 of 5", Styles.Name, 768, 24, color: UIColors.Sand, align: TextAnchor.UpperRight);
        var own = panel.CardSelected(16, 72, 760, 144);
        own.Rank(6, 18, 18);
        own.Text("Marisol", Styles.Name, 80, 28);
        own.TitlePlate("Storm runner", 224, 30, Color.Hex("#7C5436"));
        own.Button("I'm ready", "Ready", 550, 16, 194, icon: "check", height: 56);
        own.Toggle(16, 88, isOn: true);
        own.Text("I'd like to be the psychopath", Styles.Body, 104, 96);
        own.Icon("crown", 604, 98, 20, UIColors.Gold);
        own.Text("Room owner", Styles.Label, 744, 96, color: UIColors.Sand, align: TextAnchor.UpperRight);

        (string Name, int Rank, string Title, string Color, bool IsReady)[] others =
        [
            ("Bruna", 4, "Raft builder", "#2F6A72", true), ("Ines", 2, "First aid", "#4E6F2C", true), ("Kip", 5, "Fox on the run", "#96531F", false),
        ];
        for (int i = 0; i < others.Length; i++)
        {
            // Starts at 224, 8 below the player's own card, which ends at 216. With steps of 87,
            // the third row ends at 478, just above the open place at 486, so there is room for
            // three.
            var row = panel.Card(16, 224 + i * 87, 760, 80);
            row.Rank(others[i].Rank, 18, 16);
            row.Text(others[i].Name, Styles.Name, 80, 24);
            row.TitlePlate(others[i].Title, 224, 26, Color.Hex(others[i].Color));
            // The medallion and the words below both follow IsReady and have to change together:
            // Kip gets a clock and "Not ready", the others a check and "Ready".
            if (others[i].IsReady) row.Medallion("check", 608, 22, 36, 24, UIColors.Moss, UIColors.Ink);
            else row.Medallion("clock", 608, 22, 36, 24, UIColors.Abyss.WithAlpha(0.5f), UIColors.Sand);
            row.Text(others[i].IsReady ? "Ready" : "Not ready", Styles.Label, 656, 28, color: others[i].IsReady ? UIColors.MossLight : UIColors.Sand);
        }
        var open = panel.CardOpen(16, 486, 760, 80);
        open.Icon("bot", 22, 22, 36, UIColors.Mist);
        open.Text("Open place", Styles.Body, 80, 28, color: UIColors.Sand);
    }

    private static void Help(Area page, Page _)
    {
        page.Dim();
        page.Header("Help");
        var panel = page.Panel("How to escape", 48, 120, 1238, 582);
        panel.Text("Gather logs, build the raft, and leave before the tide comes.", Styles.Body, 24, 80);
        // Value and notches are parts of one: 0.62 has passed the notch at a half, but not the one
        // at three quarters.
        panel.Gauge(24, 130, 560, 20, 0.62f, notches: [0.25f, 0.5f, 0.75f]);
    }

    private static void Menu(Area page, SampleMenu _)
    {
        // Ends at 1186, which leaves 36 before the help button at 1222. Both are pinned to the
        // same corner, so that they keep this distance.
        var money = page.Plate(1016, 40, 170, 48, Pin.TopRight);
        money.Icon("coin", 10, 10, 28, UIColors.Gold);
        money.Text("12,480", Styles.Name, 48, 8);
        page.RoundButton("help", "Help", 1222, 32, 64, pin: Pin.TopRight);
    }
}
