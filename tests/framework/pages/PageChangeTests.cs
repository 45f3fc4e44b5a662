/*
 * Checks the course of page changes: the order of the hooks, the pages that stay in the stack, the
 * history for the way back, and what happens when a hook refuses, waits or throws. PageWorld.Told
 * records the hooks as they are called, a scene's in brackets, and PageWorld.Acts lets a test put
 * its own code into one, under a key such as "Home leave". Go asks for a change and runs it to its
 * end, whereas Change just asks, so that a test can look at the frames between.
 */
using System.Collections;

namespace FrameworkTests.Pages;

public sealed class PageChangeTests : IDisposable
{
    /// <summary>
    /// The strings after a page's name pair an event with the page it leads to: on Home, ToShop
    /// opens Shop. Gone names a template that does not exist, so it cannot be loaded.
    /// </summary>
    private readonly PageWorld world = new(
        PageWorld.Scene("Title", PageWorld.Page("Top", "Start Home")),
        PageWorld.Scene("Main",
            PageWorld.Page("Home", "ToShop Shop", "ToBack [BACK]"),
            PageWorld.Page("Shop", "ToBack [BACK]", "ToInfo Info"),
            Popup("Info"), Popup("Modal", modal: true),
            With(PageWorld.Page("Beside"), page => page.noHistory = true),
            With(PageWorld.Page("Once"), page => page.alwaysDestroy = true),
            With(PageWorld.Page("Fresh"), page => page.clearHistory = true),
            With(PageWorld.Page("Point"), page => page.backPoint = true),
            With(PageWorld.Page("Dark"), page => page.fadeOut = true),
            With(PageWorld.Page("Gone"), page => (page.fadeOut, page.templates) = (true, [new() { name = "nowhere" }]))),
        PageWorld.Scene("System", Popup("Message")));

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Returns the same page that it changes, so that a definition fits into the initializer.
    /// </summary>
    private static PageData With(PageData page, Action<PageData> change)
    {
        change(page);
        return page;
    }

    /// <summary>
    /// modalOrModeless is true for the modeless kind, hence the negation.
    /// </summary>
    private static PageData Popup(string name, bool modal = false) =>
        With(PageWorld.Page(name), page => (page.popup, page.modalOrModeless) = (true, !modal));

    /// <summary>
    /// Empties the list as it reads, so a call tells what happened since the one before.
    /// </summary>
    private string Told()
    {
        string told = string.Join(", ", PageWorld.Told);
        PageWorld.Told.Clear();
        return told;
    }

    [Fact]
    public void EachStepComesInItsPlace()
    {
        world.Go("Top");
        Assert.Equal("(Title create), (Title pretreat), (Title initialize), Top pretreat, Top initialize, (Title start), Top start", Told());

        // Another scene: everything of the first goes before the new page is made.
        world.Go("Home");
        Assert.Equal(
            "Top query, (Title query), (Main create), (Main pretreat), Top post, (Title post), Top finalize, (Title finalize), "
            + "(Title delete), (Main initialize), Home pretreat, Home initialize, (Main start), Home start", Told());

        // The same scene: the page before stays.
        world.Go("Shop");
        Assert.Equal("Shop pretreat, Home leave, Shop initialize, Shop start", Told());
        Assert.Equal(("Home Shop", "Top Home Shop"), (world.Stack, world.History));

        // Shop goes and gets query, post and finalize. Home was kept, so it gets return in place
        // of pretreat and initialize.
        world.Go("[BACK]");
        Assert.Equal("Shop query, Shop post, Home return, Shop finalize, Home start", Told());
        Assert.Equal(("Home", "Top Home"), (world.Stack, world.History));

        world.Go("[BACK_ALL]");
        Assert.Equal("Home query, (Main query), Home post, (Main post), Home finalize, (Main finalize), (Main delete)", Told());
        Assert.Equal(("", ""), (world.Stack, world.History));
    }

