namespace Quoll;

// Pressing and releasing, and the tweens that show it
public partial class ButtonEx
{
    /// <summary>The pressed buttons in the order of pressing.</summary>
    public static List<DownInfo> downList = new();

    private TweenGroup buttonDownTweenGroup, buttonUpTweenGroup;

    /// <summary>Pointers whose press and release wait for the press tween.</summary>
    private PointerData reserveOnPointerDownEventData, reserveOnPointerUpEventData;

    /// <summary>The pointer whose click is still to come. Without a release tween the press has ended before it.</summary>
    private PointerData releasedPointer;

    /// <summary>True while the pressing pointer is beside the button. The button then looks released.</summary>
    private bool isRaised;

    private Action cachedOnTweenComplete;
    private bool setupedTweens;

    /// <summary>A pressed button and where it was hit.</summary>
    public struct DownInfo
    {
        public ButtonEx button;
        public PointerHit reycastResult;
    }

    /// <summary>The tweens are shared with other buttons.</summary>
    public bool isManagedTween => tweenType is >= TweenType.Type1 and <= TweenType.Type8;

    public bool enableTweens
    {
        get => buttonDownTweenGroup != null && buttonDownTweenGroup.Enabled || buttonUpTweenGroup != null && buttonUpTweenGroup.Enabled;
        set
        {
            Switch(buttonDownTweenGroup, value);
            Switch(buttonUpTweenGroup, value);
        }
    }

    public static bool isDown(ButtonEx button) => GetDownInfoIndex(button) >= 0;

    public static void AddDown(ButtonEx button, PointerData eventData)
    {
        if (!isDown(button)) downList.Add(new DownInfo { button = button, reycastResult = eventData.PressHit });
    }

    public static void RemoveDown(ButtonEx button) => downList.RemoveAt(GetDownInfoIndex(button));

    public static int GetDownInfoIndex(ButtonEx button)
    {
        for (int i = 0; i < downList.count; i++)
            if (ReferenceEquals(downList.datas[i].button, button)) return i;
        return -1;
    }

    /// <summary>Releases all buttons, because something else takes over the screen.</summary>
    public static void ClearDown()
    {
        for (int i = downList.count - 1; i >= 0 && i < downList.count; i--)
        {
            var button = downList.datas[i].button;
            if (button == null) continue;
            button.reserveOnPointerDownEventData = button.reserveOnPointerUpEventData = null;
            if (button.tweenType != TweenType.None) button.PlayTweenGroup(button.buttonUpTweenGroup);
            button.CleanupTweens();
        }
        downList.Clear();
    }

    /// <summary>
    /// Releases the buttons below an object without a click, because they are about to stand for something else. Nor does the second click of a
    /// double click press them.
    /// </summary>
    public static void LetGo(Transform parent)
    {
        EventSystem.ForgetClick(parent);
        for (int i = downList.count - 1; i >= 0 && i < downList.count; i--)
        {
            var button = downList.datas[i].button;
            if (button != null && button.Transform.IsUnder(parent)) button.DropPress();
        }
    }

    public override void OnPointerDown(PointerData data) => Press(data);

    public override void OnPointerUp(PointerData data)
    {
        if (onPointerUp?.Invoke(this, data) == false) return;
        if (tweenType == TweenType.None)
        {
            if (data is not null) base.OnPointerUp(data);
            return;
        }
        if (!isDown(this))
        {
            // A long press releases the button while the finger is still on it. It has looked pressed until now.
            if (data is not null) base.OnPointerUp(data);
            return;
        }
        releasedPointer = data;
        if (reserveOnPointerDownEventData is not null) reserveOnPointerUpEventData = data;
        else Release(data);
    }

    public override void OnPointerEnter(PointerData data)
    {
        base.OnPointerEnter(data);
        FollowPointer();
    }

    public override void OnPointerExit(PointerData data)
    {
        base.OnPointerExit(data);
        FollowPointer();
    }

    /// <summary>Ends the press. There is no click then.</summary>
    protected virtual void DropPress()
    {
        reserveOnPointerDownEventData = reserveOnPointerUpEventData = releasedPointer = null;
        CleanupTweens();
    }

    /// <summary>False when the button does not take the press.</summary>
    protected virtual bool Press(PointerData data)
    {
        releasedPointer = null;
        if (onPointerDown?.Invoke(this, data) == false || !IsInteractable()) return false;
        if (tweenType == TweenType.None)
        {
            base.OnPointerDown(data);
            return true;
        }
        SetupTweens();
        if (isDown(this) && buttonUpTweenGroup != null && buttonUpTweenGroup.isPlaying) buttonUpTweenGroup.FinishImmediate(true);
        if (isDown(this) || enableTweens) return false;
        // At once: the click may select something else before the press tween has ended.
        Select();
        AddDown(this, data);
        enableTweens = true;
        reserveOnPointerDownEventData = data;
        PlayTweenGroup(buttonDownTweenGroup);
        return true;
    }

