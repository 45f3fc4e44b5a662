namespace Game;

/// <summary>What an input field shows beside its text: how much of the room is used up, and that something is wrong.</summary>
public partial class InputLook : Component
{
    [Saved] public InputFieldEx field;
    [Saved] public TextEx counter;
    [Saved] public Graphic errorBorder, errorIcon;
    [Saved] private bool _isError;

    private int shown = -1;

    /// <summary>The text can't be taken. Ends with the next change.</summary>
    public bool isError
    {
        get => _isError;
        set
        {
            _isError = value;
            errorBorder.Enabled = errorIcon.Enabled = value;
        }
    }

    protected override void OnEnabled()
    {
        isError = _isError;
        field.ValueChanged.Add(OnChanged);
    }

    protected override void OnDisabled() => field.ValueChanged.Remove(OnChanged);

    protected override void OnFrame()
    {
        counter.Enabled = field.IsFocused && !_isError && field.CharacterLimit > 0;
        if (!counter.Enabled || shown == field.Text.Length) return;
        shown = field.Text.Length;
        var text = Temporary.GetStringBuilder().Append(shown).Append('/').Append(field.CharacterLimit);
        counter.SetText(ref text);
    }

    private void OnChanged(string _) => isError = false;
}