    /// <summary>
    /// The pages in opened are visited in turn, then comes the last step. A page already in the
    /// history is returned to, not opened a second time, as the first row shows. Once is destroyed
    /// when left, so going back makes it anew above Shop, which still exists: the stack reads Home
    /// Shop Once, the history Home Once. Fresh begins a new history but leaves the other pages in
    /// the stack.
    /// </summary>
    [Theory]
    [InlineData("Home Shop Info", "Home", "Home", "Home")]
    [InlineData("Home Shop Info", "[BACK_2]", "Home", "Home")]
    [InlineData("Home Shop Info", "[BACK_3]", "", "")]
    [InlineData("Home Shop Info", "[NO]", "Home Shop", "Home Shop")]
    [InlineData("Home Point Shop Info", "[BACK_POINT]", "Home Point", "Home Point")]
    [InlineData("Home Beside", "[BACK]", "Home", "Home")]
    [InlineData("Home Once Shop", "[BACK]", "Home Shop Once", "Home Once")]
    [InlineData("Home Shop", "Fresh", "Home Shop Fresh", "Fresh")]
    [InlineData("Home Shop", "Shop", "Home Shop", "Home Shop")]
    [InlineData("Home Shop", "Nowhere", "Home Shop", "Home Shop")]
    [InlineData("Top Shop", "[BACK]", "Top", "Top")]
    public void TheWayBack(string opened, string then, string stack, string history)
    {
        foreach (string page in opened.Split(' ')) world.Go(page);
        world.Go(then);
        Assert.Equal((stack, history), (world.Stack, world.History));
        // An unknown page logs an error and changes nothing.
        if (then == "Nowhere") Assert.Contains("Nowhere", LoggedErrors.TakeOne());
    }

    /// <summary>
    /// Steps are counted from the page that sends the event, not from the top: in the third row
    /// [BACK_2] from Shop passes Point and ends at Home, and Info above Shop goes too.
    /// </summary>
    [Theory]
    [InlineData("Home Shop Info", "Shop", "[BACK]", "Home", "Home")]
    [InlineData("Home Shop Info", "Home", "[BACK]", "", "")]
    [InlineData("Home Point Shop Info", "Shop", "[BACK_2]", "Home", "Home")]
    [InlineData("Home Beside Info", "Beside", "[BACK]", "Home", "Home")]
    [InlineData("Home Shop Beside", "Shop", "[BACK]", "Home", "Home")]
    public void WhoGoesBackTakesThePagesAboveAlong(string opened, string page, string back, string stack, string history)
    {
        foreach (string name in opened.Split(' ')) world.Go(name);
        world.Normal.FindPage(page).SendEvent(back);
        world.Settle();
        Assert.Equal((stack, history), (world.Stack, world.History));
    }

    [Fact]
    public void PagesOnTheWayBackAreTold()
    {
        foreach (string page in new[] { "Home", "Shop", "Info" }) world.Go(page);
        Told();
        world.Go("Home");
        // Info and Shop are both asked before either is told to go, so a refusal could still keep
        // everything in place. Shop is told of the return as well, although it goes itself.
        Assert.Equal("Info query, Shop query, Info post, Shop post, Shop return, Home return, Info finalize, Shop finalize, Home start", Told());
    }

    [Fact]
    public void AWindowLeavesThePageBelowOpen()
    {
        world.Go("Home");
        world.Go("Info");
        var (home, info) = (world.Normal.hierarchy.Get(0), world.Normal.hierarchy.Get(1));
        Assert.True(home.canvasItem.isOpen);
        // Equal numbers: a modeless window keeps the sort number of the page below it.
        Assert.Equal((2, 2), (home.uiSortID, info.uiSortID));

        // A modal one lies above the other contexts, over a blocker, and the pages that it opens stay up there.
        world.Go("Modal");
        var modal = world.Normal.hierarchy.last;
        Assert.Equal((5, UIOnScreen.BlockerType.Color), (modal.uiSortID, modal.canvasItem.blockerType));
        world.Go("Shop");
        Assert.Equal(5, world.Normal.hierarchy.last.uiSortID);
        // Shop is a full page, so unlike a popup it closes what lies below it.
        Assert.False(modal.canvasItem.isOpen);
    }

