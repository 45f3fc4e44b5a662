namespace Game.Content;

/// <summary>Explains a step to a new player, in the middle of the screen, or beside the character whom he has just drawn.</summary>
public sealed class TutorialDialogs : Screens
{
    protected override void Define()
    {
        Scene("System", System);
        Window<CommonDialog>("TutorialMessage", static (page, dialog) => Draw(page, dialog));
        Window<CommonDialog>("TutorialMessage2", static (page, dialog) =>
        {
            page.FitsNarrowScreens();
            Draw(page.Add("Beside", -311, 180, page.Width, page.Height).Narrow(-363, 180, page.Width, page.Height), dialog);
            page.Object.Get<UIOnScreen>().blockerType = UIOnScreen.BlockerType.Clear;
        });
    }

    private static Area Draw(Area page, CommonDialog dialog)
    {
        var box = page.Dialog("Good to know", "bubble", UIColors.Gold);
        dialog.txt_Title = box.Title();
        dialog.txt_Message = box.Message("");
        dialog.txt_Button1 = box.OkButton("Got it").Label();
        return box;
    }
}
