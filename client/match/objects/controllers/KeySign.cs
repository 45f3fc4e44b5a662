namespace Game;

/// <summary>Shows the name of the key that triggers an action. Players who use their fingers don't see it.</summary>
public partial class KeySign : Component
{
    [Saved] public MatchAction action;

    /// <summary>Shows the name of the key. The object around it comes and goes.</summary>
    [Saved] public TextEx label;

    private const float margin = 8;

    private SceneObject sign;
    private float letterWidth;

    protected virtual bool isSeen => MatchKeys.isAtHand;
    protected virtual string text => MatchKeys.GetName(action);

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
        label.Content = text;
        sign = label.Transform.Parent == Transform ? label.Owner : label.Transform.Parent.Owner;
        sign.ActiveSelf = isSeen;
        // Words need more room than letters.
        var place = (UITransform)sign.Transform;
        if (letterWidth == 0) letterWidth = place.Size.X;
        place.Size = place.Size with { X = label.Content.Length > 1 ? label.PreferredWidth + margin * 2 : letterWidth };
    }

    /// <summary>In the frame in which a control shows: a sign may have lost its key to another one.</summary>
    protected override void OnLateFrame()
    {
        if (sign != null && sign.ActiveSelf != isSeen) sign.ActiveSelf = isSeen;
    }
}
