/*
 * Drives the UI controls through simulated input and checks what a player or a handler would
 * notice. The constructor resets the static Runtime, then builds an event system with an input
 * module and a canvas with a raycaster, the chain that carries pointer positions to controls.
 * Tests place controls with Add, queue input on the static Input, and let Runtime.Frame process
 * it; Click, Press and Type bundle those two steps. Because Runtime and Input are static, Dispose
 * resets again so that no scene leaks into the next test.
 */
namespace EngineTests;

public sealed partial class ControlTests : IDisposable
{
    private readonly Canvas canvas;

    public ControlTests()
    {
        Runtime.Reset();
        new SceneObject("events").Add<EventSystem>().Add<InputModule>();
        canvas = new SceneObject("canvas").Add<Canvas>();
        canvas.Add<GraphicRaycaster>();
    }

    public void Dispose() => Runtime.Reset();

    /// <summary>
    /// Anchors and pivot all lie at zero, so x and y place the lower left corner, measured from the
    /// parent's lower left corner. With the default size a control at (100, 100) covers 100 to 200
    /// across and 100 to 140 up, which is why clicks at (120, 120) hit it.
    /// </summary>
    private T Add<T>(float x, float y, float width = 100, float height = 40, Transform? parent = null) where T : Component, new()
    {
        var made = (UITransform)new SceneObject(typeof(T).Name, new UITransform()).Transform;
        made.SetParent(parent ?? canvas.Transform, keepWorld: false);
        made.AnchorMin = made.AnchorMax = made.Pivot = Vector2.Zero;
        (made.AnchoredPosition, made.Size) = (new Vector2(x, y), new Vector2(width, height));
        return made.Add<T>();
    }

    /// <summary>
    /// Press and release are both queued before the single frame, so a whole click must be handled
    /// within it.
    /// </summary>
    private static void Click(float x, float y)
    {
        Input.Press(0, new Vector2(x, y));
        Input.Release(0, new Vector2(x, y));
        Runtime.Frame();
    }

    /// <summary>
    /// All keys go down before the first comes up, so several keys act as a chord. Key-down is
    /// still seen in the frame although the release is already queued.
    /// </summary>
    private static void Press(params Key[] keys)
    {
        foreach (var key in keys) Input.Press(key);
        foreach (var key in keys) Input.Release(key);
        Runtime.Frame();
    }

    /// <summary>
    /// Only the first and last of the four clicks count: the second meets a button that is off, the
    /// third a group that is off. At the end the pointer still rests on the button, hence
    /// Highlighted and not Normal.
    /// </summary>
    [Fact]
    public void AButtonClicksOnlyWhileItAndItsGroupsAreOn()
    {
        var group = Add<CanvasGroup>(0, 0);
        var button = Add<Image>(100, 100, parent: group.Transform).Add<Button>();
        int clicks = 0;
        button.Clicked.Add(() => clicks++);
        Click(120, 120);
        button.Interactable = false;
        Click(120, 120);
        button.Interactable = true;
        group.Interactable = false;
        Click(120, 120);
        Assert.Equal((1, SelectionState.Disabled), (clicks, button.State));
        group.Interactable = true;
        Click(120, 120);
        Assert.Equal((2, SelectionState.Highlighted), (clicks, button.State));
    }

    [Fact]
    public void AButtonIsPressedUntilThePointerIsLetGoOrDroppedAndLooksSoWhileItIsOnIt()
    {
        var button = Add<Image>(100, 100).Add<Button>();
        Input.Press(0, new Vector2(120, 120));
        Runtime.Frame();
        Assert.Equal(SelectionState.Pressed, button.State);
        // Off the button the press is still held, so IsPressed stays true while the look returns
        // to Normal. The two must not be derived from each other.
        Input.Move(0, new Vector2(500, 500));
        Runtime.Frame();
        Assert.Equal((true, SelectionState.Normal), (button.IsPressed, button.State));
        // Deactivating the module drops the held pointer without any release.
        EventSystem.Current!.Module!.Deactivate();
        Assert.Equal(SelectionState.Normal, button.State);
        Click(500, 500);
        Assert.False(button.IsPressed);
    }

    private sealed partial class Page : UIComponent
    {
        public readonly List<string> Calls = [];
        public void Open(string name) => Calls.Add(name);
        public void Count(int number) => Calls.Add($"{number}");
    }

