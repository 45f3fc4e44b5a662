namespace Game;

/// <summary>
/// Frames around the answers of a dialog, of which one shows. Enter gives that answer. The arrow keys show the left or the right one, and each
/// time the dialog opens, the first one is back.
/// </summary>
public partial class AnswerFrames : KeyTouch
{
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
