namespace Engine;

/// <summary>
/// A finger or the mouse: the same object from its press to its release, and for the mouse from then on too.
/// </summary>
public sealed class PointerData(int id)
{
    /// <summary>0 for the mouse.</summary>
    public int Id { get; } = id;

    /// <summary>Pixels of the screen from its lower left corner.</summary>
    public Vector2 Position;
    public Vector2 PressPosition;

    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta;
    public Vector2 ScrollDelta;

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Entered;

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed;

    /// <summary>The object that took the press before this one.</summary>
    public SceneObject? LastPressed;

    /// <summary>The object that is dragged, or would be once the pointer has moved far enough.</summary>
    public SceneObject? Dragged;

    public PointerHit CurrentHit, PressHit;

    public bool IsDown;
    public bool IsDragging;
    public bool IsEligibleForClick;

    /// <summary>A drag begins only after the event system's threshold. Handlers of the potential drag may switch it off.</summary>
    public bool UsesDragThreshold = true;

    /// <summary>1 for a single click, 2 for a double one.</summary>
    public int ClickCount;

    /// <summary>Unscaled time of the last press.</summary>
    public float ClickTime;

    /// <summary>Everything the pointer is on: the topmost object, then all above it in the tree.</summary>
    internal readonly List<SceneObject> Hovered = [];

    public bool IsMoving => Delta != Vector2.Zero;

    public Camera? PressCamera => PressHit.Raycaster is { } raycaster && raycaster != null ? raycaster.EventCamera : null;
}
