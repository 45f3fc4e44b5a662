namespace Game.Content;

/// <summary>Explains something to a new player, in the middle of the screen or beside the character whom he has just drawn.</summary>
public sealed class TutorialDialogs : Screens
{
    protected override void Define()
    {
        Scene("System", System);
        Window<CommonDialog>("TutorialMessage", static (page, dialog) => dialog.txt_Button1 = Draw(page, dialog).OkButton("Got it").Label());
        Window<CommonDialog>("TutorialMessage2", static (page, dialog) =>
        {
            // Beside the bottle
            const float width = 520;
            var box = Draw(page.Add("Beside", -335, 180, page.Width, page.Height), dialog, width);
            dialog.txt_Button1 = box.OkButton("Got it").Label();
            page.Object.Get<UIOnScreen>().blockerType = UIOnScreen.BlockerType.Clear;
        });
    }

    private static Area Draw(Area page, CommonDialog dialog, float width = Dialogs.Width)
    {
        var box = page.Dialog("Good to know", "bubble", UIColors.Gold, width: width);
        dialog.txt_Title = box.Title();
        dialog.txt_Message = box.Message("");
        box.StayOpen(); // who clicks on impatiently would miss it
        return box;
    }
}