    [Fact]
    public void APageMayRefuseToGo()
    {
        world.Go("Home");
        world.Go("Dark");
        Told();
        // The query comes before the other hooks, so a refusal there leaves stack and history
        // untouched, and no fade is left behind.
        PageWorld.Acts["Dark query"] = (page, _) =>
        {
            page.CancelTransition();
            return null;
        };
        world.Go("[BACK]");
        Assert.Equal("Dark query", Told());
        Assert.Equal(("Home Dark", "Home Dark"), (world.Stack, world.History));
        Assert.False(UISystemManager.instance.isFadeOut);
    }

    [Fact]
    public void TheChangeWaitsForWhatItsHooksBegin()
    {
        world.Go("Home");
        // Busy holds the change until Unbusy is called, the coroutine holds it for three frames.
        // After 20 frames the coroutine would be long over, so it is Busy that keeps Shop out of
        // the stack.
        PageWorld.Acts["Shop initialize"] = (page, _) =>
        {
            page.Busy();
            return null;
        };
        PageWorld.Acts["Home leave"] = (_, _) => ThreeFrames();
        Told();
        world.Normal.Change("Shop");
        for (int i = 0; i < 20; i++) Runtime.Frame();
        Assert.EndsWith("Shop initialize", Told());
        Assert.Equal("Home", world.Stack);
        // Makes the old page busy too, to show that the change waits for the new one. Shop is not
        // in the hierarchy yet, so it is reached through its canvas.
        world.Normal.hierarchy.Get(0).page.Busy();
        UISystemManager.instance.canvasContainer.GetCanvasItem("Shop", out var canvas);
        canvas.GetUI().Get<TestPage>().Unbusy();
        for (int i = 0; i < 20; i++) Runtime.Frame();
        Assert.Equal("Home Shop", world.Stack);

        static IEnumerator ThreeFrames()
        {
            for (int i = 0; i < 3; i++) yield return null;
        }
    }

    [Theory]
    [InlineData("Shop pretreat"), InlineData("Shop initialize"), InlineData("Home leave"), InlineData("Shop start")]
    public void AHookThatFailsDoesNotLockTheScreen(string hook)
    {
        world.Go("Home");
        // Home leave fails a frame later, inside a coroutine; the others throw at once in the hook
        // itself. Either way the error is logged, the change goes on to its end and the screen is
        // unlocked.
        PageWorld.Acts[hook] = (_, _) => hook == "Home leave" ? FailLater() : throw new InvalidOperationException("broken");
        world.Go("Shop");
        Assert.Contains("broken", LoggedErrors.TakeOne());
        Assert.Equal("Home Shop", world.Stack);
        world.Go("[BACK]");
        Assert.Equal("Home", world.Stack);
        Assert.False(UISystemManager.instance.isSystemBlocking);

        static IEnumerator FailLater()
        {
            yield return null;
            throw new InvalidOperationException("broken");
        }
    }

    [Fact]
    public void TheScreenIsCoveredWhilePagesChange()
    {
        world.Go("Home");
        var ui = UISystemManager.instance;
        bool wasCovered = false;
        PageWorld.Acts["Dark initialize"] = (_, _) =>
        {
            // Dark must be initialized when the cover is complete, that is faded out with the
            // animation over. Otherwise the player would see the page being built.
            wasCovered = ui is { isFadeOut: true, isFadeAnimPlaying: false };
            return null;
        };
        world.Normal.Change("Dark");
        Assert.True(ui.isFadeOut);
        Assert.True(world.Settle() is > 12 and < 24);
        Assert.True(wasCovered);
        // The count must return to 0 along with the flag, or a later fade would start from a wrong
        // number.
        Assert.Equal((false, 0), (ui.isFadeOut, ui.fadeOutCount));
    }

