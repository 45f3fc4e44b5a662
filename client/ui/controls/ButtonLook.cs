namespace Game;

/// <summary>What of a button shows its state beside its body: the colour of its label and icon, and its shadow.</summary>
public partial class ButtonLook : Component
{
    [Saved] public Selectable control;
    [Saved] public Graphic[] label = [];
    [Saved] public Color normal = Color.White, disabled = Color.White;

    /// <summary>A disabled button throws none.</summary>
    [Saved] public Graphic shadow;

    protected override void OnEnabled()
    {
        control.StateShown += Show;
        Show(control.State);
    }

    protected override void OnDisabled() => control.StateShown -= Show;

    private void Show(SelectionState state)
    {
        bool isOff = state == SelectionState.Disabled;
        foreach (var part in label) part.Color = isOff ? disabled : normal;
        if (shadow != null) shadow.Enabled = !isOff;
    }
}
