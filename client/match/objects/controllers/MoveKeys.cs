namespace Game;

/// <summary>The keys that walk. They work as long as a finger could drag over the area that they sit on.</summary>
public partial class MoveKeys : KeyTouch
{
    // A place in the area that no other control covers, in fractions of its size
    private static readonly Vector2 free = new(0.25f, 0.4f);

    // In seconds. Players release two keys one after the other: within this time they still mean the direction between them.
    private const float letGoTime = 0.14f;

    private bool isHeld;
    private Vector2 diagonal;
    private float diagonalAt; // when both of its keys were last held

    /// <summary>Right is x, up is y; 1 long, or zero.</summary>
    public Vector2 direction { get; private set; }

    protected override void Process()
    {
        var way = new Vector2(Held(MatchAction.MoveRight) - Held(MatchAction.MoveLeft), Held(MatchAction.MoveUp) - Held(MatchAction.MoveDown));
        bool isAsked = way != Vector2.Zero && !IsTyping;
        isHeld = isAsked && (isHeld || IsReachable(PointerOf(MatchKeys.Get(MatchAction.MoveUp)), ScreenPoint(free)));
        var next = isHeld ? Vector2.Normalize(way) : Vector2.Zero;
        if (next.X != 0 && next.Y != 0) (diagonal, diagonalAt) = (next, Time.Now);
        // One last frame turns the player back to it.
        bool hasTurned = direction != Vector2.Zero && direction != diagonal;
        if (next == Vector2.Zero && hasTurned && Time.Now - diagonalAt < letGoTime) next = diagonal;
        direction = next;
    }

    private static int Held(MatchAction action) => Input.KeyHeld(MatchKeys.Get(action)) ? 1 : 0;
}
