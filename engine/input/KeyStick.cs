namespace Engine;

/// <summary>
/// Four keys that drag a finger over the area they sit on, as a player does with a stick that begins where the drag
/// begins.
/// </summary>
public sealed partial class KeyStick : KeyTouch
{
    // Far enough for everyone who waits for a drag to begin.
    private const float FirstWay = 40;

    [Saved] private Key up = Key.W, left = Key.A, down = Key.S, right = Key.D;
    [Saved] private Vector2 place = new(0.25f, 0.4f);
    [Saved] private float reach = 300;

    private int frames;
    private Vector2 point, center;

    public Key Up { get => up; set => up = value; }
    public Key Left { get => left; set => left = value; }
    public Key Down { get => down; set => down = value; }
    public Key Right { get => right; set => right = value; }

    /// <summary>Where the finger goes down, in fractions of the area. Nothing else should lie there.</summary>
    public Vector2 Place { get => place; set => place = value; }

    /// <summary>Pixels from the middle of the stick to its edge.</summary>
    public float Reach { get => reach; set => reach = value; }

    private int Pointer => PointerOf(up);

    protected override void Process()
    {
        var way = IsTyping ? default : Vectors.Normalize(new Vector2(Held(right) - Held(left), Held(up) - Held(down)));
        if (frames > 0 && !Input.IsTouching(Pointer)) frames = 0;
        if (frames == 0)
        {
            if (way == default) return;
            point = ScreenPoint(place);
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
            // The stick stands where the drag is first seen.
            center = point + way * FirstWay;
            MoveTo(center);
            frames = 2;
        }
        else MoveTo(center + way * reach);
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
