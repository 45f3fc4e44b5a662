namespace Game;

/// <summary>Notices that share a place lie below this. Only the newest one shows, else their texts would mix.</summary>
public partial class NewestNotice : Component
{
    // Each notice fades within a group of its own, by which it can be hidden.
    private CanvasGroup[] groups, notices;

    /// <summary>The number of the notice since it is seen; 0 for one that isn't.</summary>
    private int[] numbers;

    private int lastNumber;

    protected override void OnCreate()
    {
        groups = new CanvasGroup[Transform.ChildCount];
        notices = new CanvasGroup[groups.Length];
        numbers = new int[groups.Length];
        for (int i = 0; i < groups.Length; i++)
        {
            groups[i] = Transform.Child(i).Owner.Get<CanvasGroup>();
            notices[i] = Transform.Child(i).Child(0).Owner.Get<CanvasGroup>();
        }
    }

    protected override void OnLateFrame()
    {
        int newest = 0;
        for (int i = 0; i < notices.Length; i++)
        {
            bool isSeen = notices[i].Owner.ActiveSelf && notices[i].Alpha > 0;
            if (!isSeen) numbers[i] = 0;
            else if (numbers[i] == 0) numbers[i] = ++lastNumber;
            newest = int.Max(newest, numbers[i]);
        }
        if (newest == 0) return;
        for (int i = 0; i < groups.Length; i++) groups[i].Alpha = numbers[i] == newest ? 1 : 0;
    }
}
