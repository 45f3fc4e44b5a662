/*
 * Opens a system message in a small page world and checks which texts it shows, what its closing
 * reports, and how a mask singles out one object on it. Open registers the content, raises the
 * page with an event and runs frames until the change is over, so a test gets a dialog that has
 * finished opening. The close callback fills the answer field, which is read only once the system
 * pages are no longer active.
 */
namespace ClientTests.Pages;

public sealed class DialogTests : IDisposable
{
    private readonly PageWorld world = new(PageWorld.Scene("System", Dialog()));

    public void Dispose() => world.Dispose();

    private static PageData Dialog()
    {
        var page = PageWorld.Page("SystemMessage");
        // Only the first button gets a text here, so the tests expect "Fine" on it and the
        // untouched "drawn" on the second.
        page.strings = [new PageData.StringData { key = "BUTTON1", text = "Fine" }];
        return page;
    }

    private CommonDialogBase Open(string message, params object[] objects)
    {
        world.System.Contents["SystemMessage"] = static () =>
        {
            var root = new SceneObject("Dialog");
            var dialog = root.Add<CommonDialogBase>();
            Text Add(string content)
            {
                var text = new SceneObject(content).Add<Text>();
                text.Transform.SetParent(root.Transform, keepWorld: false);
                text.Content = content;
                return text;
            }
            // The three texts start as "drawn" to tell one that the dialog has written from one
            // that it left alone: an empty message still shows "drawn".
            dialog.txt_Message = Add("drawn");
            dialog.txt_Button1 = Add("drawn");
            dialog.txt_Button2 = Add("drawn");
            return root;
        };
        var ev = PageEvent.Get(null, "", 42);
        ev.strings.Add(message);
        ev.objects.AddArray(objects);
        // The 42 of the opening event comes back as the id on closing, together with the name of
        // the event that closed the page.
        world.System.Change("SystemMessage", ev, closed => answer = (closed.name, closed.id));
        PageEvent.Release(ref ev);
        while (world.System.isChanging) Runtime.Frame();
        return world.System.FindPage<CommonDialogBase>();
    }

    private (string, int) answer;

    /// <summary>Names of players and answers of servers may hold anything.</summary>
    [Theory]
    [InlineData("{0} logs", 3, "3 logs")]
    [InlineData("{0} logs", null, "{0} logs")]
    [InlineData("{\"error\":1}", "OpenErrorMessage", "{\"error\":1}")]
    [InlineData("Remove {0}?", "A title", "Remove {0}?")]
    [InlineData("{oops", 3, "{oops")]
    [InlineData("", null, "drawn")]
    public void MessagesAreShownAsTheyAreMeant(string message, object argument, string shown)
    {
        // Passing the null on would make an array with one null in it, so the case without
        // arguments needs its own call.
        var dialog = argument is null ? Open(message) : Open(message, argument);
        Assert.Equal((shown, "Fine", "drawn"), (dialog.txt_Message.Content, dialog.txt_Button1.Content, dialog.txt_Button2.Content));
        world.System.SendEvent(PageEvent.Ok);
        while (world.System.isActive) Runtime.Frame();
        Assert.Equal(("[OK]", 42), answer);
    }

    [Fact]
    public void TheTutorialShowsOneThing()
    {
        var dialog = Open("");
        var page = dialog.Transform;
        var root = new SceneObject("Mask", new UITransform());
        root.Transform.SetParent(page, keepWorld: false);
        UITransform Part(string name, Transform parent)
        {
            var part = new SceneObject(name, new UITransform());
            part.Transform.SetParent(parent, keepWorld: false);
            return (UITransform)part.Transform;
        }
        var mask = root.Add<TutorialMask>();
        mask._recttrans = (UITransform)root.Transform;
        mask.frame = Part("frame", root.Transform);
        mask.masks = [Part("above", root.Transform), Part("left", root.Transform), Part("below", root.Transform), Part("right", root.Transform)];
        var target = Part("target", page);
        target.SizeDelta = new Vector2(100, 50);

        var canvas = dialog.hierarchyData.canvasItem;
        mask.Set(canvas, dialog, "target", page);
        Assert.True(mask.isShow);
        Assert.Equal((550, 817), (MathF.Round(mask.masks[0].SizeDelta.Y), MathF.Round(mask.masks[1].SizeDelta.X)));
        // It stays around the object when the window gets another shape.
        target.AnchorMin = target.AnchorMax = new Vector2(1, 0.5f);
        // Anchored to the right edge, the target moves sideways with the width of the canvas, so a
        // frame placed only once would miss it.
        var around = mask.frame;
        foreach (var (width, height) in new[] { (800, 600), (2000, 750) })
        {
            Screen.Resize(width, height);
            Runtime.Frame();
            Runtime.Frame();
            Assert.Equal(target.Position.X, around.Position.X, 0.01f);
        }
        // An event of another name leaves the mask up, and only the one named like the target
        // takes it away.
        mask.CheckEventObject("other");
        Assert.True(mask.isShow);
        mask.CheckEventObject("target");
        Assert.False(mask.isShow);
        // With a name that no object bears, the mask stays hidden.
        mask.Set(canvas, dialog, "nobody", page);
        Assert.False(mask.isShow);
    }
}
