namespace Game;

/// <summary>
/// The stick that appears where a finger starts to drag, and the action button. Keys move at once, as if the stick stood
/// at its edge.
/// </summary>
public partial class PlayerInput : ComponentSingleton<PlayerInput>
{
    // From the middle of the stick to its edge, in pixels of a screen that shows the UI in its drawn size
    private const float reach = 300;

    public Action<Vector3> onInputMove;
    public Action onActStart;
    public Action onActEnd;

    private MoveKeys keys;

    /// <summary>True while the player drags the stick or holds a walking key.</summary>
    public bool isMoveStart { get; private set; }

    /// <summary>True when the player drags, false when he uses keys.</summary>
    public bool isDragged { get; private set; }

    /// <summary>Where the drag was first seen, in pixels.</summary>
    public Vector2 moveStartPos { get; private set; }

    /// <summary>The stick: right is x, up is z, at most 1 long.</summary>
    public Vector3 moveVelocity { get; private set; }

    // What the action control calls

    public void OnAtkButtonDown() => onActStart?.Invoke();
    public void OnAtkButtonUp() => onActEnd?.Invoke();

    protected override void OnCreate()
    {
        base.OnCreate();
        if (InputArea.main != null) keys = InputArea.main.Add<MoveKeys>();
    }

    protected override void OnRemove()
    {
        Destroy(keys);
        base.OnRemove();
    }

    protected override void OnFrame()
    {
        MatchKeys.Watch();
        var stick = GetKeys();
        isDragged = stick == Vector2.Zero && GetDrag(out stick);
        if (stick == Vector2.Zero && !isDragged)
        {
            if (isMoveStart) Move(Vector2.Zero);
            isMoveStart = false;
            return;
        }
        isMoveStart = true;
        Move(stick);
    }

    private Vector2 GetKeys() => keys == null ? Vector2.Zero : keys.direction;

    private bool GetDrag(out Vector2 stick)
    {
        stick = Vector2.Zero;
        var drag = InputArea.main == null ? null : InputArea.main.GetEventDataByConditions(InputArea.Conditions.MainDrag, false, false);
        if (drag is null) return false;
        if (!isDragged) moveStartPos = drag.position;
        stick = (drag.position - moveStartPos) / (reach * UISystemManager.instance.canvasScaleFactor);
        if (stick.LengthSquared() > 1) stick = Vector2.Normalize(stick);
        return true;
    }

    private void Move(Vector2 stick)
    {
        moveVelocity = new Vector3(stick.X, 0, stick.Y);
        onInputMove?.Invoke(moveVelocity);
    }
}
