using TutorialState = Game.TutorialSetup.TutorialState;

namespace Game;

// The tutorial has four sections. The server keeps which ones are over, so that a player who quits goes on with the one he was in.
public partial class TutorialTop
{
    private static readonly (UserTutorialType Before, TutorialState Start)[] sections =
    [
        (UserTutorialType.IngamePlay1, TutorialState.Escape_Tips),
        (UserTutorialType.IngamePlay2, TutorialState.PsychopathEnter_Tips),
        (UserTutorialType.IngamePlay3, TutorialState.Escape2_Tips),
    ];

    private static void ReportSection(TutorialState step)
    {
        var user = UserManager.instance;
        foreach (var (before, start) in sections)
            if (step == start && user.IsTutorial(before)) user.SendEndTutorial(before, null);
    }

    /// <summary>Does nothing for players who have finished the tutorial: they play it again from the start.</summary>
    private void SkipFinishedSections()
    {
        var user = UserManager.instance;
        int last = user.IsTutorial(UserTutorialType.IngamePlay) ? Array.FindLastIndex(sections, section => !user.IsTutorial(section.Before)) : -1;
        if (last < 0) return;
        itemSlot.Owner.ActiveSelf = attackButton.ActiveSelf = repairGauge.Owner.ActiveSelf = true;
        stage.SkipTo(sections[last].Start);
    }
}
