namespace Engine;

/// <summary>How many lines an input field takes, and whether the key of confirmation ends the input or the line.</summary>
public enum LineMode { Single, MultiSubmit, MultiNewline }

/// <summary>
/// Lets the player write. Its text component always holds the whole text and nothing else; caret, selection and what
/// an input method is composing are drawn beside it.
/// </summary>
public partial class InputField : Selectable, IPotentialDrag, IDrag, IUpdateSelected
{
    [Saved] private Text? textComponent;
    [Saved] private Graphic? placeholder;
    [Saved] private string text = "";
    [Saved] private int characterLimit;
    [Saved] private UIEvent<string> valueChanged = new(), editEnded = new();

    private static List<InputField> shown = [];
    private static int confirmedFrame = -1;

    private readonly TextEditor editor = new();
    private InputFieldView? view;

    public InputField() => Cursor = MouseCursor.Text;

    /// <summary>The text changed, by the player or by code.</summary>
    public UIEvent<string> ValueChanged => valueChanged;

    /// <summary>Raised when the player has confirmed the text or left the field.</summary>
    public UIEvent<string> EditEnded => editEnded;

    public Text? TextComponent { get => textComponent == null ? null : textComponent; set { textComponent = value; Show(); } }

    /// <summary>Shown while there is no text.</summary>
    public Graphic? Placeholder { get => placeholder == null ? null : placeholder; set { placeholder = value; Show(); } }

    public virtual string Text { get => text; set => Set(value); }

    /// <summary>The most UTF-16 units that fit; 0 for no limit.</summary>
    public int CharacterLimit { get => characterLimit; set { characterLimit = value; Set(text); } }
    [Saved] public LineMode LineMode { get; set; }

    /// <summary>Text can be selected and copied, not changed.</summary>
    [Saved] public bool ReadOnly { get; set; }

    /// <summary>Escape only leaves the field. Without it the page hears of the key as well.</summary>
    [Saved] public bool KeepsEscape { get; set; } = true;
    [Saved] public Color CaretColor { get; set; } = Color.Hex("#F6BD4B");
    [Saved] public Color SelectionColor { get; set; } = Color.Hex("#F6BD4B59");

    /// <summary>In the frame before, Enter has ended the input of a line.</summary>
    internal static bool HasJustConfirmed => confirmedFrame == Time.FrameCount - 1;

    /// <summary>True while typed text goes into this field.</summary>
    public bool IsFocused { get; private set; }

    internal TextEditor Editor => editor;

    // A focused field looks pressed.
    protected override bool LooksPressed => IsFocused || IsPressed;

    /// <summary>Lets the player type. Either the whole text is selected, or the caret stands at its end.</summary>
    public void Activate(bool selectsAll = true)
    {
        if (IsFocused || !Running || !IsInteractable()) return;
        IsFocused = true;
        editor.Text = text;
        if (selectsAll) editor.SelectAll();
        else editor.MoveTo(text.Length, extend: false);
        view?.Start();
        Select();
        ShowState(instant: false);
    }

    /// <summary>Ends the input.</summary>
    public void Deactivate()
    {
        if (!IsFocused) return;
        IsFocused = false;
        view?.Stop();
        ShowState(instant: false);
        if (EventSystem.Current is { } system && system.Selected == Owner) system.Select(null);
        editEnded.Invoke(text);
    }

    public override void OnSelect() => Activate();
    public override void OnDeselect() => Deactivate();

    public override void OnPointerDown(PointerData data)
    {
        base.OnPointerDown(data);
        if (!IsFocused || view is null) return;
        int place = view.PlaceAt(data.Position, data.PressCamera);
        if (data.ClickCount == 1) editor.MoveTo(place, extend: Input.KeyHeld(Key.LeftShift) || Input.KeyHeld(Key.RightShift));
        else if (data.ClickCount == 2) editor.SelectWord(place);
        else editor.SelectAll();
        view.ShowCaret();
    }

    public virtual void OnPotentialDrag(PointerData data) => data.UsesDragThreshold = false;

    public virtual void OnDrag(PointerData data)
    {
        if (!IsFocused || view is null || data.ClickCount > 1) return;
        editor.MoveTo(view.PlaceAt(data.Position, data.PressCamera), extend: true);
        view.ShowCaret();
    }

