using TutorialState = Game.TutorialSetup.TutorialState;

namespace Game;

/// <summary>The window that explains the next step of the tutorial. It closes when the player has read it, or does the step.</summary>
public sealed partial class TutorialTips : Page
{
    [Saved] public TextEx txt_Title, txt_Body, txt_Button;

    private TutorialState step;

    private static TutorialSetup stage => TutorialSetup.instance;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        step = (TutorialState)ev.id; // a quick player may have done it by now
        UpdateUI();
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name is HudEvents.FieldItemGet or HudEvents.EndRecover)
        {
            HudEvents.Send(ev.name, ev.id); // signs in the world send to the page on top
            return true;
        }
        if (ev.name != ToBackEvent || !TutorialSetup.isValid) return base.OnEvent(ev);
        if (stage.isPsychopathMode) PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.UpdateUI);
        else if (stage.tutorialState == step)
        {
            stage.NextState();
            if (stage.tutorialState == TutorialState.End_Tips2)
            {
                step = TutorialState.End_Tips2;
                UpdateUI();
                ButtonEx.LetGo(Transform); // a double click on "Next" would sail home, too
                return true;
            }
        }
        return base.OnEvent(ev);
    }

    public override void UpdateUI()
    {
        if (TutorialSetup.isValid) ShowTexts(stage.isPsychopathMode ? "Practice" : step.ToString());
        base.UpdateUI();
    }

    protected override void OnFrame()
    {
        if (TutorialSetup.isValid && stage.tutorialState != step) SendEvent(ToBackEvent);
    }

    private void ShowTexts(string key)
    {
        // The farewell has two texts under one title.
        if (key != nameof(TutorialState.End_Tips2)) txt_Title.Content = GetString(key);
        txt_Body.Content = MatchKeys.WriteNames(GetString(key + "_Body"));
        if (key == nameof(TutorialState.End_Tips)) txt_Button.Content = GetString("STR_BUTTON_NEXT");
        else if (key == nameof(TutorialState.End_Tips2)) txt_Button.Content = GetString("STR_BUTTON_OK");
    }
}
