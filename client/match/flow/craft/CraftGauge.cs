namespace Game;

/// <summary>Fills while something is being made, then tells the page.</summary>
public partial class CraftGauge : Component
{
    [Saved] public CanvasGroup canvasGroup;
    [Saved] public ImageEx gaugeValue;

    private StepFunction fillStep;

    public void StartGaugeFill(float seconds, PageEvent.IReceiver receiver)
    {
        Stop();
        canvasGroup.Alpha = 1;
        gaugeValue.FillAmount = 0;
        fillStep = Run(Fill(seconds, receiver));
    }

    /// <summary>Ends the filling without an event.</summary>
    public void Stop()
    {
        if (fillStep is not null) fillStep.Stop();
        fillStep = null;
    }

    private IEnumerator Fill(float seconds, PageEvent.IReceiver receiver)
    {
        for (float time = 0; time < seconds;)
        {
            time += Time.Delta;
            gaugeValue.FillAmount = time / seconds;
            yield return null;
        }
        // A busy page would miss it, and stay locked.
        while (receiver is PageBase { isQuiet: false }) yield return null;
        canvasGroup.Alpha = 0;
        fillStep = null;
        PageEvent.Send(receiver, Owner, CraftMenu.CompleteCraftEvent);
    }
}
