namespace Game;

// A character that was hit blinks for a while. That is only for the eye: the server decides which hits count.
public partial class CharacterObject
{
    private const float blinkTime = 2, blinksPerSecond = 5;

    private StepFunction invincibleAction;

    public void InvincibleStart()
    {
        Stop(invincibleAction);
        invincibleAction = Run(Blink());
    }

    public void InvincibleEnd()
    {
        if (invincibleAction is null) return;
        Stop(invincibleAction);
        EndBlink(rendererProperty.mainColor);
    }

    // Steps end with the object, but the tint would stay.
    protected override void OnDisabled()
    {
        InvincibleEnd();
        base.OnDisabled();
    }

    private IEnumerator Blink()
    {
        var color = rendererProperty.mainColor;
        for (float elapsed = 0; elapsed < blinkTime; elapsed += Time.Delta)
        {
            // A quarter of each blink up, half of it bright, a quarter down
            float part = elapsed * blinksPerSecond * 4 % 4;
            float dark = float.Clamp(MathF.Abs(part - 2) - 1, 0, 1);
            rendererProperty.mainColor = color.WithAlpha(Vectors.Lerp(0.8f, 0.3f, dark));
            yield return null;
        }
        EndBlink(color);
    }

    private void EndBlink(Color color)
    {
        rendererProperty.mainColor = color.WithAlpha(1);
        invincibleAction = null;
        rendererProperty.Clear();
    }
}
