using System.Globalization;

namespace Game;

/// <summary>Where a player enters a room by its number.</summary>
public sealed partial class MultInputPassword : Page
{
    // Events
    public const string ToSendEvent = "ToSend", ToJoinEvent = MultTop.ToJoinEvent;

    /// <summary>Its limit is the length of a number.</summary>
    [Saved] public InputFieldEx cmp_RoomPasswordInputField;

    [Saved] public ButtonEx btn_SendButton;

    /// <summary>Lies over the button until the number is complete.</summary>
    [Saved] public ButtonEx blk_SendButtonBlocker;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        OnPasswordChanged(cmp_RoomPasswordInputField.Text);
        cmp_RoomPasswordInputField.ValueChanged.Add(OnPasswordChanged);
        cmp_RoomPasswordInputField.EditEnded.Add(OnInputEnded);
        return base.OnInitialize(ev);
    }

    public override void OnPageStart()
    {
        base.OnPageStart();
        cmp_RoomPasswordInputField.Activate();
    }

    public override IEnumerator OnFinalize(PageEvent ev)
    {
        cmp_RoomPasswordInputField.ValueChanged.Remove(OnPasswordChanged);
        cmp_RoomPasswordInputField.EditEnded.Remove(OnInputEnded);
        return base.OnFinalize(ev);
    }

    public void OnPasswordChanged(string text)
    {
        bool isComplete = text.Length == cmp_RoomPasswordInputField.CharacterLimit;
        btn_SendButton.Enabled = isComplete;
        blk_SendButtonBlocker.Owner.ActiveSelf = !isComplete;
    }

    public override bool OnEvent(PageEvent ev)
    {
        if (ev.name != ToSendEvent) return base.OnEvent(ev);
        if (int.TryParse(cmp_RoomPasswordInputField.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)) Enter(number);
        else PageManager.instance.OpenSystemMessage(GetString("INVALID_PASSWORD"), ReturnToInput);
        return true;
    }

    /// <summary>Enter before the number is complete doesn't end its input.</summary>
    private void OnInputEnded(string text)
    {
        if (Input.KeyDown(Key.Enter) && !btn_SendButton.Enabled) cmp_RoomPasswordInputField.Activate(selectsAll: false);
    }

    /// <summary>Meanwhile nobody may go back: he would sit in the room without seeing it.</summary>
    private void Enter(int number)
    {
        Busy();
        RoomManager.instance.EnterPasswordRoom(number, () =>
        {
            if (this == null) return;
            Unbusy();
            PostEvent(ToJoinEvent);
        }, () =>
        {
            if (this == null) return;
            Unbusy();
            ReturnToInput();
        });
    }

    private void ReturnToInput()
    {
        if (this != null) cmp_RoomPasswordInputField.Activate();
    }
}
