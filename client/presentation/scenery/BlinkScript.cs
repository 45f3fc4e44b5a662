namespace Game;

/// <summary>Lets a face blink. The first form of the mesh beside it has closed eyes.</summary>
public partial class BlinkScript : Component
{
    private const float ClosedTime = 0.2f;

    [Saved] public bool canNotBlink;

    /// <summary>Seconds from one blink to the next.</summary>
    [Saved] public float blinkPause;

    /// <summary>Weight a second; 100 are closed eyes.</summary>
    [Saved] public float blinkSpeed = 1500;

    [Saved] public float maxBlinkWeight = 100, minBlinkWeight;

    private SkinnedMeshRenderer characterMeshRenderer;
    private bool blinking;
    private float blinkWeight;

    /// <summary>Starts again, from the current weight.</summary>
    public void BlinkTest()
    {
        characterMeshRenderer.SetShapeWeight(0, blinkWeight);
        StopAllSteps();
        Run(Blink());
    }

    protected override void OnCreate() => characterMeshRenderer = Get<SkinnedMeshRenderer>();

    // Also when the calm face comes back after another one, which may have taken its place in the middle of a blink.
    protected override void OnEnabled() => Run(Blink());

    protected override void OnFrame()
    {
        if (canNotBlink || characterMeshRenderer == null) return;
        // The last step may exceed the limit. The mesh clamps the weight.
        if (blinking && blinkWeight <= maxBlinkWeight) blinkWeight += Time.Delta * blinkSpeed;
        else if (!blinking && blinkWeight >= minBlinkWeight) blinkWeight -= Time.Delta * blinkSpeed;
        characterMeshRenderer.SetShapeWeight(0, blinkWeight);
    }

    private IEnumerator Blink()
    {
        while (!canNotBlink)
        {
            blinking = false;
            yield return null; // who adds the component sets the pause afterwards
            yield return Wait.Seconds(blinkPause);
            blinking = true;
            yield return Wait.Seconds(ClosedTime);
        }
    }
}
