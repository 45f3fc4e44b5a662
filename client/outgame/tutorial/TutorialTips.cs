using TutorialState = Game.TutorialSetup.TutorialState;

namespace Game;

/// <summary>The window that explains the next step of the tutorial. Closing it goes on with the story.</summary>
public sealed partial class TutorialTips : Page
{
    public const string SkipEvent = "Skip";

    [Saved] public TextEx txt_Title, txt_Body, txt_Button;

    /// <summary>Leads out of the tutorial. Only the first window has it.</summary>
    [Saved] public SceneObject skip;

    /// <summary>Lies low on the screen, and so much higher when it would cover its subject: in the practice the skills.</summary>
    [Saved] public UITransform panel;
    [Saved] public float raisedBy;

    /// <summary>The keys that the window's text names. Each closes the window and also does its usual action, such as walking.</summary>
    private Key[] namedKeys = [];

    private static TutorialSetup stage => TutorialSetup.instance;

    public override string sendBackKeyEventName => skip.ActiveSelf ? SkipEvent : ToBackEvent;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        UpdateUI();
        if (TutorialSetup.isValid && (stage.isPsychopathMode || Covers(stage.GetSubject()))) panel.AnchoredPosition += new Vector2(0, raisedBy);
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name is not (ToBackEvent or SkipEvent) || !TutorialSetup.isValid) return base.OnEvent(ev);
        var key = ev.name == SkipEvent ? MatchKeys.Get(MatchAction.Leave) : pressedKey;
        if (key != Key.None && TutorialTop.current is var match && match != null) match.PressAgain(key);
        if (stage.isPsychopathMode) PageManager.instance.SetNotifyFlags((ulong)NotifyFlag.UpdateUI);
        else
        {
            stage.NextState();
            if (stage.tutorialState == TutorialState.End_Tips2)
            {
                UpdateUI();
                return true;
            }
        }
        return base.OnEvent(ev);
    }

    public override void UpdateUI()
    {
        if (TutorialSetup.isValid) ShowTexts(stage.isPsychopathMode ? "Practice" : stage.tutorialState.ToString());
        base.UpdateUI();
    }

    protected override void OnFrame()
    {
        if (pressedKey != Key.None) SendEvent(ToBackEvent);
    }

    /// <summary>The named key that went down in this frame, or whose control was touched.</summary>
    private Key pressedKey => Array.Find(namedKeys, Input.KeyDown) is not Key.None and var key ? key : FindTouchedKey();

    private Key FindTouchedKey()
    {
        var match = TutorialTop.current;
        foreach (var touch in Input.Touches)
        {
            if (!touch.Began || touch.Id >= Input.KeyTouches || match == null) continue;
            var key = match.FindKeyAt(touch.Position);
            if (Array.IndexOf(namedKeys, key) >= 0) return key;
        }
        return Key.None;
    }

    private bool Covers(Transform subject)
    {
        if (subject == null || !RenderManager.isValid) return false;
        var corners = new Vector3[4];
        panel.GetWorldCorners(corners);
        var uiCamera = UISystemManager.instance.uiCamera;
        Vector3 from = uiCamera.WorldToScreen(corners[0]), to = uiCamera.WorldToScreen(corners[2]);
        var foot = RenderManager.instance.mainCamera.WorldToScreen(subject.Position);
        return foot.X > from.X && foot.X < to.X && foot.Y < to.Y;
    }

    private void ShowTexts(string key)
    {
        // The farewell has two texts under one title.
        if (key != nameof(TutorialState.End_Tips2)) txt_Title.Content = GetString(key);
        string body = GetString(key + "_Body");
        txt_Body.Content = MatchKeys.WriteNames(body);
        namedKeys = MatchKeys.FindNamed(body);
        skip.ActiveSelf = key == nameof(TutorialState.Walk_Tips);
        if (key == nameof(TutorialState.End_Tips)) txt_Button.Content = GetString("STR_BUTTON_NEXT");
        else if (key == nameof(TutorialState.End_Tips2)) txt_Button.Content = GetString("STR_BUTTON_OK");
    }
}
