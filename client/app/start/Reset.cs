namespace Game;

/// <summary>Runs in a scene of its own: destroys the rest of the game, then loads the boot scene again.</summary>
public sealed partial class Reset : Component
{
    /// <summary>Runs once while there is no game: the next one may have other files and servers.</summary>
    [SurvivesReset] public static IEnumerator Between;

    protected override void OnStart() => Run(Steps());

    private IEnumerator Steps()
    {
        TimeScale.Clear();
        if (Main.isValid) DestroyNow(Main.instance.Owner);
        for (int i = 0; i < 3; i++) yield return null;

        StaticState.Reset();
        ProjectConfing.RuntimeInitializeOnLoad();
        for (int i = 0; i < 3; i++) yield return null;

        var next = Between is null ? null : Run(Between);
        Between = null;

        // Each pass may release objects that kept others alive.
        for (int i = 0; i < 6; i++)
        {
            yield return Assets.UnloadUnused();
            yield return null;
        }
        Bundle.UnloadAll(destroyLoaded: true);
        GC.Collect();
        yield return null;
        yield return next;
        Scenes.Load("Main");
    }
}
