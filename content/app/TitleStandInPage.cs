/*
 * Puts one large Start button into the Title scene; pressing it leads on to the page StartUpPage
 * defines.
 */
namespace Game.Content;

/// <summary>Stands where the title will be.</summary>
public sealed class TitleStandInPage : Screens
{
    protected override void Define()
    {
        Scene("Title");
        Page<TitleStandIn>("TitleTop", static (page, _) => page.Button("Start", "Start", 64, 560, 352, size: ButtonSize.Large, icon: "raft", pin: Pin.BottomLeft))
            .To("Start", "StartUp");
    }
}
