/*
 * Measures frames in which 200 looping tweens move plain objects or change images on a canvas.
 * Each benchmark has a setup of its own, which resets the runtime, starts the tweens through Play
 * and runs one frame ahead of the measurement.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>A headless frame with 200 running tweens, each on a thing of its own: at most 0.1 ms, without garbage.</summary>
public class Tweens
{
    private const int Count = 200;

    /// <summary>
    /// One curve serves all tweens, so it adds no allocation for each of them.
    /// </summary>
    private static readonly Curve ease = new(new CurveKey(0, 0, 3, 3), new CurveKey(1, 1, 0, 0));

    [GlobalSetup(Target = nameof(OfTransforms))]
    public void SetupTransforms()
    {
        Runtime.Reset();
        for (int i = 0; i < Count; i++) Play(new SceneObject(), TweenAction.ActionType.LocalPosition);
        Runtime.Frame();
    }

    [GlobalSetup(Target = nameof(OfImages))]
    public void SetupImages()
    {
        Runtime.Reset();
        var canvas = new SceneObject("canvas").Add<Canvas>();
        for (int i = 0; i < Count; i++)
        {
            var image = new SceneObject("", new UITransform()).Add<ImageEx>();
            image.Transform.SetParent(canvas.Transform, keepWorld: false);
            image.UITransform.Size = new Vector2(20);
            // Even images move and odd ones change their alpha, 100 of each.
            Play(image.Owner, i % 2 == 0 ? TweenAction.ActionType.UIAnchoredPosition : TweenAction.ActionType.UIGraphicAlpha);
        }
        Runtime.Frame();
    }

    [Benchmark]
    public void OfTransforms() => Runtime.Frame();

    /// <summary>The canvas draws them again, too.</summary>
    [Benchmark]
    public void OfImages() => Runtime.Frame();

    private static void Play(SceneObject target, TweenAction.ActionType type)
    {
        var group = target.Add<TweenGroup>();
        // Going back and forth keeps a tween busy past its 0.7 seconds, so the measured frames
        // don't run out of work.
        group.tweenArray =
        [
            new TweenAction(type) { from = new Vector3(0.2f), to = new Vector3(300), duration = 0.7f, animType = Tween.AnimType.PingPong, animationCurve = ease },
        ];
        group.PlayTweens();
    }
}
