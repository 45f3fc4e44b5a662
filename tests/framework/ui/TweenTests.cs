/*
 * Checks single tweens from the bare value up to components. Tween turns time into a value by its
 * value type, TweenAction writes such a value to a property of a target, and the components play
 * with their scene object. Most tests pass time by calling Update themselves and read the value or
 * the target right after it; those with components run frames. Exact comparisons work because the
 * steps are mostly quarters and halves.
 */
using ActionType = Quoll.TweenAction.ActionType;
using ValueType = Quoll.Tween.ValueType;

namespace FrameworkTests.UI;

public sealed class TweenTests : TestWorld
{
    [Theory]
    [InlineData(Tween.AnimType.Once, "- 0 0.5 1! 1")]
    [InlineData(Tween.AnimType.Loop, "- 0 0.5 1 0.5 1 0.5")]
    [InlineData(Tween.AnimType.PingPong, "- 0 0.5 1 0.5 0 0.5 1 0.5")]
    public void TimeRunsAsTheTypeSays(Tween.AnimType animType, string expected)
    {
        // The second step ends with the delay.
        var tween = new Tween(ValueType.Float, 0, 1, 1, 1.25f) { animType = animType };
        string seen = "";
        tween.onUpdate = () =>
        {
            Assert.Same(tween, Tween.current);
            seen = tween.value.Float.ToString();
        };
        // Completion comes after the last update, hence 1 and then the mark. A question mark would
        // show that the tween still counted as playing.
        tween.onComplete = () => seen += tween.isPlaying ? "?" : "!";
        tween.Update(0.25f);
        // The expected string sets how many steps are taken, one for each entry.
        var values = expected.Split(' ').Select(_ =>
        {
            tween.Update(0.5f);
            return seen == "" ? "-" : seen.Trim();
        }).ToArray();
        // A finished tween makes no further mark in seen, so the last entry is read from the
        // tween, which must keep its end value.
        if (animType == Tween.AnimType.Once) values[^1] = tween.value.Float.ToString();
        Assert.Equal(expected, string.Join(" ", values));
        Assert.Null(Tween.current);
    }

    /// <summary>
    /// With a duration of 1 and no delay, the time passed in is the factor itself.
    /// </summary>
    private static Vector4 At(ValueType type, float factor, Float4 from, Float4 to)
    {
        var tween = new Tween(type, from, to, 1, 0);
        tween.Update(factor);
        return tween.value;
    }

    [Fact]
    public void EachTypeHasItsOwnWay()
    {
        Float4 from = new(1, 2, 3, 4), to = new(3, 4, 5, 6);
        // The type decides how many components move; the others keep their value from the start.
        Assert.Equal(new Vector4(2, 2, 3, 4), At(ValueType.Float, 0.5f, from, to));
        Assert.Equal(new Vector4(2, 3, 4, 4), At(ValueType.Vector3, 0.5f, from, to));
        // The second component would be 1.5 and is held at 1. The last two lie outside the type
        // and keep 3 and 4.
        Assert.Equal(new Vector4(0.75f, 1, 3, 4), At(ValueType.Clamp01_2, 0.5f, new(0.5f, 2, 3, 4), Vector4.One));
        // Angles take the shorter way: 350 to 20 is 30 forward, so the middle is 365, and 10 to
        // 340 is 30 back, so it is -5.
        Assert.Equal(new Vector4(365, -5, 90, 4), At(ValueType.Angle3, 0.5f, new(350, 10, 0, 4), new(20, 340, 180, 0)));
        Vector4 half = At(ValueType.EulerAnglesSlerp, 0.5f, default, new(0, 90, 0));
        Assert.Equal(45, Rotation3.ToEuler(new Float4(half)).Y, 1e-3);

        // Here from holds four colours, each packed into one float, and to holds their times.
        Float4 colors = new(new Byte4(255, 0, 0, 255).Float, new Byte4(0, 255, 0, 255).Float, new Byte4(0, 0, 255, 0).Float, new Byte4(255, 255, 255, 255).Float);
        Float4 times = new(0.2f, 0.4f, 0.6f, 0.8f);
        Assert.Equal(new Vector4(1, 0, 0, 1), At(ValueType.FourKeyColor32, 0.1f, colors, times)); // not begun
        // Halfway between green at 0.4 and transparent blue at 0.6, alpha included.
        Assert.Equal(new Vector4(0, 0.5f, 0.5f, 0.5f), At(ValueType.FourKeyColor32, 0.5f, colors, times), (a, b) => Vector4.Distance(a, b) < 1e-4f);
        Assert.Equal(Vector4.One, At(ValueType.FourKeyColor32, 0.9f, colors, times));
    }

