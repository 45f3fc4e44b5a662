namespace Game;

/// <summary>Gives the control that it sits on the key of an action, and shows the key while the player uses the keyboard.</summary>
public partial class ActionKey : Component
{
    [Saved] public MatchAction action;

    /// <summary>Shows the name of the key. The object around it comes and goes.</summary>
    [Saved] public TextEx label;

    private SceneObject sign;

    protected override void OnCreate()
    {
        Owner.GetOrAdd<KeyPress>().Key = MatchKeys.Get(action);
        if (label == null) return;
        label.Content = MatchKeys.GetName(action);
        sign = label.Transform.Parent == Transform ? label.Owner : label.Transform.Parent.Owner;
        sign.ActiveSelf = MatchKeys.isInUse;
    }

    protected override void OnFrame()
    {
        if (sign != null && sign.ActiveSelf != MatchKeys.isInUse) sign.ActiveSelf = MatchKeys.isInUse;
    }
}
