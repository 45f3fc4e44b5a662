namespace Game.Content;

/// <summary>Explains a step to a new player, in the middle of the screen or near its lower edge.</summary>
public sealed class TutorialDialogs : Screens
{
    protected override void Define()
    {
        Scene("System", System);
        Window<CommonDialog>("TutorialMessage", static (page, dialog) => Draw(page, dialog, 0));
        Window<CommonDialog>("TutorialMessage2", static (page, dialog) => Draw(page, dialog, 190));
    }

    private static void Draw(Area page, CommonDialog dialog, float lower)
    {
        var box = page.Dialog("Good to know", "bubble", UIColors.Gold, lower: lower);
        dialog.txt_Title = box.Title();
        dialog.txt_Message = box.Message("");
        dialog.txt_Button1 = box.OkButton("Got it").Label();
    }
}
