/*
 * Describes a small set of linked pages: a title, an account question, a room and a help page.
 * Define registers each with a method that draws it, and its To calls map the event that a button
 * sends to the page that follows. Drawing hands the room its txt_Ready, which SampleRoom fills
 * when it is initialized and again after each Ready event. The back key on the title asks before
 * the program ends.
 */
using System;
using Engine;
using Game;
using Game.Content;
using Quoll;

namespace PagesTests;

/// <summary>Says what it is asked, and asks before it is left for good.</summary>
public partial class SampleTitle : Page
{
    /// <summary>
    /// The callback acts only on yes; after a no, the title simply stays open.
    /// </summary>
    public override void ExecBackKey() => PageManager.instance.OpenSystemYesNo("The raft will wait for you.", static isYes =>
    {
        if (isYes) Runtime.Quit();
    }, "Leave the game?");
}

/// <summary>Counts those who are ready.</summary>
public partial class SampleRoom : Page
{
    [Saved] public Text txt_Ready;

    private int ready = 2;

    public override bool OnEvent(PageEvent ev)
    {
        // Other events must go on to the base class, or they would be lost here.
        if (ev.name != "Ready") return base.OnEvent(ev);
        // Starts at 2, so two presses lead to 3 and 4, and further ones change nothing.
        ready = int.Min(ready + 1, 4);
        UpdateUI();
        return true;
    }

    public override System.Collections.IEnumerator OnInitialize(PageEvent ev)
    {
        // The text is drawn empty, so it has to be filled before the first press of Ready.
        UpdateUI();
        return base.OnInitialize(ev);
    }

    /// <summary>
    /// READY is the text registered in Define: a count of 3 gives "3 of 4 are ready".
    /// </summary>
    public override void UpdateUI() => txt_Ready.Content = GetString("READY", ready.ToString());
}

/// <summary>Pages of every kind, drawn as those of the game.</summary>
public sealed class SamplePages : Screens
{
    protected override void Define()
    {
        Scene("SampleTitle", background: "stg_title");
        // The first name in To must equal the event that a button sends, the second the name of a
        // registered page. The button "Clear cache" sends CacheClear, for example, and so opens
        // SampleHelp.
        Page<SampleTitle>("SampleTitle", Title)
            .To("Start", "SampleRoom").To("Transfer", "SampleAccount").To("CacheClear", "SampleHelp");
        Window<Page>("SampleAccount", Account).Back().To("BLOCKER", "[BACK]");

        Scene("SampleRoom", background: "stg_home");
        Page<SampleRoom>("SampleRoom", Room).To("ToBack", "SampleTitle").To("ToSettings", "SampleHelp").Text("READY", "{0} of 4 are ready");
        Page<Page>("SampleHelp", Help).Back().To("ToLists", "SampleLists").To("ToKit", "SampleKit");
    }

    private static void Title(Area page, SampleTitle _)
    {
        page.Image(new Sprite(Texture2D.FromFile(WordMark.Png())), 64, 72, WordMark.Width, WordMark.Height, pin: Pin.TopLeft, name: "WordMark");
        page.Text("One raft. One island. One of you hunts the others.", Styles.Name, 72, 184, pin: Pin.TopLeft);
        page.Button("Start", "Start", 64, 560, 352, size: ButtonSize.Large, icon: "raft", pin: Pin.BottomLeft);
        page.QuietButton("Transfer account", "Transfer", 440, 576, pin: Pin.BottomLeft);
        page.QuietButton("Clear cache", "CacheClear", 645, 576, pin: Pin.BottomLeft);
        page.Text("Version 1.0.0", Styles.Small, 1270, 692, color: UIColors.Sand, align: TextAnchor.UpperRight, pin: Pin.BottomRight);
    }

    private static void Account(Area page, Page _)
    {
        var box = page.Dialog("Leave the match?", "flag");
        box.Message("Your crew carries on without you.\nYou lose the rewards of this match.");
        // Both buttons send the same event, so either answer has the same result.
        box.NoButton("Stay", "ToBack");
        box.YesButton("Leave", "ToBack", ButtonKind.Danger);
    }

