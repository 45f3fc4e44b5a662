using System.Reflection;

namespace Benchmarks;

/// <summary>What the bots of a match cost: it runs their trees with all searches and paths, and the surfaces they walk on, itself.</summary>
internal sealed class BotTimes
{
    private readonly List<Action> hooks = [];
    private readonly List<double> times = new(MatchRun.Seconds * Runtime.FramesPerSecond);
    private long garbage;

    public BotTimes()
    {
        var bots = PlayerManager.instance.botControllerList.list;
        for (int i = 0; i < bots.count; i++)
        {
            Take(bots.datas[i].value.behavior);
            Take(((BotPlayerObject)bots.datas[i].value.playerObject).botNav);
        }
    }

    /// <summary>After each frame.</summary>
    public void Frame()
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        double start = WorkClock.Now;
        foreach (var hook in hooks) hook();
        times.Add(WorkClock.Now - start);
        garbage += GC.GetAllocatedBytesForCurrentThread() - before;
    }

    public override string ToString()
    {
        var sorted = times.Order().ToArray();
        return $"The bots in it: {sorted.Average():0.000} ms a frame, 999 of 1000 under {sorted[sorted.Length * 999 / 1000]:0.0} ms, "
            + $"{(garbage + sorted.Length / 2) / sorted.Length} bytes of garbage";
    }

    // The engine leaves components alone that are switched off.
    private void Take(Component component)
    {
        component.Enabled = false;
        hooks.Add(component.GetType().GetMethod("OnFrame", BindingFlags.Instance | BindingFlags.NonPublic).CreateDelegate<Action>(component));
    }
}