    [Fact]
    public void CallsBoundInATemplateReachTheCopy()
    {
        var page = Add<Page>(0, 0);
        var button = Add<Image>(100, 100, parent: page.Transform).Add<Button>();
        // The text can't become the int that Count takes, so this call fails when the button is
        // clicked. It is bound first to show that the failure is logged and the later calls still
        // run.
        button.Clicked.Bind(page, nameof(Page.Count), "no number"); // harms no other
        button.Clicked.Bind(page, nameof(Page.Open), "Shop");
        button.Clicked.Bind(page, nameof(Page.Count), 3);
        var copy = EngineObject.Copy(page, canvas.Transform);
        // The copy lies exactly over the page, so the page is switched off to let the click reach
        // the copy's button. That button must call the copied Page, not the one it was bound to.
        page.Owner.ActiveSelf = false;
        Click(120, 120);
        Assert.Equal(["Shop", "3"], copy.Calls);
        Assert.Contains("no number", LoggedErrors.TakeOne());
        Assert.Empty(page.Calls);
    }

    [Fact]
    public void ASliderJumpsToAPressAndFollowsADrag()
    {
        var slider = Add<Image>(100, 100, 200).Add<Slider>();
        slider.Handle = Add<Image>(0, 0, 20, 40, slider.Transform).UITransform;
        // With the pivot in the middle, the handle's centre marks the value: at 0.5 it covers 190
        // to 210.
        slider.Handle.Pivot = new Vector2(0.5f, 0);
        Input.Press(0, new Vector2(200, 110));
        Runtime.Frame();
        Assert.Equal(0.5f, slider.Value);
        Input.Release(0, new Vector2(200, 110));
        Runtime.Frame();
        // Taken at its right half, the handle does not jump.
        Input.Press(0, new Vector2(206, 110));
        Runtime.Frame();
        Assert.Equal(0.5f, slider.Value);
        // The grip at 206 is 6 right of the handle's centre, and that offset is kept: 246 - 6 =
        // 240, and (240 - 100) / 200 = 0.7. The height of 300 is off the slider and has no effect.
        Input.Move(0, new Vector2(246, 300));
        Runtime.Frame();
        Assert.Equal(0.7f, slider.Value, 0.001f);
        // Far beyond the right end the value stops at 1. The slider still takes keys after the
        // release, and one Left lowers it by 0.05.
        Input.Release(0, new Vector2(900, 110));
        Runtime.Frame();
        Assert.Equal(1, slider.Value);
        Press(Key.Left);
        Assert.Equal(0.95f, slider.Value);
    }

    [Fact]
    public void ADropdownOpensChoosesAndClosesBesideItsList()
    {
        var dropdown = Add<Image>(100, 400).Add<Dropdown>();
        dropdown.Caption = Add<Text>(0, 0, parent: dropdown.Transform);
        dropdown.Template = Add<Image>(0, -44, 100, 40, dropdown.Transform).UITransform;
        // The list hangs by its top left corner from the dropdown's lower left corner, so it
        // reaches down from y = 400.
        dropdown.Template.Pivot = new Vector2(0, 1);
        dropdown.Template.AnchoredPosition = Vector2.Zero;
        dropdown.Item = Add<Image>(0, 0, 100, 40, dropdown.Template).Add<Toggle>();
        dropdown.ItemText = Add<Text>(0, 0, parent: dropdown.Item.Transform);
        // Items hang from the top of the list. At 40 high, the three options take 360 to 400, 320
        // to 360 and 280 to 320.
        dropdown.Item.UITransform.AnchorMin = dropdown.Item.UITransform.AnchorMax = dropdown.Item.UITransform.Pivot = new Vector2(0, 1);
        dropdown.Item.UITransform.AnchoredPosition = Vector2.Zero;
        dropdown.AddOptions(["Anyone", "Friends", "By number"]);
        // No option has index -1, so an event that never came would show.
        int told = -1;
        dropdown.ValueChanged.Add(value => told = value);

        Click(120, 420);
        Assert.True(dropdown.IsOpen);
        Runtime.Frame();
        // y = 300 lies in the third row, index 2.
        Click(120, 300);
        Assert.Equal((2, "By number", false), (told, dropdown.Caption.Content, dropdown.IsOpen));
        Click(120, 420);
        Runtime.Frame();
        // This point is outside the dropdown and its list, so the click only closes the list and
        // keeps the value.
        Click(900, 100);
        Assert.Equal((2, false), (dropdown.Value, dropdown.IsOpen));

        // A dialog that opens meanwhile lies above the list.
        Click(120, 420);
        var dialog = new SceneObject("dialog").Add<Canvas>();
        dialog.SortingOrder = 4;
        dialog.Add<GraphicRaycaster>();
        var answer = Add<Image>(900, 100, parent: dialog.Transform).Add<Button>();
        int answers = 0;
        answer.Clicked.Add(() => answers++);
        Runtime.Frame();
        // Also outside the list, but the dialog's button takes this click: it is answered once and
        // the list stays open.
        Click(920, 120);
        Assert.Equal((1, true), (answers, dropdown.IsOpen));
    }

