/*
 * Passes a press or release to the listeners first, then plays the tween that goes with it. A
 * tween group that isn't set is copied from the shared ones of UITweenManager during a press, so
 * that the release finds its own ready.
 */
namespace Game;

/// <summary>An on-screen game control. It reports when it is pressed and released, and moves like a button.</summary>
public partial class ControlerButton : Component, IPointerDown, IPointerUp
{
    [Saved] public UIEvent onPointerDown = new(), onPointerUp = new();
    [Saved] public TweenGroup buttonDownTweenGroup, buttonUpTweenGroup;

    public void OnPointerDown(PointerData data)
    {
        onPointerDown.Invoke();
        if (UITweenManager.isValid)
        {
            CopyShared(ref buttonDownTweenGroup, "ButtonDown1");
            CopyShared(ref buttonUpTweenGroup, "ButtonUp1");
        }
        if (buttonDownTweenGroup != null) buttonDownTweenGroup.PlayTweens();
    }

    public void OnPointerUp(PointerData data)
    {
        onPointerUp.Invoke();
        if (buttonUpTweenGroup != null) buttonUpTweenGroup.PlayTweens();
    }

    private void CopyShared(ref TweenGroup group, string name)
    {
        var shared = UITweenManager.instance.tweens[name];
        // A group that is already set wins over the shared one. If neither exists, the field stays
        // null, the handlers skip the tween, and the next press tries again.
        if (group != null || shared == null) return;
        group = Add<TweenGroup>();
        group.CopyParams(shared);
        group.SetupTargetObject(this);
    }
}
