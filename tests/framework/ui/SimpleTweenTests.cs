/*
 * Checks the shared SimpleTween player: replacing, stopping, delays, choice of the property by
 * target, and callbacks that interfere with running tweens. The constructor calls Create before
 * any test plays something, and Pass then drives the instance by hand. The test class is the
 * listener for progress and completion; both write to told, which Told returns and empties, so
 * each check sees just what came since the last one.
 */
namespace FrameworkTests.UI;

public sealed class SimpleTweenTests : TestWorld, SimpleTween.IComplete, SimpleTween.IFloatProcess
{
    private readonly CanvasGroup group;
    private readonly List<string> told = [];
    /// <summary>
    /// Lets a test act from inside a completion callback; it does nothing unless it is replaced.
    /// </summary>
    private Action<int> onComplete = static _ => { };

    public SimpleTweenTests()
    {
        group = new SceneObject("group").Add<CanvasGroup>();
        SimpleTween.Create();
    }

    void SimpleTween.IComplete.OnSimpleTweenComplete(SimpleTween.Type type, EngineObject target, int data)
    {
        told.Add("done " + data);
        onComplete(data);
    }

    void SimpleTween.IFloatProcess.OnSimpleTweenFloatProcess(SimpleTween.Type type, EngineObject target, int data, float value, bool isEnd) =>
        told.Add($"{data}: {value:0.##}{(isEnd ? " end" : "")}");

    /// <summary>
    /// Passes the time first and updates the tweens afterwards, so that they see the new frame's
    /// time.
    /// </summary>
    private static void Pass(float seconds)
    {
        Runtime.Frame(seconds);
        SimpleTween.instance.OnUpdate();
    }

    private string Told()
    {
        string all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    [Fact]
    public void OneTweenForEachPropertyOfATarget()
    {
        SimpleTween.Play(SimpleTween.Type.CanvasGroupAlpha, group, 1, 0, 0.5f, this, 1);
        Pass(0.25f);
        Assert.Equal(0.5f, group.Alpha, 0.01f);
        // Takes the place of the running fade on the same property. The start value 0.8 is written
        // at once, in spite of the delay, and the completion of tween 1 is never told.
        SimpleTween.Play(SimpleTween.Type.CanvasGroupAlpha, group, 0.8f, 0, 0.4f, this, 2, delay: 0.1f);
        Assert.Equal(0.8f, group.Alpha);
        Pass(0.1f);
        Assert.Equal(0.8f, group.Alpha, 0.01f);
        Pass(0.5f);
        Assert.Equal((0, "done 2"), (group.Alpha, Told()));

        SimpleTween.Play(SimpleTween.Type.CanvasGroupAlpha, group, 1, 0, 0.5f, this, 3);
        SimpleTween.Stop(SimpleTween.Type.CanvasGroupAlpha, group);
        SimpleTween.Play(SimpleTween.Type.TransformLocalScaleX, group.Transform, 0, 1, 0.5f, this, 4);
        // Neither the stopped tween 3 nor tween 4, whose target is destroyed, may call back.
        EngineObject.DestroyNow(group.Owner);
        Pass(1);
        Assert.Equal("", Told());
    }

    [Fact]
    public void TheTargetDecidesWhatMoves()
    {
        var image = new SceneObject("image").Add<Image>();
        // An image fades its alpha, here from 1, and is disabled once it arrives at 0.
        SimpleTween.Play(image, 0, 0.2f);
        Pass(0.1f);
        Assert.Equal((0.5f, true), (image.Color.A, image.Enabled));
        Pass(0.2f);
        Assert.False(image.Enabled);

        image.Owner.ActiveSelf = false;
        // A scene object has nothing to blend, so it becomes active at the end and is still
        // inactive at 0.9 of 1 second.
        SimpleTween.Play(image.Owner, 1, 1);
        Pass(0.9f);
        Assert.False(image.Owner.ActiveSelf);
        Pass(0.2f);
        Assert.True(image.Owner.ActiveSelf);
        // Without a duration the callback comes at once, before Play returns.
        SimpleTween.Play(image.Transform, 3, 0, this, 5);
        Assert.Equal((3, "done 5"), (image.Transform.LocalScale.Y, Told()));
        // A texture has no property to move, so not even the completion is told.
        SimpleTween.Play(new Texture2D(1, 1), 3, 0, this);
        Assert.Equal("", Told());
    }

    [Fact]
    public void CallbacksMayStartAndStopTweens()
    {
        onComplete = data =>
        {
            if (data == 1) SimpleTween.Play(SimpleTween.Type.CanvasGroupAlpha, group, 0, 1, 1, this, 2);
            if (data == 3) SimpleTween.Stop(SimpleTween.Type.TransformLocalScale, group.Transform);
            if (data == 4) throw new InvalidOperationException("Oops");
        };
        SimpleTween.Play(SimpleTween.Type.CanvasGroupAlpha, group, 1, 0, 0.1f, this, 1);
        SimpleTween.DelayCall(group, 0.1f, this, 3);
        SimpleTween.DelayCall(group, 0.1f, this, 4);
        SimpleTween.Play(SimpleTween.Type.TransformLocalScale, group.Transform, 0, 1, 0.1f, this, 5);
        SimpleTween.Play(group, this, 0.2f, this, 6);
        Pass(0.1f);
        // Callback 3 stops tween 5 before its turn in the same update, and the exception from
        // callback 4 is logged without keeping tween 6 from its step.
        Assert.Equal("done 1, done 3, done 4, 6: 0.5", Told());
        Assert.Contains("Oops", LoggedErrors.TakeOne());
        // Tween 2, started by callback 1, has written its start value 0 but has not moved yet. The
        // next half second brings it to 0.5.
        Assert.Equal(0, group.Alpha);
        Pass(0.5f);
        Assert.Equal("6: 1 end, done 6", Told());
        Assert.Equal(0.5f, group.Alpha);
        // Timers follow the game's time.
        Time.Scale = 0;
        Pass(5);
        Assert.Equal(0.5f, group.Alpha);
    }
}
