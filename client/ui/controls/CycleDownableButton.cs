namespace Game;

/// <summary>A button whose long press comes again and again while it is held.</summary>
public partial class CycleDownableButton : LongDownableButton
{
    public static float defaultCycleDownTime = 0.5f;

    /// <summary>Seconds from one to the next.</summary>
    [Saved] public float cycleDownTime = defaultCycleDownTime;

    /// <summary>How often it came in this press.</summary>
    public int cycleCount { get; private set; }

    public override void OnPointerDown(PointerData data)
    {
        cycleCount = 0;
        base.OnPointerDown(data);
    }

    public override void OnPointerUp(PointerData data)
    {
        cycleCount = 0;
        base.OnPointerUp(data);
    }

    public override void OnLongDown()
    {
        cycleCount++;
        base.OnLongDown();
        if (isHeld) Arm(cycleDownTime);
    }
}
