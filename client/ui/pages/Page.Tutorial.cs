namespace Game;

// What a page shows to guide a new player
public partial class Page
{
    /// <summary>Null until the first guide.</summary>
    private TutorialMask tutorialMask;

    public bool isShowTutorialMask => tutorialMask != null && tutorialMask.isShow;

    /// <summary>Darkens everything but one object, until the player presses it. Words beside it tell him why he should.</summary>
    public void TutorialGuideMask(string targetName, string title, string msg)
    {
        if (tutorialMask == null) CreateTutorialMask(Transform, () => SetupTutorialMask(Transform, targetName, title, msg));
        else SetupTutorialMask(Transform, targetName, title, msg);
    }

    /// <summary>Explains something in a dialog. With isUnder it lies in the lower part of the screen, and asks what to do.</summary>
    public void TutorialGuideMessage(string msg, string title, bool isUnder = false, Action<bool> onComplete = null, string yes = "", string no = "") =>
        PageManager.instance.Ask(isUnder ? "TutorialMessage2" : "TutorialMessage", $"{title}\n\n{msg}", yes, no, isYes => onComplete?.Invoke(isYes));

    private void CreateTutorialMask(Transform parent, Action onComplete)
    {
        var settings = OutGameSettings.instance;
        if (settings == null) return;
        InstantiateManager.Request(settings, settings.tutorialMaskTemplate, OnCreated, parent);

        void OnCreated()
        {
            var created = InstantiateManager.current.instantiatedSceneObject;
            var mask = created.Get<TutorialMask>();
            if (mask == null)
            {
                Destroy(created);
                return;
            }
            tutorialMask = mask;
            onComplete();
        }
    }

    private void SetupTutorialMask(Transform parent, string targetName, string title, string msg)
    {
        tutorialMask.Hide();
        tutorialMask.Say(title, msg);
        tutorialMask.Set(hierarchyData.canvasItem, this, targetName, parent);
    }
}
