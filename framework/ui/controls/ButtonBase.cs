namespace Quoll;

/// <summary>A button whose click events don't keep their receivers alive.</summary>
public partial class ButtonBase : Button
{
    private EventSender clickSender;

    public EventSender onClickWR => clickSender ??= EventSender.Create();

    protected override void OnClick()
    {
        base.OnClick();
        if (clickSender is not null) clickSender.Invoke();
    }

    protected override void OnRemove()
    {
        base.OnRemove();
        IEventSender.Release(ref clickSender);
    }
}
