namespace Game;

/// <summary>Sends its event when it is pressed, and another when it is let go too early. It fills up while held.</summary>
public partial class HoldButton : LongDownableButton
{
    [Saved] public string cancelEventName = "";
    [Saved] public int cancelEventID;

    private bool hold;

    public override void OnPointerDown(PointerData data)
    {
        SendClickEvent(data);
        hold = true;
        if (longDownTimer < 0) longDownTimer = 0;
        base.OnPointerDown(data);
    }

    public override void OnPointerUp(PointerData data)
    {
        LetGo();
        base.OnPointerUp(data);
    }

    /// <summary>The press has sent the event already.</summary>
    public override void OnPointerClick(PointerData data) => hold = false;

    protected override void OnLateFrame()
    {
        if (hold && longDownTime > 0) Image.FillAmount = 1 - longDownTimer / longDownTime;
    }

    /// <summary>A button that vanishes under the finger is never released.</summary>
    protected override void OnDisabled()
    {
        LetGo();
        base.OnDisabled();
    }

    private void LetGo()
    {
        if (!hold) return;
        hold = false;
        Image.FillAmount = 1;
        // A second press that comes while the button still moves isn't timed: then the time stays 0.
        bool isTooEarly = longDownTimer == 0 || longDownTimer - Time.UnscaledDelta > 0;
        if (cancelEventName != "" && isTooEarly) PageEvent.Send(Owner, cancelEventName, cancelEventID, ref _eventReceiver, null);
    }
}
