namespace Game;

/// <summary>Notices that share a place lie below this. Only the newest one shows, else their texts would mix.</summary>
public partial class NewestNotice : Component
{
    // Each notice fades within a group of its own, by which it can be hidden.
    private CanvasGroup[] groups, notices;

    private bool[] wasSeen;

    protected override void OnCreate()
    {
        groups = new CanvasGroup[Transform.ChildCount];
        notices = new CanvasGroup[groups.Length];
        wasSeen = new bool[groups.Length];
        for (int i = 0; i < groups.Length; i++)
        {
            groups[i] = Transform.Child(i).Owner.Get<CanvasGroup>();
            notices[i] = Transform.Child(i).Child(0).Owner.Get<CanvasGroup>();
        }
    }

    protected override void OnLateFrame()
    {
        int newest = -1;
        for (int i = 0; i < notices.Length; i++)
        {
            bool isSeen = notices[i].Owner.ActiveSelf && notices[i].Alpha > 0;
            if (isSeen && !wasSeen[i]) newest = i;
            wasSeen[i] = isSeen;
        }
        if (newest < 0) return;
        for (int i = 0; i < groups.Length; i++) groups[i].Alpha = i == newest ? 1 : 0;
    }
}
