namespace Game;

/// <summary>Gives the control that it sits on the key of an action.</summary>
public partial class ActionKey : KeySign
{
    /// <summary>Long enough that a stray press does nothing.</summary>
    public const float shortHold = 0.35f;

    /// <summary>Seconds for which the key must be held; 0 if a tap does it.</summary>
    [Saved] public float holdTime;

    private KeyPress press;

    /// <summary>Off while another control has the key.</summary>
    public bool isOffered
    {
        get => press.Enabled;
        set => press.Enabled = value;
    }

    protected override string text => holdTime > 0 ? $"Hold {base.text}" : base.text;
    protected override bool isSeen => isOffered && base.isSeen;

    protected override void OnCreate()
    {
        press = Add<KeyPress>();
        var button = Get<ButtonEx>();
        press.ClicksAtOnce = button != null && button is not (LongDownableButton or AttackButton); // these are held
        press.PressesLate = button is AttackButton or HoldButton;
        base.OnCreate();
    }

    protected override void ShowKey()
    {
        if (press == null) return; // the control hasn't been shown yet
        (press.Key, press.HoldTime) = (MatchKeys.Get(action), holdTime);
        base.ShowKey();
    }
}