    [Fact]
    public void PlayingAgainKeepsWhatIsNotGiven()
    {
        int completed = 0;
        var tween = new Tween(ValueType.Float);
        // The curve rises to 2, so half the time gives 1 instead of 0.5.
        tween.Play(0, 1, 0.5f, 0, Curve.Line(0, 0, 1, 2), () => completed++);
        tween.Update(0.25f);
        Assert.Equal(1, tween.value.Float);
        // Setting the type it already has must not stop the tween.
        tween.valueType = ValueType.Float;
        Assert.True(tween.isPlaying);
        // Neither curve nor callback is given, so both stay: the end value is 2, and the callback
        // runs for the first time, as the play before was cut short.
        tween.Play(0, 1, 2, 0);
        tween.Update(2);
        Assert.Equal((2, 1), (tween.value.Float, completed));

        tween.Play(0, 1, 0, 0);
        tween.Update(1);
        // A play without duration ends without calling back.
        Assert.Equal((false, 1), (tween.isPlaying, completed));
        tween.Play(5, 6, 1, 0);
        // A real change of type stops the tween but leaves the value it had, 5.
        tween.valueType = ValueType.Vector2;
        Assert.Equal((false, 5), (tween.isPlaying, tween.value.Float));
    }

    private sealed class Half : ITweenActionAlphaProcessor
    {
        public float ProcessAlpha(float alpha) => alpha / 2;
    }

    [Fact]
    public void ActionsWriteToWhatTheyAreFor()
    {
        var image = new SceneObject("image", new UITransform()).Add<Image>();
        image.Color = new Color(0.1f, 0.2f, 0.3f, 0.4f);
        // Start and end are the same, so Reset writes exactly this value, without any time
        // passing.
        void Show(ActionType type, Float4 value, ITweenActionAlphaProcessor processor = null) =>
            new TweenAction(type, image) { from = value, to = value, alphaProcessor = processor }.Reset(true);

        Show(ActionType.UIGraphicColor, Color.White);
        // The colour type leaves alpha at 0.4, which has a type of its own.
        Assert.Equal(new Color(1, 1, 1, 0.4f), image.Color);
        Show(ActionType.UIGraphicAlpha, 1, new Half());
        Assert.Equal(new Color(1, 1, 1, 0.5f), image.Color);
        Show(ActionType.UIImageFillAmount, 0.25f);
        Assert.Equal(0.25f, image.FillAmount);
        Show(ActionType.LocalScaleY, 3);
        Show(ActionType.LocalRotation, new Vector3(0, 90, 0));
        Assert.Equal(new Vector3(1, 3, 1), image.Transform.LocalScale);
        Assert.Equal(90, image.Transform.LocalEuler.Y, 1e-3);
        Show(ActionType.UISize, new Vector2(30, 40));
        Show(ActionType.UIAnchoredPositionX, 7);
        // The rectangle lies around the pivot in the middle, so a width of 30 begins at -15 and a
        // height of 40 at -20.
        Assert.Equal(new Rect(-15, -20, 30, 40), ((UITransform)image.Transform).Rect);
        Assert.Equal(new Vector2(7, 0), ((UITransform)image.Transform).AnchoredPosition);
        // The object is active only from 1 on; a value just below still hides it.
        Show(ActionType.SceneObjectActive, 0.9999f);
        Assert.False(image.Owner.ActiveSelf);
        Show(ActionType.SceneObjectActive, 1);
        Assert.True(image.Owner.ActiveSelf);
    }

