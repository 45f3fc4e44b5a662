namespace Game;

/// <summary>Shows the name of the key that triggers an action. Players who use their fingers don't see it.</summary>
public partial class KeySign : Component
{
    [Saved] public MatchAction action;

    /// <summary>Shows the name of the key. The object around it comes and goes.</summary>
    [Saved] public TextEx label;

    private const float margin = 8;

    private SceneObject sign;

    protected virtual bool isSeen => MatchKeys.isAtHand;

    /// <summary>The control does something else from now on.</summary>
    public void SetAction(MatchAction action)
    {
        if (action == this.action) return;
        this.action = action;
        ShowKey();
    }

    protected override void OnCreate() => ShowKey();

    protected virtual void ShowKey()
    {
        if (label == null) return;
        label.Content = MatchKeys.GetName(action);
        sign = label.Transform.Parent == Transform ? label.Owner : label.Transform.Parent.Owner;
        sign.ActiveSelf = isSeen;
        // Words need more room than letters.
        var place = (UITransform)sign.Transform;
        if (label.Content.Length > 1) place.Size = new Vector2(label.PreferredWidth + margin * 2, place.Size.Y);
    }

    protected override void OnFrame()
    {
        if (sign != null && sign.ActiveSelf != isSeen) sign.ActiveSelf = isSeen;
    }
}
