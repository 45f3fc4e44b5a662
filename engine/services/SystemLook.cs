namespace Engine;

/// <summary>
/// Pictures that the game lends to the panels which stand in for a phone's own screens, so that they look like the game.
/// Without them the panels are plain.
/// </summary>
[Saved]
public sealed partial class SystemLook
{
    /// <summary>The look that new panels get.</summary>
    public static SystemLook Current { get; set; } = new();

    /// <summary>Rounded rectangles that can be stretched.</summary>
    public Sprite? Card, Notice, Button, PressedButton;

    /// <summary>White ones, for any colour.</summary>
    public Sprite? Field, Ring, Disc, Gift, Check;

    public Sprite? GameName;
}