    [Fact]
    public void ARendererGetsAMaterialOfItsOwn()
    {
        var shared = new Material { Color = new Color(0, 0, 0, 0.5f) };
        var renderer = new SceneObject("renderer").Add<MeshRenderer>();
        renderer.SharedMaterial = shared;
        var action = new TweenAction(ActionType.RendererColor, renderer) { to = Color.White };
        action.Play();
        action.Update(0.5f);
        new TweenAction(ActionType.RendererUVOffset, renderer) { from = new Vector2(2, 3) }.Reset(true);
        // Red, green and blue are halfway from 0 to 1, while alpha stays as it was in the shared
        // material. That one must not change, as other renderers may use it.
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f, 0.5f), renderer.Material.Color);
        Assert.Equal((Vector2.One, new Vector2(2, 3)), (renderer.Material.MainTextureScale, renderer.Material.MainTextureOffset));
        Assert.Equal(new Color(0, 0, 0, 0.5f), shared.Color);

        var general = renderer.Add<TweenRendererGeneral>();
        general.propertyType = TweenRendererGeneral.PropertyType.Vector;
        general.propertyName = "_Rate";
        general.tween.to = Vector4.One;
        // The copy must write to the renderer of its own object and not to the one it was copied
        // from.
        var copy = EngineObject.Copy(general);
        Runtime.Frame(0.5);
        Assert.Equal(new Vector4(0.5f), copy.Get<MeshRenderer>().Material.GetVector("_Rate"));
    }

    [Fact]
    public void AnActionWithoutItsTargetStops()
    {
        var action = new TweenAction(ActionType.LocalPosition, new SceneObject("a").Transform);
        action.Play();
        Assert.True(action.CheckTargetObject());
        // The target goes away in the middle of a play. The next update notices it and stops, and
        // playing again has no effect.
        EngineObject.DestroyNow(action.targetObject);
        action.Update(0.1f);
        Assert.False(action.CheckTargetObject());
        Assert.False(action.isPlaying);
        action.Play();
        Assert.False(action.isPlaying);
    }

    [Fact]
    public void AComponentPlaysWithItsObject()
    {
        var tween = new SceneObject("a").Add<TweenLocalScale>();
        Runtime.Frame(0.25);
        // The component starts by itself. From 1 to 2 along x in one second, a quarter second
        // gives 1.25.
        Assert.Equal(new Vector3(1.25f, 1, 1), tween.Transform.LocalScale);
        tween.Owner.ActiveSelf = false;
        // Hiding the object resets the scale, and showing it starts the tween from the beginning,
        // not from 0.25.
        Assert.Equal(Vector3.One, tween.Transform.LocalScale);
        tween.Owner.ActiveSelf = true;
        Runtime.Frame(0.5);
        Assert.Equal(new Vector3(1.5f, 1, 1), tween.Transform.LocalScale);

        tween.resetOnDisabled = false;
        Runtime.Frame(0.5);
        // Without the reset the end value stays, and the component disables itself. Play enables
        // it and writes the start value at once.
        Assert.Equal((2, false), (tween.Transform.LocalScale.X, tween.Enabled));
        tween.Play();
        Assert.Equal((1, true), (tween.Transform.LocalScale.X, tween.Enabled));
    }

    [Fact]
    public void SteadyPlayMakesNoGarbage()
    {
        var action = new TweenAction(ActionType.LocalAngleY, new SceneObject("a").Transform) { to = 90, animType = Tween.AnimType.PingPong };
        action.Play();
        // One update before the measurement keeps costs of the first use out of it. The 100 steps
        // then cover ten seconds, so the turning points are measured too.
        action.Update(0.1f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) action.Update(0.1f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
