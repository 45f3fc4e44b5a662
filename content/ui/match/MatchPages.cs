/*
 * Registers the pages of a running match: the HUD, the layer for cutscenes, and the windows for
 * crafting and help. Define names the draw method of each, the pages its events lead to, the
 * templates it needs and the words it shows. The draw methods themselves are in other classes;
 * SidePanel is the frame they can build a window on. Texts holds the words of the HUD, and Plain
 * and Soft colour parts of them.
 */
namespace Game.Content;

/// <summary>The pages of a running match.</summary>
public sealed class MatchPages : Screens
{
    protected override void Define()
    {
        // The stage comes with the match, not with the page: the result screens show the players where they stood.
        Scene("Match");
        // The definition is kept, because the templates and texts below are registered for this
        // page.
        var hud = Page<InGameTop>("InGameTop", HudPage.Draw)
            .To(InGameTop.ToResultEvent, "InGameResult").To(InGameTop.ToCraftEvent, "CraftMenu")
            .To(InGameTop.ToInGameHelpEvent, "InGameHelp").To(InGameTop.ToEventSceneEvent, "EventScene")
            .Restart(InGameTop.ToNoContestEvent, "HomeTop")
            .With(static page => page.clearHistory = true);
        Template(HudSlots.ItemTemplate(), hud);
        Template(HudPanels.CompassMark(), hud);
        foreach (var weather in WeatherTemplates.All()) Template(weather, hud);
        Texts(hud);

        // The HUD stays visible and usable below.
        Layer<EventScene>("EventScene", CutscenePage.Draw).With(static page => page.popup = page.modalOrModeless = true)
            .Text("SailsWithYou", "The raft sails, and you are aboard!")
            .Text("SailsWithoutYou", "The raft sails without you")
            .Text("SailsFromPsychopath", "The raft sails: they get away");

        // These pieces end in a space, so that what is joined to them stands apart.
        var craft = Window<CraftMenu>("CraftMenu", CraftPage.Draw).Text("STR_ATK", "Attack ").Text("STR_ATK_TO_PLAYER", "on players ");
        Template(CraftPage.Element(), craft);
        // In "ActiveSkill" just the first value is wrapped in cream; the second goes on a line of
        // its own and keeps the colour of the text it is put into.
        Window<InGameHelp>("InGameHelp", MatchHelpPage.Draw)
            .Text("Goal_Drifters", "Repair the raft, and be aboard when it sails.")
            .Text("Goal_Psychopath", "Strike the raft and the others: nobody may sail.")
            .Text("STR_JobSkill", "<size=18>" + Styles.Colored("Job skill", UIColors.Mist) + "</size>").Text("ActiveSkill", Plain("{0}") + "\n{1}");
    }

    /// <summary>A window over the running match. It lies on the left, so that the bag and the own character stay in view.</summary>
    /// <param name="action">Its key opens the window, and closes it again.</param>
    public static Area SidePanel(Area page, string title, MatchAction action, out ButtonEx close)
    {
        // The page's object must have its UIOnScreen by now. The darkening comes from the lighter
        // Dim below, so that the match stays visible.
        page.Object.Get<UIOnScreen>().blockerType = UIOnScreen.BlockerType.Clear;
        page.Dim(0.32f);
        var panel = page.Panel(8, 128, 504, 598, Pin.TopLeft, title); // further right it would make "30 seconds left" "0 seconds left"
        // It hangs from its upper edge, whatever its height.
        panel.Transform.AnchoredPosition += new Vector2(0, panel.Height / 2);
        // Moving the pivot from the middle to the upper edge would by itself drop the panel by
        // half its height, so the line above raises it by as much: 598 / 2 = 299. From then on a
        // new height moves the lower edge alone, which the help page relies on when it fits the
        // panel to its content.
        panel.Transform.Pivot = new Vector2(0.5f, 1);
        // There it ends above the bag, and beside the player's own character.
        panel.Text(title, Styles.Title, 24, 18, 400, pin: Pin.TopLeft, name: "Title");
        // Handed out for callers that need the button; the help page drops it.
        close = panel.RoundButton("close", PageEvent.Back, 440, 14, 40, pin: Pin.TopRight);
        close.Key(action, 24, 24);
        return panel;
    }

