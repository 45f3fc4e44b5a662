namespace Quoll;

/// <summary>A button that sends another event when it is held for a while. The click of that press is dropped.</summary>
public partial class LongDownableButton : ButtonEx
{
    public static float defaultLongDownTime = 0.5f;

    /// <summary>The button whose <see cref="onLongDown"/> is running.</summary>
    public static LongDownableButton currentLongDownableButton;

    [Saved] public string longDownEventName = "";
    [Saved] public int longDownEventID;
    [Saved] public float longDownTime = defaultLongDownTime;

    /// <summary>Seconds left while the button is held; 0 after a release, below 0 once it was held long enough.</summary>
    public float longDownTimer;

    public Action onLongDown;

    /// <summary>The finger that holds the button.</summary>
    private PointerData holding;

    /// <summary>False once the finger is gone. When all pointers are cancelled, no release is reported.</summary>
    public bool isHeld => holding is { IsDown: true } && holding.Pressed == Owner;

    /// <summary>The long press has ended. The button is released at once, although the finger is still on it.</summary>
    public virtual void OnLongDown()
    {
        longDownTimer = -1;
        PageEvent.Send(Owner, longDownEventName, longDownEventID, ref _eventReceiver, null);
        var outer = currentLongDownableButton;
        currentLongDownableButton = this;
        try
        {
            onLongDown?.Invoke();
        }
        finally
        {
            currentLongDownableButton = outer;
        }
        if (isDown(this)) base.OnPointerUp(null);
    }

    public override void OnPointerUp(PointerData data)
    {
        if (longDownTimer > 0)
        {
            longDownTimer = 0;
            Disarm();
        }
        base.OnPointerUp(data);
    }

    public override void OnPointerClick(PointerData data)
    {
        if (longDownTimer >= 0) base.OnPointerClick(data);
    }

    protected override bool Press(PointerData data)
    {
        if (!base.Press(data)) return false;
        // A second finger changes nothing.
        if (longDownTimer > 0) return true;
        holding = data;
        Arm(longDownTime);
        return true;
    }

    /// <summary>Starts the countdown, which the UI's manager does for all buttons.</summary>
    protected void Arm(float seconds)
    {
        if (!UISystemManager.isValid) return;
        longDownTimer = seconds;
        UISystemManager.instance.RegistLongDownButton(this);
    }

    protected override void DropPress()
    {
        base.DropPress();
        longDownTimer = 0;
        Disarm();
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        onLongDown = null;
    }

    private void Disarm()
    {
        UISystemManager.instance?.UnregistLongDownButton(this);
    }
}
