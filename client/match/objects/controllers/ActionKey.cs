namespace Game;

/// <summary>Gives the control that it sits on the key of an action.</summary>
public partial class ActionKey : KeySign
{
    private KeyPress press;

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
        press.Key = MatchKeys.Get(action);
        base.OnCreate();
    }
}