    /// <summary>
    /// The keys are looked up by name, so they must stay as they are, odd spellings included.
    /// Numbers in braces are filled in later: "{0} more needed" with 1 gives "1 more needed". Some
    /// values are pieces of a longer text and need their first character: " is broken" follows a
    /// name, as in "Axe is broken", and the goal text begins with a line break.
    /// </summary>
    private static void Texts(PageDefinition hud) => hud
        .Text("PlayerType_Drifters", "Drifter")
        .Text("PlayerType_Psychopath", "Psychopath")
        .Text("NoticePlayerType_Drifters", "You are a drifter")
        .Text("NoticePlayerType_Psychopath", "You are the psychopath")
        .Text("PlayerTypeDescriptionDrifters", Plain("Repair the raft and get away. One of you wants nobody to leave."))
        .Text("PlayerTypeDescriptionPsychopath", Plain("Find a weapon. Strike the raft, and whoever is alone. Let nobody see you."))
        .Text("RemainGameTime", "{0} seconds left")
        .Text("NO_CONTEST", "The match had to end early. It doesn't count as lost.")
        .Text("NO_CONTEST_LATE", "The match could not wait\n\nIf it is still on, \"Set sail\" leads to it.")
        .Text("ItemLimit", "My pockets are full")
        .Text("ReturnShip", "Full! To the raft!")
        .Text("RecoverStamp", "Hold on, I'm here!")
        .Text("RecoverRecvStamp", "Back on my feet!")
        .Text("RepairCompleteDrifter", "The raft is ready!")
        .Text("RepairCompletePsychopath", "They must not leave!")
        .Text("RepairStampDrifters", "That will hold")
        .Text("RepairStampDriftersShipAttack", "That didn't help")
        .Text("RepairStampPsychopath", "I only pretend to help")
        .Text("AttackStampPsychopath", "This raft won't sail!")
        .Text("ReairGaugeMax_Drifters", "Get aboard!")
        .Text("ReairGaugeMax_Psychopath", "Keep them off!")
        .Text("EscapeSuccessText", "You're aboard.\n" + Soft("Wait, and watch others."))
        .Text("EscapeFailedText", "You are a ghost now.\n" + Soft("Walk, or watch others."))
        .Text("PsychopathDeadText", "You are a ghost now.\n" + Soft("You win if nobody sails."))
        .Text("DeadCauseMessage", "{0} struck you down")
        .Text("KillMessage", "You struck down {0}")
        .Text("CoopText", "{0} more needed")
        .Text("NotOperationPsychopass", "The raft isn't for you")
        .Text("BreakItem", " is broken")
        .Text("STR_MISSION", "\nGoal reached")
        .Text("STR_BreakShield", "My shield is gone")
        .Text("RemoveDisguise", "Phew!")
        .Text("STR_Trunade_1", "A strong wind is coming").Text("STR_Trunade_2", "Everybody walks slower")
        .Text("STR_HeavyRain_1", "A thunderstorm is coming").Text("STR_HeavyRain_2", "Any double green ring keeps you safe")
        .Text("STR_Fog_1", "Fog is rolling in").Text("STR_Fog_2", "It hides the raft's gauge and all marks")
        .Text("STR_Fire_1", "The grass has caught fire").Text("STR_Fire_2", "Stay on the sand");

    /// <summary>The role colours the whole line.</summary>
    private static string Plain(string text) => Styles.Colored(text, UIColors.Cream);

    /// <summary>
    /// For the second line of a message, which should stand back behind the first; the first keeps
    /// the colour of its text.
    /// </summary>
    private static string Soft(string text) => Styles.Colored(text, UIColors.Sand);
}
