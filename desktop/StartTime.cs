using Engine;
using Quoll;

namespace Desktop;

/// <summary>Tells how long the player had to wait for the first page that takes input.</summary>
internal sealed class StartTime : Component
{
    public static bool IsOver { get; private set; }

    public static void Tell() => new SceneObject("StartTime") { SurvivesLoads = true }.Add<StartTime>();

    protected override void OnFrame()
    {
        if (!PageSystemManager.isStable) return;
        IsOver = true;
        Log.Info($"Ready {Time.SinceStart:0.00} s after the start.");
        Destroy(Owner);
    }
}