    /// <summary>Takes the keys of the frame.</summary>
    public virtual void OnUpdateSelected()
    {
        if (!IsFocused) return;
        var events = Input.Events;
        for (int i = 0; i < events.Count && IsFocused; i++)
        {
            var e = events[i];
            if (e.Kind == WindowEventKind.KeyDown && Input.Composition.Length == 0) OnKey(e);
            else if (e.Kind == WindowEventKind.Text && !ReadOnly) Write(e.Text ?? "");
            else continue;
            view?.ShowCaret();
        }
        if (KeepsEscape && Input.KeyDown(Key.Escape)) Input.Swallow(Key.Escape);
    }

    protected internal override void OnStart()
    {
        if (textComponent != null) view = new InputFieldView(this, textComponent);
        if (IsFocused) view?.Start();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        shown.Add(this);
        Show();
    }

    protected internal override void OnDisabled()
    {
        Deactivate();
        shown.Remove(this);
        base.OnDisabled();
    }

    protected internal override void OnLateFrame() => view?.Update();

    private void OnKey(WindowEvent e)
    {
        switch (e.Control ? e.Letter : e.Key)
        {
            case Key.Left: editor.Step(-1, e.Control, e.Shift); break;
            case Key.Right: editor.Step(1, e.Control, e.Shift); break;
            case Key.Up: editor.MoveTo(view?.PlaceInLine(-1) ?? 0, e.Shift); break;
            case Key.Down: editor.MoveTo(view?.PlaceInLine(1) ?? text.Length, e.Shift); break;
            case Key.Home: editor.MoveTo(e.Control || view is null ? 0 : view.LineEdge(-1), e.Shift); break;
            case Key.End: editor.MoveTo(e.Control || view is null ? text.Length : view.LineEdge(1), e.Shift); break;
            case Key.A when e.Control: editor.SelectAll(); break;
            case Key.C when e.Control: Copy(); break;
            case Key.X when e.Control && !ReadOnly && Copy(): Delete(-1, false); break;
            case Key.V when e.Control && !ReadOnly: Write(Window.Clipboard); break;
            case Key.Backspace when !ReadOnly: Delete(-1, e.Control); break;
            case Key.Delete when !ReadOnly: Delete(1, e.Control); break;
            case Key.Enter when LineMode == LineMode.MultiNewline: if (!ReadOnly) Write("\n"); break;
            case Key.Enter:
                confirmedFrame = Time.FrameCount;
                Deactivate();
                break;
            case Key.Escape: Deactivate(); break;
        }
    }

    private bool Copy()
    {
        if (editor.HasSelection) Window.Clipboard = editor.SelectedText;
        return editor.HasSelection;
    }

    private void Write(string added)
    {
        editor.Insert(Clean(added), characterLimit);
        Set(editor.Text);
    }

    private void Delete(int side, bool word)
    {
        editor.Delete(side, word);
        Set(editor.Text);
    }

    private void Set(string? newText)
    {
        newText = Clean(newText ?? "");
        if (characterLimit > 0) newText = TextEditor.Cut(newText, characterLimit);
        if (newText == text) return;
        text = newText;
        editor.Text = text;
        Show();
        valueChanged.Invoke(text);
    }

    /// <summary>Removes control characters, and line breaks from single-line fields.</summary>
    private string Clean(string from)
    {
        bool lines = LineMode != LineMode.Single;
        foreach (char c in from)
        {
            if (c >= ' ' && c != 0x7f || c == '\n' && lines) continue;
            var clean = new System.Text.StringBuilder(from.Length);
            foreach (char sign in from.Replace("\r\n", "\n").Replace('\r', '\n'))
            {
                if (sign == '\n' && lines) clean.Append(sign);
                else if (sign is '\n' or '\t') clean.Append(' ');
                else if (sign >= ' ' && sign != 0x7f) clean.Append(sign);
            }
            return clean.ToString();
        }
        return from;
    }

    private void Show()
    {
        if (textComponent != null) textComponent.Content = text;
        if (placeholder != null) placeholder.Enabled = text.Length == 0 && Input.Composition.Length == 0;
    }

    internal void ShowPlaceholder(bool on)
    {
        if (placeholder != null) placeholder.Enabled = on;
    }
}
