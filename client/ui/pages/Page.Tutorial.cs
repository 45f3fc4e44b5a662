namespace Game;

// What a page shows to guide a new player
public partial class Page
{
    /// <summary>Null until the first guide.</summary>
    private TutorialMask tutorialMask;

    public bool isShowTutorialMask => tutorialMask != null && tutorialMask.isShow;

    /// <summary>Darkens everything but one object, until the player presses it.</summary>
    public void TutorialGuideMask(string targetName)
    {
        if (tutorialMask == null) CreateTutorialMask(Transform, targetName);
        else SetupTutorialMask(Transform, targetName);
    }

    /// <summary>Explains something in a dialog. With isUnder it lies in the lower part of the screen.</summary>
    public void TutorialGuideMessage(string msg, string title, bool isUnder = false, Action onComplete = null) =>
        PageManager.instance.OpenSystemPage(isUnder ? "TutorialMessage2" : "TutorialMessage", _ => onComplete?.Invoke(), msg, title);

    private void CreateTutorialMask(Transform parent, string targetName)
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
            SetupTutorialMask(parent, targetName);
        }
    }

    private void SetupTutorialMask(Transform parent, string targetName) => tutorialMask.Set(hierarchyData.canvasItem, this, targetName, parent);
}
