namespace Game;

/// <summary>
/// A developer's scene that shows one model after the other, at the place and in the pose that is set for it, and saves pictures
/// of the screen. The tool that runs it asks for the lists first.
/// </summary>
public abstract partial class ModelCapture : Component
{
    [Saved] public AssetLoader loader;

    /// <summary>The parent of the model.</summary>
    [Saved] public Transform charaRoot;

    /// <summary>The settings of matches, which models of characters need. Inactive until the scene starts.</summary>
    [Saved] public SceneObject settingMgr;

    /// <summary>The names of all that can be shown; null until <see cref="GetDataLists"/> has made them.</summary>
    public string[] dataList { get; protected set; }

    /// <summary>The table has been loaded.</summary>
    public bool isLoaded { get; private set; }

    /// <summary>The model to be photographed is there.</summary>
    public bool isValidCapture => !loader.isLoading && hasModel;

    /// <summary>Where the picture of the selected model goes.</summary>
    public string capturePath => $"{captureDir}/cap_{selected + 1}.png";

    protected abstract int selected { get; }
    protected abstract bool hasModel { get; }

    private static string captureDir => Files.ShippedFolder + "/../ScreenCapture";

    private StepFunction change;

    public abstract void GetDataLists();

    /// <summary>Does nothing in the game: a developer's tool runs <see cref="CaptureScreen"/>.</summary>
    public void Capture() { }

    /// <summary>Does nothing in the game, like <see cref="Capture"/>.</summary>
    public void OpenCaptureDir() { }

    /// <summary>Saves the whole screen as it is at the end of this frame, in place of an older picture.</summary>
    public IEnumerator CaptureScreen()
    {
        yield return Wait.EndOfFrame;
        var saving = Engine.Capture.Save(capturePath);
        while (!saving.IsCompleted) yield return null;
    }

    protected IEnumerator LoadTable<T>(string name) where T : KeyColumnContainerBase
    {
        settingMgr.ActiveSelf = true;
        loader.Load<T>(new AssetPath("xor/one/container/" + name));
        yield return loader.Wait();
        isLoaded = true;
    }

    /// <summary>Models change one after the other, however fast they are selected.</summary>
    protected void Change(IEnumerator steps) => change = Run(DoChange(change, steps));

    private IEnumerator DoChange(StepFunction before, IEnumerator steps)
    {
        if (before is not null) yield return before;
        while (loader.isLoading) yield return null;
        yield return steps;
    }
}
