namespace Game;

/// <summary>What an input field shows besides its text: how many characters are used, and that the text was refused.</summary>
public partial class InputLook : Component
{
    [Saved] public InputFieldEx field;
    [Saved] public TextEx counter;
    [Saved] public Graphic errorBorder, errorIcon;
    [Saved] private bool _isError;

    private int shown = -1;

    /// <summary>The text was refused. Reset when the player changes it.</summary>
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
