namespace Engine;

/// <summary>
/// Four keys that drag a finger over the area they sit on, as a player does with a stick that begins where the drag
/// begins.
/// </summary>
public sealed partial class KeyStick : KeyTouch
{
    // Pixels of the first movement. Enough for every control to recognise a drag.
    private const float FirstWay = 40;

    private int frames;
    private Vector2 point, center;

    [Saved] public Key Up { get; set; } = Key.W;
    [Saved] public Key Left { get; set; } = Key.A;
    [Saved] public Key Down { get; set; } = Key.S;
    [Saved] public Key Right { get; set; } = Key.D;

    /// <summary>Where the finger goes down, in fractions of the area. Nothing else should lie there.</summary>
    [Saved] public Vector2 Place { get; set; } = new(0.25f, 0.4f);

    /// <summary>Pixels from the middle of the stick to its edge.</summary>
    [Saved] public float Reach { get; set; } = 300;

    private int Pointer => PointerOf(Up);

    protected override void Process()
    {
        var way = IsTyping ? default : Vectors.Normalize(new Vector2(Held(Right) - Held(Left), Held(Up) - Held(Down)));
        if (frames > 0 && !Input.IsTouching(Pointer)) frames = 0;
        if (frames == 0)
        {
            if (way == default) return;
            point = ScreenPoint(Place);
            if (!IsReachable(Pointer, point)) return;
            Input.Now(new(WindowEventKind.PointerDown) { Pointer = Pointer, Position = point });
            frames = 1;
        }
        else if (way == default)
        {
            Input.Now(new(WindowEventKind.PointerUp) { Pointer = Pointer, Position = point });
            frames = 0;
        }
        else if (frames == 1)
        {
            // The stick appears where the drag is recognised.
            center = point + way * FirstWay;
            MoveTo(center);
            frames = 2;
        }
        else MoveTo(center + way * Reach);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (frames > 0) Input.Cancel(Pointer);
        frames = 0;
    }

    private void MoveTo(Vector2 target)
    {
        if (point == target) return;
        point = target;
        Input.Now(new(WindowEventKind.PointerMove) { Pointer = Pointer, Position = point });
    }

    private static int Held(Key key) => Input.KeyHeld(key) ? 1 : 0;
}