    /// <summary>
    /// Returns a field that already has the focus, since the click at (120, 120) lands on it. Its
    /// limit of 8 characters shapes the texts that tests can expect.
    /// </summary>
    private InputField Field(LineMode lines = LineMode.Single)
    {
        var field = Add<Image>(100, 100, 200).Add<InputField>();
        field.TextComponent = Add<Text>(0, 0, 200, parent: field.Transform);
        field.LineMode = lines;
        field.CharacterLimit = 8;
        Runtime.Frame();
        Click(120, 120);
        return field;
    }

    private static void Type(string text)
    {
        Input.Type(text);
        Runtime.Frame();
    }

    [Fact]
    public void AFieldTakesKeysUntilItIsLeft()
    {
        var field = Field();
        var told = new List<string>();
        field.EditEnded.Add(told.Add);
        // The limit cuts this to eight characters, the space included. Backspace then removes the
        // space, and Delete at the start makes room for the C.
        Type("Marisol Kip");
        Assert.Equal(("Marisol ", "Marisol "), (field.Text, field.TextComponent!.Content));
        Press(Key.Backspace);
        Press(Key.Home);
        Press(Key.Delete);
        Type("C");
        Assert.Equal("Carisol", field.Text);

        // Control stays down while A and X arrive in one frame, so the keys must be handled in
        // order: select all, then cut. V in the next frame relies on Control still being held.
        Input.Press(Key.LeftControl);
        Input.Press(Key.A);
        Input.Press(Key.X);
        Runtime.Frame();
        Assert.Equal(("", "Carisol"), (field.Text, Window.Clipboard));
        Input.Press(Key.V);
        Runtime.Frame();
        Input.Release(Key.LeftControl);
        Assert.Equal("Carisol", field.Text);

        bool backKey = false;
        Add<BackListener>(0, 0).Heard = () => backKey = true;
        // The first Escape only ends the edit and is kept from the listener; the second, with no
        // field focused, gets through.
        Press(Key.Escape);
        Assert.Equal((false, false), (field.IsFocused, backKey));
        Assert.Equal(["Carisol"], told);
        Type("x");
        Assert.Equal("Carisol", field.Text);
        Press(Key.Escape);
        Assert.True(backKey);

        // Without KeepsEscape a single Escape does both: it ends the edit and reaches the
        // listener.
        backKey = field.KeepsEscape = false;
        field.Activate();
        Press(Key.Escape);
        Assert.Equal((false, true), (field.IsFocused, backKey));
    }

    /// <summary>
    /// Asks Input directly each frame instead of receiving an event, so it shows whether a key was
    /// hidden from code outside the field.
    /// </summary>
    private sealed class BackListener : Component
    {
        public Action? Heard;
        protected override void OnFrame()
        {
            if (Input.KeyDown(Key.Escape)) Heard?.Invoke();
        }
    }

    [Fact]
    public void WhatAnInputMethodComposesIsSeenButNotYetWritten()
    {
        var field = Field();
        Type("a");
        // Queued as the platform would report it. The unfinished text appears in a further Text
        // below the field, while Text and TextComponent keep only what is written.
        Window.Events.Add(new WindowEvent(WindowEventKind.Composition) { Text = "しま" });
        Runtime.Frame();
        Assert.Equal(("a", "a"), (field.Text, field.TextComponent!.Content));
        var texts = new List<Text>();
        field.Owner.GetAllInChildren(texts);
        Assert.Contains(texts, text => text.Content == "aしま");
        Type("島");
        Runtime.Frame();
        Assert.Equal("a島", field.Text);
        // The list is used again, so finding a single Text relies on the call replacing its old
        // content. It shows that the Text for the composition is gone.
        field.Owner.GetAllInChildren(texts);
        Assert.Single(texts);
    }

    [Fact]
    public void AHandlerMayCorrectTheText()
    {
        var field = Field();
        // The handler sets Text while the field is still reporting a change; its correction must
        // win and must not set off endless calls.
        field.ValueChanged.Add(text => field.Text = text.ToUpperInvariant());
        Type("kip");
        Assert.Equal("KIP", field.Text);
    }
}
