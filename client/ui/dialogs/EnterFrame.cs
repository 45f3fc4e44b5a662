namespace Game;

/// <summary>
/// A frame around one of two answers of a dialog. Enter gives that answer. The arrow keys move the frame to the left or to the right one. It
/// is back at its first place each time the dialog opens.
/// </summary>
public partial class EnterFrame : KeyTouch
{
    /// <summary>The frames around the answers. The one that shows takes Enter.</summary>
    [Saved] public SceneObject left;

    /// <summary>Several if the dialog has several answers in this place, one at a time.</summary>
    [Saved] public SceneObject[] right;

    [Saved] public bool startsLeft;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Choose(startsLeft);
    }

    protected override void Process()
    {
        if (IsPressed(Key.Left)) Choose(isLeft: true);
        else if (IsPressed(Key.Right)) Choose(isLeft: false);
    }

    private void Choose(bool isLeft)
    {
        left.ActiveSelf = isLeft;
        foreach (var frame in right) frame.ActiveSelf = !isLeft;
    }
}
