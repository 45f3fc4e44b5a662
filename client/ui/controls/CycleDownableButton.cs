namespace Game;

/// <summary>A button that repeats its long press while it is held.</summary>
public partial class CycleDownableButton : LongDownableButton
{
    public static float defaultCycleDownTime = 0.5f;

    /// <summary>Seconds between two repeats.</summary>
    [Saved] public float cycleDownTime = defaultCycleDownTime;

    /// <summary>How many long presses the player has made without letting go.</summary>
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
