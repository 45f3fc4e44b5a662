/*
 * Registers the tutorial and the window with its tips, and supplies their texts. Define makes both
 * pages, then Tasks and Players add texts to the first and Tips to the second; TutorialPage draws
 * the first, Draw the second. Texts are found by name, and most names are built from the step they
 * belong to, so a renamed step needs its task and its tip renamed too. Keys are never written out
 * in a text but put in as marks for actions.
 */
namespace Game.Content;

/// <summary>The pages of the tutorial and their texts, written for players with keyboard and mouse.</summary>
public sealed class TutorialPages : Screens
{
    /// <summary>
    /// Made once, when the class is first used, and then set into the texts. They hold names of
    /// actions, not of keys: strike becomes "[Attack]" in gold, and walk becomes four such marks
    /// with spaces between them in a single run of gold. That is why they needn't be made again
    /// when a player changes his keys.
    /// </summary>
    private static readonly string walk = Keys(MatchAction.MoveUp, MatchAction.MoveLeft, MatchAction.MoveDown, MatchAction.MoveRight),
        strike = Keys(MatchAction.Attack), mouseStrike = Keys(MatchAction.MouseAttack), use = Keys(MatchAction.Use), leave = Keys(MatchAction.Leave),
        capsule = Keys(MatchAction.Capsule1), sight = Keys(MatchAction.Skill1), shout = Keys(MatchAction.Stamp1);

    protected override void Define()
    {
        Scene("Tutorial");
        // The end of the tutorial, its tips and the help are routed here. The "Leave" button sends
        // RetireEvent, which has no target, so it doesn't lead away by itself; the question to go
        // with it is the text "SkipTutorial".
        var page = Page<TutorialTop>("TutorialTop", TutorialPage.Draw)
            .To(TutorialTop.ToTipsEvent, "TutorialTips").To(TutorialTop.ToPsychopathHelpEvent, "Help").To(TutorialTop.ToEndTutorialEvent, "HomeTop")
            .With(static page => page.clearHistory = true);
        // Tasks, Players and Tips return nothing and drop the result of their chains. The texts
        // arrive only because Text changes the very definition that is passed in.
        Tasks(page);
        Players(page);
        // Takes its way back from an explicit route, where the windows of the settings call
        // Back().
        Tips(Window<TutorialTips>("TutorialTips", Draw).To(TutorialTips.ToBackEvent, PageEvent.Back)
            .With(static page => page.modalOrModeless = true)); // it blocks no controls
    }

    /// <summary>The task of each step, by the step's name. Somebody who closes the windows unread learns the keys here.</summary>
    private static void Tasks(PageDefinition page) => page
        .Text("Walk", "Walk to the gold ring")
        .Text("Attack", $"Touch the tree, hold {strike}")
        .Text("GetItem", $"Walk over the log, or press {use}")
        .Text("Repair", "Take the log to the raft")
        .Text("Escape_PreAttack", $"Touch the big rock, hold {strike}")
        .Text("Capsule", $"Press {capsule} to use the capsule")
        .Text("Escape_Attack", $"Now break the rock: hold {strike}")
        .Text("Escape_GetItem", $"Walk over the stone, or press {use}")
        .Text("PsychopathEnter", "First go and see the others")
        .Text("PsychopathStamp", $"Press {shout} to tell who it is")
        .Text("Rescue", $"Go to her victim, hold {use}")
        .Text("PsychopathAttack", $"Run into Orla, hold {strike}")
        .Text("Escape", "Take what you carry to the raft")
        .Text("Practice", "Try your skills")
        .Text("SecondSight", $"Press {sight} to come down again");

    /// <summary>
    /// Names of the two roles, what the characters say on their stamps, and short notices. They
    /// share one set of names with Tasks, so a name used there can't be used again here.
    /// </summary>
    private static void Players(PageDefinition page) => page
        .Text("PlayerType_Drifters", "Drifter")
        .Text("PlayerType_Psychopath", "Psychopath")
        .Text("SkipTutorial", "Leave now?\n\nYou can come back from the settings.")
        .Text("TutorialStamp", "Orla")
        .Text("ItemLimit", "My pockets are full")
        .Text("RecoverStamp", "Up you get!")
        .Text("RecoverRecvStamp", "Thank you!")
        .Text("DONT_USE_GIMMICK_SKILL", "Enough of these for now")
        .Text("RepairStampPsychopath", "I only pretend to help")
        .Text("AttackStampPsychopath", "Back to driftwood!")
        .Text("RemoveDisguise", "My mask is off");

