namespace Game.Content;

/// <summary>The dialogs and web pages that any screen can open above all others.</summary>
public sealed class SystemDialogs : Screens
{
    /// <summary>Stands above long questions that bring no title.</summary>
    public const string PlainQuestion = "One moment";

    protected override void Define()
    {
        Scene("System", System);
        Window<CommonDialog>("SystemMessage", Message).Text("ERROR_TITLE", "Something went wrong").Text("MAINTENANCE_TITLE", "Back in a while");
        Window<CommonDialog>("SystemYesNo", static (page, dialog) => YesNo(page, dialog, ButtonKind.Primary));
        Window<CommonDialog>("SystemConfirm", static (page, dialog) => YesNo(page, dialog, ButtonKind.Danger));
        Window<CommonDialog>("SystemYesNoCancel", YesNoCancel);
        Window<CommonEffectMessage>("SystemEffectMessage", EffectMessage);
        Window<CommonWebView>("WebView", static (page, web) => WebPage(page, web));
        Window<CommonNoticeWebView>("NoticeWebView", static (page, web) =>
        {
            var window = WebPage(page, web);
            web.btn_Twitter = window.Button("See updates", CommonDialog.ToTwitterEvent, 24, window.Height - 72,
                kind: ButtonKind.Secondary, size: ButtonSize.Small, pin: Pin.BottomLeft);
        });
    }

    private static void Message(Area page, CommonDialog dialog)
    {
        // An error may come while the screen is dark.
        var backdrop = Backdrop.Draw(page);
        backdrop.Dim();
        backdrop.Add<GraphicRaycastHitbox>(); // a click that was meant for the match must not close it unread
        var box = page.Dialog("Please note", "info");
        dialog.go_Sign = box.Object.Transform.FindDeep("Sign").Owner;
        dialog.go_ErrorSign = box.Sign("warning", UIColors.Ember).Object;
        dialog.go_ErrorSign.Add<Companion>().other = backdrop.Object;
        dialog.txt_Title = box.Title();
        dialog.txt_Message = box.Message("");

        // Only one of them stands beside the button that closes the dialog.
        var row = box.Add("Buttons", 24, box.Height - 88, box.Width - 48, 64, Pin.Bottom);
        var layout = row.Add<LayoutRow>();
        (layout.Spacing, layout.Alignment) = (16, TextAnchor.MiddleCenter);
        dialog.btn_Twitter = row.Button("See updates", CommonDialog.ToTwitterEvent, 0, 0, 264, ButtonKind.Secondary);
        dialog.txt_Button1 = row.Button("OK", PageEvent.Ok, 0, 0, 264).Label();
        dialog.btn_News = row.Button("Read the news", CommonDialog.ToNewsEvent, 0, 0, 264, ButtonKind.Secondary);
    }

    private static void YesNo(Area page, CommonDialog dialog, ButtonKind kind)
    {
        var box = page.Dialog(PlainQuestion, "help");
        dialog.txt_Title = box.Title();
        dialog.txt_Message = box.Message("");
        ButtonEx no = box.NoButton(), yes = box.YesButton(kind: kind);
        (dialog.txt_Button1, dialog.txt_Button2) = (yes.Label(), no.Label());
        Dialogs.ChosenByArrows(no, [yes], startsAtNo: kind == ButtonKind.Danger); // Enter must not lose anything, unless the player has chosen that
    }

    private static void YesNoCancel(Area page, CommonDialog dialog)
    {
        var box = page.Dialog(PlainQuestion, "help");
        dialog.txt_Title = box.Title();
        dialog.txt_Message = box.Message("");
        float y = box.Height - 88;
        dialog.txt_Button3 = box.Button("Cancel", PageEvent.Cancel, 24, y, 170, ButtonKind.Secondary, pin: Pin.Bottom).Label();
        dialog.txt_Button2 = box.Button("No", PageEvent.No, 211, y, 170, ButtonKind.Secondary, pin: Pin.Bottom).Label();
        dialog.txt_Button1 = box.Button("Yes", PageEvent.Yes, 398, y, 170, pin: Pin.Bottom).Label();
    }

    private static void EffectMessage(Area page, CommonEffectMessage dialog)
    {
        dialog.ef_MessageEffect = ScreenEffects.Confetti(page);
        var box = page.Dialog("For you", "gift", UIColors.Gold);
        dialog.txt_Message = box.Message("");
        dialog.txt_Button1 = box.OkButton().Label();
    }

    private static Area WebPage(Area page, CommonWebView web)
    {
        // The window has its full size from the beginning: the web page takes over its place.
        page.Object.Get<UIOnScreen>().openCloseTweenType = UIOnScreen.TweenType.Type2;
        (var window, web.txt_Title) = page.ReadingWindow("", PageEvent.Ok);
        web.webViewObject = window.Add("Web", Reading.PageX, Reading.PageY, Reading.PageWidth + Reading.BarGap + Reading.BarWidth, Reading.PageHeight, Pin.Fill).Add<WebView>();
        web.btn_Back = window.Button("Back", CommonWebView.ToPageBeforeEvent, Reading.PageX, 12, 104, ButtonKind.Secondary, ButtonSize.Small, pin: Pin.TopLeft);
        web.btn_Back.Owner.ActiveSelf = false;
        return window;
    }
}
