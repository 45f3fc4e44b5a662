namespace Engine;

/// <summary>How many lines an input field takes, and whether the key of confirmation ends the input or the line.</summary>
public enum LineMode { Single, MultiSubmit, MultiNewline }

/// <summary>
/// Lets the player write. Its text component always shows the whole text and nothing else; caret, selection and what
/// the input method is composing are drawn beside it.
/// </summary>
public partial class InputField : Selectable, IPointerClick, IPotentialDrag, IBeginDrag, IDrag, IUpdateSelected, ISubmit, ICancel
{
    [Saved] private Text? textComponent;
    [Saved] private Graphic? placeholder;
    [Saved] private string text = "";
    [Saved] private int characterLimit;
    [Saved] private LineMode lineMode;
    [Saved] private bool readOnly;
    [Saved] private Color caretColor = new(0.2f, 0.2f, 0.2f), selectionColor = new(0.66f, 0.81f, 1, 0.75f);
    [Saved] private UIEvent<string> valueChanged = new(), editEnded = new();

    /// <summary>The text changed, by the player or by code.</summary>
    public UIEvent<string> ValueChanged => valueChanged;

    /// <summary>The player is done: confirmed, cancelled or went elsewhere.</summary>
    public UIEvent<string> EditEnded => editEnded;

    public Text? TextComponent { get => textComponent; set { textComponent = value; Show(); } }

    /// <summary>Shown while there is no text.</summary>
    public Graphic? Placeholder { get => placeholder; set { placeholder = value; Show(); } }

    public virtual string Text { get => text; set => Set(value, tell: true); }

    /// <summary>The most UTF-16 units that fit; 0 for no limit.</summary>
    public int CharacterLimit { get => characterLimit; set { characterLimit = value; Set(text, tell: true); } }
    public LineMode LineMode { get => lineMode; set => lineMode = value; }
    public bool ReadOnly { get => readOnly; set => readOnly = value; }
    public Color CaretColor { get => caretColor; set => caretColor = value; }
    public Color SelectionColor { get => selectionColor; set => selectionColor = value; }

    /// <summary>Keys go here.</summary>
    public bool IsFocused { get; private set; }

    public void SetWithoutNotice(string newText) => Set(newText, tell: false);

    /// <summary>Starts the input.</summary>
    public void Activate() => IsFocused = true;

    /// <summary>Ends the input.</summary>
    public void Deactivate() => IsFocused = false;

    public virtual void OnPointerClick(PointerData data) { }
    public virtual void OnPotentialDrag(PointerData data) { }
    public virtual void OnBeginDrag(PointerData data) { }
    public virtual void OnDrag(PointerData data) { }
    public virtual void OnUpdateSelected() { }
    public virtual void OnSubmit() { }
    public virtual void OnCancel() { }

    private void Set(string? newText, bool tell)
    {
        newText ??= "";
        if (characterLimit > 0 && newText.Length > characterLimit) newText = newText[..characterLimit];
        if (newText == text) return;
        text = newText;
        Show();
        if (tell) valueChanged.Invoke(text);
    }

    private void Show()
    {
        if (textComponent != null) textComponent.Content = text;
        if (placeholder != null) placeholder.Enabled = text.Length == 0;
    }
}
