namespace Game;

/// <summary>Shows that a control is disabled by its label's colour, its shadow or its alpha.</summary>
public partial class ButtonLook : Component
{
    [Saved] public Selectable control;
    [Saved] public Graphic[] label = [];
    [Saved] public Color normal = Color.White, disabled = Color.White;

    /// <summary>Hidden while the button is disabled.</summary>
    [Saved] public Graphic shadow;

    /// <summary>Dimmed while the button is disabled.</summary>
    [Saved] public CanvasGroup group;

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
        if (group != null) group.Alpha = isOff ? 0.45f : 1;
    }
}
