namespace Quoll;

/// <summary>
/// The button of every screen. A click becomes a page event for the page above it; press and release play tweens, and the
/// button counts as pressed only once its press tween has ended, so that a quick tap shows all of it.
/// </summary>
public partial class ButtonEx : ButtonBase, PageEvent.ISender
{
    /// <summary>Asked before a button takes a pointer; false drops the event.</summary>
    public static Func<ButtonEx, PointerData, bool> onPointerDown, onPointerUp, onPointerClick;

    /// <summary>After a click event was sent, and after a click was dealt with.</summary>
    public static Action<ButtonEx> onEventSent, onClickEventSent;

    /// <summary>The event sent on a click; none when empty.</summary>
    [Saved] public string clickEventName = "";

    [Saved] public int clickEventID;
    [Saved] public TweenType tweenType = TweenType.Type1;

    protected PageEvent.IReceiver _eventReceiver;

    /// <summary>
    /// Groups on the button itself, groups that all buttons share, one button at a time, or copies of those for this button.
    /// </summary>
    public enum TweenType
    {
        None = -1, AttachedTweenGroup,
        Type1, Type2, Type3, Type4, Type5, Type6, Type7, Type8,
        Type1Multi, Type2Multi, Type3Multi, Type4Multi, Type5Multi, Type6Multi, Type7Multi, Type8Multi,
    }

    /// <summary>Receives the events of a button that belongs to no page, such as one in the world.</summary>
    public PageEvent.IReceiver eventReceiver { set => _eventReceiver = value; }

    /// <summary>The image shows the sprite of the highlighted state.</summary>
    public bool isOn
    {
        get => Image != null && Sprites.Highlighted != null && Image.OverrideSprite == Sprites.Highlighted;
        set
        {
            var image = Image;
            if (image != null) image.OverrideSprite = value ? Sprites.Highlighted : null;
        }
    }

    public virtual string GetPageEvent(out int id)
    {
        id = clickEventID;
        return clickEventName;
    }

    public void SendClickEvent(PointerData eventData)
    {
        PageEvent.Send(Owner, clickEventName, clickEventID, ref _eventReceiver, eventData);
        onEventSent?.Invoke(this);
    }

    public override void OnPointerClick(PointerData data)
    {
        if (onPointerClick?.Invoke(this, data) == false) return;
        bool wasPressed = tweenType == TweenType.None || isDown(this) || releasedPointer == data;
        releasedPointer = null;
        if (!wasPressed) return;
        base.OnPointerClick(data);
        if (!IsInteractable()) return;
        SendClickEvent(data);
        onClickEventSent?.Invoke(this);
    }

    /// <summary>Press tweens take the place of colours.</summary>
    protected override void DoStateTransition(SelectionState state, bool instant)
    {
        var hook = UIUtility.onStateTransition;
        if (hook?.Invoke(this, state, instant) == false) return;
        if (tweenType == TweenType.None || hook is not null || Transition != Transition.ColorTint) base.DoStateTransition(state, instant);
    }

    protected override void OnDisabled()
    {
        DropPress();
        base.OnDisabled();
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        if (isDown(this))
        {
            if (isManagedTween) enableTweens = false;
            RemoveDown(this);
        }
        Clicked.Clear();
        _eventReceiver = null;
        buttonDownTweenGroup = buttonUpTweenGroup = null;
        reserveOnPointerDownEventData = reserveOnPointerUpEventData = null;
    }
}