    private static void Room(Area page, SampleRoom room)
    {
        page.Dim();
        page.Header("Marisol's crew");
        var members = page.Panel("Room members", 48, 120, 792, 582);
        members.Text("4 of 5", Styles.Name, 768, 24, color: UIColors.Sand, align: TextAnchor.UpperRight);
        var own = members.CardSelected(16, 72, 760, 144);
        own.Rank(6, 18, 18);
        own.Text("Marisol", Styles.Name, 80, 28);
        own.TitlePlate("Storm runner", 224, 30, Color.Hex("#7C5436"));
        own.Button("I'm ready", "Ready", 550, 16, 194, icon: "check", height: 56);
        (string Name, int Rank, string Title, string Color)[] others =
            [("Bruna", 4, "Raft builder", "#2F6A72"), ("Ines", 2, "First aid", "#4E6F2C"), ("Kip", 5, "Fox on the run", "#96531F")];
        for (int i = 0; i < others.Length; i++)
        {
            // Rows are 80 high and 87 apart, so they start at 224, 311 and 398. The last ends at
            // 478, 8 above the open place; a fourth row would cover it.
            var row = members.Card(16, 224 + i * 87, 760, 80);
            row.Rank(others[i].Rank, 18, 16);
            row.Text(others[i].Name, Styles.Name, 80, 24);
            row.TitlePlate(others[i].Title, 224, 26, Color.Hex(others[i].Color));
            row.Medallion("check", 608, 22, 36, 24, UIColors.Moss, UIColors.Ink);
            row.Text("Ready", Styles.Label, 656, 28, color: UIColors.MossLight);
        }
        var open = members.CardOpen(16, 486, 760, 80);
        open.Icon("bot", 22, 22, 36, UIColors.Mist);
        open.Text("Open place. A bot takes it when the match starts.", Styles.Body, 80, 28, color: UIColors.Sand);

        var settings = page.Panel("Settings", 864, 120, 422, 582);
        var number = settings.Well(16, 72, 390, 88);
        number.Text("Room number", Styles.Small, 24, 12, color: UIColors.Sand);
        number.Text("04821", Styles.PageTitle, 24, 28);
        // Sends ToSettings, which Define links to SampleHelp for this page.
        number.IconButton("copy", "ToSettings", 318, 16, 56);
        string[] lines = ["lock", "Who may join", "Anyone with the number", "island", "Island", "Mangrove Cove", "clock", "Match length", "5 minutes"];
        // lines holds an icon, a caption and a value for each row, so row 1 takes entries 3 to 5:
        // island, Island, Mangrove Cove. A new row needs three entries and a higher limit here.
        for (int i = 0; i < 3; i++)
        {
            settings.Icon(lines[i * 3], 24, 188 + i * 64, 32, UIColors.Mist);
            settings.Text(lines[i * 3 + 1], Styles.Small, 72, 184 + i * 64, color: UIColors.Sand);
            settings.Text(lines[i * 3 + 2], Styles.Label, 72, 200 + i * 64);
        }
        // Handed to the page because UpdateUI writes into it; drawing must therefore come before
        // OnInitialize.
        room.txt_Ready = settings.Text("", Styles.Body, 16, 454, 390, UIColors.Sand, TextAnchor.UpperCenter);
        // Can't be pressed, and the room has no link for Start either.
        settings.Button("Start", "Start", 16, 486, 390, size: ButtonSize.Large, icon: "lock").Interactable = false;
    }

    private static void Help(Area page, Page _)
    {
        page.Dim();
        page.Header("Help");
        var panel = page.Panel("How to escape", 48, 120, 1238, 582);
        panel.Text("Gather logs, build the raft, and leave before the tide comes.", Styles.Body, 24, 80);
        panel.Button("Long lists", "ToLists", 24, 190, kind: ButtonKind.Secondary);
        panel.Button("All controls", "ToKit", 224, 190, kind: ButtonKind.Secondary);
        // The notches use the same scale as the value, from 0 to 1: 0.62 lies between the second
        // and the third.
        panel.Gauge(24, 130, 560, 20, 0.62f, notches: [0.25f, 0.5f, 0.75f]);
    }
}