    /// <summary>The press tween or the release tween has ended.</summary>
    protected virtual void OnTweenComplete()
    {
        var ended = TweenGroup.current;
        if (isManagedTween && ended != null && (ended == buttonDownTweenGroup || ended == buttonUpTweenGroup)) ended.ClearReference();
        if (reserveOnPointerDownEventData is not { } down)
        {
            if (!isDown(this)) return;
            enableTweens = false;
            RemoveDown(this);
            return;
        }
        reserveOnPointerDownEventData = null;
        BeginPress(down);
        if (reserveOnPointerUpEventData is { } up)
        {
            reserveOnPointerUpEventData = null;
            Release(up);
        }
        else FollowPointer();
    }

    private void Release(PointerData data)
    {
        if (data is not null) base.OnPointerUp(data);
        if (!isRaised)
        {
            PlayTweenGroup(buttonUpTweenGroup);
            return;
        }
        isRaised = false;
        if (buttonUpTweenGroup.isPlaying) buttonUpTweenGroup.FinishImmediate(true);
        OnTweenComplete();
    }

    /// <summary>
    /// Shows the button as released while the pressing pointer is beside it: letting go there is no click. Shared tweens are left
    /// alone, because another button may be using them.
    /// </summary>
    private void FollowPointer()
    {
        if (!IsPressed || !isDown(this) || reserveOnPointerDownEventData is not null || isManagedTween || isRaised != IsPressedInside) return;
        if (buttonDownTweenGroup == null || buttonUpTweenGroup == null) return;
        isRaised = !isRaised;
        var (begins, ends) = isRaised ? (buttonUpTweenGroup, buttonDownTweenGroup) : (buttonDownTweenGroup, buttonUpTweenGroup);
        ends.StopTweens();
        begins.PlayTweens(null);
    }

    private void PlayTweenGroup(TweenGroup group)
    {
        cachedOnTweenComplete ??= OnTweenComplete;
        if (group == null)
        {
            cachedOnTweenComplete();
            return;
        }
        if (isManagedTween) group.SetupTargetObject(TweenTarget());
        group.PlayTweens(cachedOnTweenComplete);
    }

    private void SetupTweens()
    {
        if (setupedTweens) return;
        setupedTweens = true;
        if (!UITweenManager.isValid || tweenType == TweenType.None) return;
        if (tweenType == TweenType.AttachedTweenGroup)
        {
            FindAttachedTweens();
            return;
        }
        bool isCopy = !isManagedTween;
        int number = (int)tweenType - (isCopy ? 8 : 0);
        buttonDownTweenGroup = SharedTween(UIOnScreen.tweenDownNames[number], isCopy);
        buttonUpTweenGroup = SharedTween(UIOnScreen.tweenUpNames[number], isCopy);
    }

    private Component TweenTarget()
    {
        var graphic = TargetGraphic;
        return graphic != null ? graphic : this;
    }

    private void FindAttachedTweens()
    {
        var groups = Temporary.tweenGroupList;
        Owner.GetAll(groups);
        foreach (var group in groups)
        {
            group.resetOnDisabled = group.Enabled = false;
            if (group.groupName == UIOnScreen.tweenDownNames[0]) buttonDownTweenGroup = group;
            else if (group.groupName == UIOnScreen.tweenUpNames[0]) buttonUpTweenGroup = group;
        }
        groups.Clear();
    }

    private TweenGroup SharedTween(string name, bool isCopy)
    {
        var group = UITweenManager.instance.tweens[name];
        if (group == null || !isCopy) return group;
        var copy = UITweenManager.instance.Add<TweenGroup>();
        copy.CopyParams(group);
        copy.SetupTargetObject(TweenTarget());
        copy.Enabled = false;
        return copy;
    }

    private void CleanupTweens()
    {
        if (!setupedTweens) return;
        setupedTweens = false;
        bool wasDown = isDown(this);
        if (wasDown)
        {
            if (buttonDownTweenGroup != null && buttonDownTweenGroup.Enabled) buttonDownTweenGroup.ResetTweens();
            if (buttonUpTweenGroup != null && buttonUpTweenGroup.Enabled) buttonUpTweenGroup.FinishImmediate(true);
        }
        if (tweenType > TweenType.Type8)
        {
            Destroy(buttonDownTweenGroup);
            Destroy(buttonUpTweenGroup);
            buttonDownTweenGroup = buttonUpTweenGroup = null;
        }
        if (wasDown) enableTweens = false;
        isRaised = false;
        RemoveDown(this);
    }

    private static void Switch(TweenGroup group, bool on)
    {
        if (group == null) return;
        if (!on) group.StopTweens();
        group.Enabled = on;
    }
}
