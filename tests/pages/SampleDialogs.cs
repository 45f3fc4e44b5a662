/*
 * Defines the two system dialogs, a message and a yes/no question, as windows of one class. The
 * lambdas in Define draw a box and put its title, message and labels into the dialog's fields.
 * OnInitialize then fills the title, and OnEvent reads from those fields which button the back key
 * stands for.
 */
using Engine;
using Game.Content;
using Quoll;

namespace PagesTests;

/// <summary>A dialog that answers the back key by its harmless button.</summary>
public partial class SampleDialog : CommonDialogBase
{
    [Saved] public Text txt_Title;

    public override System.Collections.IEnumerator OnInitialize(PageEvent ev)
    {
        // Without a string as first object, the drawn title stays.
        if (initEvent.obj.GetObject(0) is string title) txt_Title.Content = title;
        return base.OnInitialize(ev);
    }

    public override bool OnEvent(PageEvent ev)
    {
        // Renamed before the base class sees it, so it handles a button press. Only SystemYesNo
        // sets txt_Button2.
        if (ev.name == "BACK_KEY") ev.name = txt_Button2 != null ? "[NO]" : "[OK]";
        return base.OnEvent(ev);
    }
}

/// <summary>The dialogs that the page system opens by itself.</summary>
public sealed class SampleDialogs : Screens
{
    protected override void Define()
    {
        Scene("SampleSystem", System);
        Window<SampleDialog>("SystemMessage", static (page, dialog) =>
        {
            var box = page.Dialog("Message", "info");
            dialog.txt_Title = box.Object.Transform.FindDeep("Title").Get<Text>();
            dialog.txt_Message = box.Message("");
            dialog.txt_Button1 = box.OkButton().Label();
        });
        Window<SampleDialog>("SystemYesNo", static (page, dialog) =>
        {
            var box = page.Dialog("Question", "flag");
            dialog.txt_Title = box.Object.Transform.FindDeep("Title").Get<Text>();
            dialog.txt_Message = box.Message("");
            dialog.txt_Button2 = box.NoButton().Label();
            dialog.txt_Button1 = box.YesButton().Label();
        });
    }
}
