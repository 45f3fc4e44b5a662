namespace Game;

/// <summary>The keys that walk. They work as long as a finger could drag over the area that they sit on.</summary>
public partial class MoveKeys : KeyTouch
{
    // A place in the area that no other control covers, in fractions of its size
    private static readonly Vector2 free = new(0.25f, 0.4f);

    private bool isHeld;

    /// <summary>Right is x, up is y; 1 long, or zero.</summary>
    public Vector2 direction { get; private set; }

    protected override void Process()
    {
        var way = new Vector2(Held(MatchAction.MoveRight) - Held(MatchAction.MoveLeft), Held(MatchAction.MoveUp) - Held(MatchAction.MoveDown));
        bool isAsked = way != Vector2.Zero && !IsTyping;
        isHeld = isAsked && (isHeld || IsReachable(PointerOf(MatchKeys.Get(MatchAction.MoveUp)), ScreenPoint(free)));
        direction = isHeld ? Vector2.Normalize(way) : Vector2.Zero;
    }

    private static int Held(MatchAction action) => Input.KeyHeld(MatchKeys.Get(action)) ? 1 : 0;
}
