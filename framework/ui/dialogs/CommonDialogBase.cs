namespace Quoll;

/// <summary>
/// A dialog with a message and up to three buttons, whose texts come with the event that opens it or from the page's
/// definition. Its answer carries what that event carried.
/// </summary>
public partial class CommonDialogBase : PageBase
{
    // Each may be missing.
    [Saved] public Text txt_Message, txt_Button1, txt_Button2, txt_Button3;

    public override IEnumerator OnInitialize(PageEvent ev)
    {
        SetTextAndEvent(txt_Message, 0, "MESSAGE");
        SetTextAndEvent(txt_Button1, 1, "BUTTON1");
        SetTextAndEvent(txt_Button2, 2, "BUTTON2");
        SetTextAndEvent(txt_Button3, 3, "BUTTON3");
        return null;
    }

    public override void OnQuery(PageEvent ev)
    {
        if (initEvent.obj is not { } opened) return;
        ev.id = opened.id;
        ev.pageData = opened.pageData;
        ev.sceneData = opened.sceneData;
    }

    protected virtual string GetDefaultButtonString(int idx) => "";

    private void SetTextAndEvent(Text text, int idx, string strKey)
    {
        if (text == null || initEvent.obj is not { } opened) return;
        string content = opened.GetString(idx);
        if (content == "") content = GetString(strKey);
        if (content == "" && idx != 0) content = GetDefaultButtonString(idx);
        if (content == "") return;
        // A text among the objects is the dialog's title or look. Messages beside one may hold anything, a player's name too.
        if (idx == 0 && opened.objects.count > 0 && opened.GetObject(0) is not string)
            content = Format(content, opened.objects.datas[..opened.objects.count]);
        text.Content = content;
    }
}
