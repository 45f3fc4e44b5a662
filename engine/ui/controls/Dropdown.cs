namespace Engine;

/// <summary>One line of a dropdown's list.</summary>
public partial record struct DropdownOption(string Text)
{
    [Saved] public string Text = Text;
}

/// <summary>
/// Shows one of several options and opens a list to choose another. The list is a copy of the template, an inactive
/// object below, with one copy of the item for each option.
/// </summary>
public partial class Dropdown : Selectable, IPointerClick, ICancel
{
    [Saved] private UITransform? template;
    [Saved] private Text? caption;
    [Saved] private List<DropdownOption> options = [];
    [Saved] private int value;
    [Saved] private UIEvent<int> valueChanged = new();

    private DropdownList? list;

    public UIEvent<int> ValueChanged => valueChanged;

    /// <summary>The panel with the list, as it lies when it opens.</summary>
    public UITransform? Template
    {
        get => template == null ? null : template;
        set
        {
            template = value;
            if (Running && template != null) template.Owner.ActiveSelf = false;
        }
    }

    /// <summary>One line, somewhere below the template. Its parent is made as high as all lines together.</summary>
    [Saved] public Toggle? Item { get; set; }
    [Saved] public Text? ItemText { get; set; }

    /// <summary>Shows the chosen option.</summary>
    public Text? Caption { get => caption; set { caption = value; RefreshShownValue(); } }

    /// <summary>After changing the list itself call <see cref="RefreshShownValue"/>.</summary>
    public List<DropdownOption> Options
    {
        get => options;
        set
        {
            options = value;
            Value = value.Count == 0 ? 0 : Math.Clamp(this.value, 0, value.Count - 1);
            RefreshShownValue();
        }
    }

    /// <summary>Index of the chosen option.</summary>
    public int Value { get => value; set => Set(value); }

    public bool IsOpen => list is not null;

    public void ClearOptions() => Options = [];

    public void AddOptions(IEnumerable<string> texts)
    {
        foreach (string text in texts) options.Add(new DropdownOption(text));
        RefreshShownValue();
    }

    public void RefreshShownValue()
    {
        if (caption != null) caption.Content = value < options.Count ? options[value].Text : "";
    }

    public virtual void OnPointerClick(PointerData data) => Show();

    public virtual void OnCancel()
    {
        if (list is null) return;
        Hide();
        Input.Swallow(Key.Escape);
    }

    /// <summary>Opens the list.</summary>
    public void Show()
    {
        if (!Running || !IsInteractable() || list is not null || template == null || Item == null || options.Count == 0) return;
        list = new DropdownList(this);
    }

    /// <summary>Closes the list.</summary>
    public void Hide()
    {
        list?.Close();
        list = null;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (template != null) template.Owner.ActiveSelf = false;
        RefreshShownValue();
    }

    protected internal override void OnDisabled()
    {
        Hide();
        base.OnDisabled();
    }

    internal void Choose(int index)
    {
        Hide();
        Value = index;
    }

    private void Set(int newValue)
    {
        newValue = Math.Clamp(newValue, 0, Math.Max(options.Count - 1, 0));
        if (newValue == value) return;
        value = newValue;
        RefreshShownValue();
        valueChanged.Invoke(value);
    }
}