    /// <summary>
    /// A step's title is named with "_Tips" and its message with "_Tips_Body". Three things differ.
    /// "End_Tips2_Body" is a second message without a title of its own. "Practice" stands alone and
    /// is also the name of a task, which does no harm because that one belongs to the other page.
    /// And "Escape_Tips" goes with the task "Escape_PreAttack", the big rock, while the task
    /// "Escape" has its tip under "Escape2_Tips".
    /// </summary>
    private static void Tips(PageDefinition tips) => tips
        .Text("Walk_Tips", "Washed ashore")
            .Text("Walk_Tips_Body", $"Walk with {walk}, or drag with the mouse.\n"
                + $"Follow the arrow. To skip all this, press {leave} until you are asked, and choose \"Yes\".")
        .Text("Attack_Tips", "First, some wood").Text("Attack_Tips_Body", $"Go up to the tree until you touch it. Then hold {strike}, or the {mouseStrike}, until it falls.")
        .Text("Repair_Tips", "That will float").Text("Repair_Tips_Body", "The raft needs repair. Carry the log into the gold ring beside it: that is all you have to do.")
        .Text("Escape_Tips", "Halfway there").Text("Escape_Tips_Body", "The raft needs as much again. Go up to the big rock and strike it in the same way.")
        .Text("Capsule_Tips", "A hard one").Text("Capsule_Tips_Body", $"The square with the flame is a capsule that lends you strength. Press {capsule}, or click it.")
        .Text("PsychopathEnter_Tips", "You are not alone")
            .Text("PsychopathEnter_Tips_Body", "Two others have come ashore nearby. Keep what you carry for the raft, and see them first.")
        .Text("PsychopathStamp_Tips", "A psychopath!")
            .Text("PsychopathStamp_Tips_Body", $"Orla wants nobody to leave. Warn the others: press {shout}, or click \"Orla\" on the left.")
        .Text("Rescue_Tips", "Still breathing").Text("Rescue_Tips_Body", $"Go to her victim and hold {use}, or the mouse button on the heart, until he stands.")
        .Text("PsychopathAttack_Tips", "Strike back").Text("PsychopathAttack_Tips_Body", $"Orla hasn't gone far. Run right into her and hold {strike}: one blow will do.")
        .Text("Escape2_Tips", "Time to leave").Text("Escape2_Tips_Body", "Orla is beaten. What you carry is all that the raft still needs. Take it there.")
        .Text("End_Tips", "The raft is ready!").Text("End_Tips_Body", "Gather, repair and look out for each other: that is how a crew gets away.")
        .Text("End_Tips2_Body", "But one of you is always the psychopath, and nobody knows who. Good luck!")
        .Text("Practice", "Nobody is watching")
            .Text("Practice_Body", $"Try all skills on the drifter. In a match you have two, and you can strike the raft. {leave} takes you home.")
        .Text("STR_BUTTON_NEXT", "Next").Text("STR_BUTTON_OK", "Sail home");

    /// <summary>A window between the stick and the skills. There it doesn't cover the controls that it explains, and all of them work.</summary>
    private static void Draw(Area page, TutorialTips tips)
    {
        // Works together with modalOrModeless in Define: this lets the pointer through to the page
        // behind, so that the player can try a control while he reads about it.
        page.Object.Get<UIOnScreen>().blockerType = UIOnScreen.BlockerType.None;
        var panel = page.Panel(276, 514, 592, 212, Pin.Bottom);
        panel.Medallion("info", 24, 24, 64, 36, UIColors.Gold, UIColors.Ink);
        tips.txt_Title = panel.Text("", Styles.Title, 112, 20, 456, name: "Title");
        // The message has the space from 58 to 124, where the button begins. Title, message and
        // button all end at 568, which leaves 24 to the edge of the panel. Longer messages need a
        // higher panel and a lower button.
        tips.txt_Body = panel.Writing(Styles.Body, 112, 58, 456, UIColors.Sand, lines: 2, name: "Message");
        var button = panel.Button("Got it", TutorialTips.ToBackEvent, 392, 124, 176);
        // "Got it" is only what the button is drawn with. The page gets the label to put "Next" or
        // "Sail home" there. The cast fails at once if the label is another kind of text.
        tips.txt_Button = (TextEx)button.Label();
        // Hangs on the button's graphic and reaches 6 above its edge, so it moves with the button
        // and leaves its caption free.
        Area.Of(button.TargetGraphic.Owner).KeySign(MatchAction.Skip, 14, -6);
    }

    /// <summary>The page fills in the names of the keys, because keyboards differ.</summary>
    private static string Keys(params MatchAction[] actions) => Styles.Gold(string.Join(" ", actions.Select(action => $"[{action}]")));
}
