namespace Game;

/// <summary>Shows the stick: at its place while nobody drags, and then where the finger went down.</summary>
public partial class StickLook : Component
{
    /// <summary>The knob moves within a ring of this radius.</summary>
    [Saved] public float radius;
    [Saved] public UITransform ring, knob;

    private Vector3 home;
    private bool isAtFinger;

    protected override void OnStart() => home = ring.LocalPosition;

    protected override void OnLateFrame()
    {
        var input = PlayerInput.instance;
        if (input == null || !InGameSettingsManager.isValid) return;
        // Its edge means full speed.
        var stick = new Vector2(input.moveVelocity.X, input.moveVelocity.Z) / InGameSettingsManager.instance.selfController.moveDragMax;
        knob.AnchoredPosition = stick / float.Max(1, stick.Length()) * radius;
        if (input.isDragged == isAtFinger) return;
        isAtFinger = input.isDragged;
        ring.LocalPosition = isAtFinger && ring.Parent is UITransform area && area.ScreenToLocal(input.moveStartPos, GetInParents<Canvas>().EventCamera, out var point)
            ? new Vector3(point, home.Z) : home;
    }
}