    [Fact]
    public void WhatTheEventSaysGoesBeforeTheDefinition()
    {
        world.Go("Home");
        world.Go("Shop");
        // By its definition Dark would leave the other pages, enter the history and open; the
        // three flags turn each of these round. So the stack is Dark alone, while the history
        // still ends with Shop.
        var ev = PageEvent.Get(null, "");
        ev.SetChangeControlFlag(PageEvent.ChangeControlType.DestroyAllPage, true);
        ev.SetChangeControlFlag(PageEvent.ChangeControlType.NoHistory, true);
        ev.SetChangeControlFlag(PageEvent.ChangeControlType.OpenUI, false);
        world.Go("Dark", ev);
        Assert.Equal(("Dark", "Home Shop"), (world.Stack, world.History));
        Assert.False(world.Normal.hierarchy.last.canvasItem.isOpen);
        world.Go("[BACK_ALL]");
        Runtime.Frame();
        // One reference is left after the page has gone and a frame has run, so the change did not
        // keep the event.
        Assert.Equal(1, ev.GetRefCount());
    }

    [Fact]
    public void DialogsComeOneAfterTheOther()
    {
        world.Go("Home");
        string answers = "";
        // Three dialogs are asked for at once and shown in turn. The second has no callback, so
        // its [OK] leaves no trace in answers.
        world.Pages.OpenSystemPage("Message", ev => answers += ev.name, "first");
        world.Pages.OpenSystemPage("Message", null, "second");
        world.Pages.OpenSystemPage("Message", ev => answers += ev.name, "third");
        // Others wait for all of them.
        world.Normal.Change("Shop");
        foreach (string answer in new[] { "[YES]", "[OK]", "[NO]" })
        {
            // Ten frames give the waiting change a chance to slip in; Shop must still be absent
            // before each answer.
            for (int i = 0; i < 10; i++) Runtime.Frame();
            Assert.Equal("Home", world.Stack);
            Assert.True(world.System.SendEvent(answer));
        }
        world.Settle();
        Assert.Equal(("[YES][NO]", "Home Shop"), (answers, world.Stack));
    }

    [Fact]
    public void APageMayCloseItselfAsSoonAsItIsOpen()
    {
        world.Go("Home");
        PageWorld.Acts["Info start"] = (_, _) =>
        {
            // Both changes are asked for while Info is still starting. They are carried out
            // afterwards in the same order: back to Home, then on to Shop.
            world.Normal.Change("[BACK]");
            world.Normal.Change("Shop");
            return null;
        };
        world.Go("Info");
        Assert.Equal(("Home Shop", "Home Shop"), (world.Stack, world.History));
        Assert.True(world.Normal.hierarchy.last.canvasItem.isOpen);
    }

    [Fact]
    public void APageThatHasGoneMovesNoOther()
    {
        world.Go("Home");
        world.Go("Shop");
        // Taken while Shop is on top, so that the test can go on using the page after it has gone.
        var shop = world.Normal.hierarchy.last.page;
        PageWorld.Acts["Shop finalize"] = (page, _) =>
        {
            // The first attempt comes from Shop's own last hook, the others from outside once
            // Point is open. None may open Info or take Point away.
            page.PostEvent("ToInfo");
            return null;
        };
        world.Go("[BACK]");
        world.Go("Point");
        shop.PostEvent("ToInfo");
        Assert.False(shop.SendEvent("ToInfo"));
        shop.ProcessTransitionEvent("[BACK]");
        world.Settle();
        Assert.Equal("Home Point", world.Stack);
    }

    [Fact]
    public void APageThatCannotBeLoadedDoesNotOpen()
    {
        world.Go("Home");
        bool isClosed = false;
        // The callback must come even though the page never opened, or a caller would wait for
        // good.
        world.System.Change("Gone", null, _ => isClosed = true);
        world.Go("Gone");
        Assert.Equal(("Home", "Home"), (world.Stack, world.History));
        Assert.True(isClosed);
        Assert.True(world.Normal.hierarchy.last.canvasItem.isOpen);
        // Gone asks for a fade, which has to be lifted again when the load fails.
        Assert.False(UISystemManager.instance.isFadeOut);
        Assert.Equal(["Gone"], world.Normal.Missing);
        // A failed change must not block the next one.
        world.Go("Shop");
        Assert.Equal("Home Shop", world.Stack);
    }
}
