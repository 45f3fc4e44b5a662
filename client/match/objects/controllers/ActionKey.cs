namespace Game;

/// <summary>Gives the control that it sits on the key of an action, and shows the key while the player uses the keyboard.</summary>
public partial class ActionKey : Component
{
    [Saved] public MatchAction action;

    /// <summary>Shows the name of the key. The object around it comes and goes.</summary>
    [Saved] public TextEx label;

    private const float margin = 8;

    private SceneObject sign;

    protected override void OnCreate()
    {
        Owner.GetOrAdd<KeyPress>().Key = MatchKeys.Get(action);
        if (label == null) return;
        label.Content = MatchKeys.GetName(action);
        sign = label.Transform.Parent == Transform ? label.Owner : label.Transform.Parent.Owner;
        sign.ActiveSelf = MatchKeys.isInUse;
        // Words need more room than letters.
        var place = (UITransform)sign.Transform;
        if (label.Content.Length > 1) place.Size = new Vector2(label.PreferredWidth + margin * 2, place.Size.Y);
    }

    protected override void OnFrame()
    {
        if (sign != null && sign.ActiveSelf != MatchKeys.isInUse) sign.ActiveSelf = MatchKeys.isInUse;
    }
}
