namespace Game;

/// <summary>Gives the control that it sits on the key of an action.</summary>
public partial class ActionKey : KeySign
{
    /// <summary>Seconds until the key works after the control has appeared. An earlier press was meant for the control that had the key before.</summary>
    [Saved] public float delay;

    private KeyPress press;
    private float readyAt;

    /// <summary>Off while another control has the key.</summary>
    public bool isOffered
    {
        get => press.Enabled;
        set => press.Enabled = value;
    }

    protected override bool isSeen => isOffered && base.isSeen;

    protected override void OnCreate()
    {
        press = Add<KeyPress>();
        base.OnCreate();
    }

    protected override void ShowKey()
    {
        if (press == null) return; // the control hasn't been shown yet
        press.Key = MatchKeys.Get(action);
        base.ShowKey();
    }

    protected override void OnEnabled()
    {
        if (delay == 0) return;
        readyAt = Time.Now + delay;
        isOffered = false;
    }

    protected override void OnFrame()
    {
        if (delay > 0 && !isOffered && Time.Now >= readyAt) isOffered = true;
        base.OnFrame();
    }
}
