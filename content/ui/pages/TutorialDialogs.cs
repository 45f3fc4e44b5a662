namespace Game.Content;

/// <summary>Explains something to a new player, or asks him beside the character whom he has just drawn.</summary>
public sealed class TutorialDialogs : Screens
{
    protected override void Define()
    {
        Scene("System", System);
        Window<CommonDialog>("TutorialMessage", static (page, dialog) => dialog.txt_Button1 = Draw(page, dialog).OkButton("Got it").Label());
        Window<CommonDialog>("TutorialMessage2", static (page, dialog) =>
        {
            page.FitsNarrowScreens();
            var box = Draw(page.Add("Beside", -311, 180, page.Width, page.Height).Narrow(-363, 180, page.Width, page.Height), dialog);
            (dialog.txt_Button1, dialog.txt_Button2) = (box.YesButton().Label(), box.NoButton().Label());
            page.Object.Get<UIOnScreen>().blockerType = UIOnScreen.BlockerType.Clear;
        });
    }

    private static Area Draw(Area page, CommonDialog dialog)
    {
        var box = page.Dialog("Good to know", "bubble", UIColors.Gold);
        dialog.txt_Title = box.Title();
        dialog.txt_Message = box.Message("");
        return box;
    }
}
