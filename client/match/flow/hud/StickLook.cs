namespace Game;

/// <summary>
/// Shows the stick: at its place while nobody drags, and then where the finger went down. It fades once keys move the player, because it
/// covers the ground there, and comes back with a finger or a press on its place.
/// </summary>
public partial class StickLook : Component
{
    private const float fadeSeconds = 0.4f;

    /// <summary>The knob moves within a ring of this radius.</summary>
    [Saved] public float radius;
    [Saved] public UITransform ring, knob;
    [Saved] public CanvasGroup group;

    private Vector3 home;
    private bool isAtFinger, isNeeded = true;

    protected override void OnStart() => home = ring.LocalPosition;

    protected override void OnLateFrame()
    {
        var input = PlayerInput.instance;
        if (input == null || !InGameSettingsManager.isValid) return;
        // Its edge means full speed.
        var stick = new Vector2(input.moveVelocity.X, input.moveVelocity.Z) / InGameSettingsManager.instance.selfController.moveDragMax;
        knob.AnchoredPosition = stick / float.Max(1, stick.Length()) * radius;
        if (input.isDragged || !MatchKeys.isAtHand || IsPressed()) isNeeded = true;
        else if (input.isMoveStart) isNeeded = false;
        float change = Time.Delta / fadeSeconds;
        group.Alpha = float.Clamp(group.Alpha + (isNeeded ? change : -change), 0, 1);
        if (input.isDragged == isAtFinger) return;
        isAtFinger = input.isDragged;
        ring.LocalPosition = isAtFinger && ring.Parent is UITransform area && area.ScreenToLocal(input.moveStartPos, camera, out var point)
            ? new Vector3(point, home.Z) : home;
    }

    private Camera camera => GetInParents<Canvas>().EventCamera;

    private bool IsPressed()
    {
        foreach (var touch in Input.Touches)
            if (touch.Began && touch.Id < Input.KeyTouches && ring.ContainsScreenPoint(touch.Position, camera)) return true;
        return false;
    }
}
