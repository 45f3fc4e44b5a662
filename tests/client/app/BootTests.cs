using System.Collections;
using System.IO;
using System.Reflection;
using proto;

namespace ClientTests.App;

public sealed class BootTests : IDisposable
{
    private readonly GameWorld game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheTitleComesAfterTheSplash()
    {
        GameWorld.Reach("TitleTop");
        GameWorld.Until(() => SceneObject.Find("SecondSplash") == null, "the end of the splash");
        Assert.False(UISystemManager.instance.isFadeOut);
    }

    [Fact]
    public void FramesAreCountedOnceASecond()
    {
        GameWorld.Reach("TitleTop");
        for (int i = 0; i < 80; i++)
        {
            Runtime.Frame(1 / 20.0);
            Runtime.Frame(0); // a frame without time doesn't count
        }
        Assert.Equal(20, Main.instance.fps, 0.5f);
    }

    [Fact]
    public void ResetsLeaveNothingBehind()
    {
        GameWorld.Reach("TitleTop");
        for (int i = 0; i < 3; i++) Reset();
        var (memory, files, steps, hooks) = Measure();
        for (int i = 0; i < 9; i++) Reset();
        var last = Reset();
        var (memoryLater, filesLater, stepsLater, hooksLater) = Measure();
        Assert.Equal(hooks, hooksLater);
        // On a busy machine some steps of the title end a little later.
        Assert.True(stepsLater < steps + 5, $"{stepsLater - steps} steps go on after ten resets.");
        Assert.False(last.IsAlive, "The game before the reset is still in memory.");
        // The runtime opens and closes idle connections by itself, so the numbers differ a little.
        Assert.True(filesLater < files + 25, $"{filesLater - files} files or connections stay open.");
        long lost = memoryLater - memory;
        if (lost >= 200_000)
        {
            // A busy machine may have needed a larger buffer, which the runtime then keeps. It does so once, but a leak grows with every reset.
            for (int i = 0; i < 10; i++) Reset();
            lost = Measure().Memory - memoryLater;
        }
        Assert.True(lost < 200_000, $"{lost} bytes are lost.");

        static WeakReference Reset()
        {
            var (old, art, id) = End();
            GameWorld.Until(() => Main.isValid && Main.instance.Id != id, "a new start");
            Assert.False(art.IsAlive, "The new game loads its art while that of the old one is still in memory.");
            GameWorld.Reach("TitleTop");
            return old;
        }

        // A method of its own: the caller's stack would keep the old game alive.
        static (WeakReference Game, WeakReference Art, int Id) End()
        {
            var game = Main.instance;
            game.Reset();
            return (new WeakReference(game), new WeakReference(SystemLook.Current.Card.Texture), game.Id);
        }
    }

    private static (long Memory, int Files, int Steps, int Hooks) Measure()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        var steps = (ICollection)typeof(Runtime).Assembly.GetType("Engine.StepFunctions")
            .GetField("running", BindingFlags.NonPublic | BindingFlags.Static).GetValue(null);
        int hooks = SocialsvProtoGen.onSendCall.GetInvocationList().Length + LoginsvProtoGen.onErrorRecvCall.GetInvocationList().Length;
        int files = OperatingSystem.IsLinux() ? Directory.GetFiles("/proc/self/fd").Length : 0;
        return (GC.GetTotalMemory(true), files, steps.Count, hooks);
    }
}
