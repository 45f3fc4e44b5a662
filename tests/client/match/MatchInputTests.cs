/*
 * Sends raw fingers and keys through Input and collects each direction that PlayerInput passes on,
 * with x to the right and z ahead. The moves list is the shared record: its last entry is what the
 * character does now, and some tests clear it to count only what follows. Input is read once a
 * frame, so each step of a gesture needs its own Runtime.Frame. The constructor lays the input
 * area over the whole 1334 x 750 screen.
 */
namespace ClientTests.Match;

/// <summary>Stick, buttons and keys of a match, as the player's character hears of them.</summary>
public sealed class MatchInputTests : IDisposable
{
    private readonly UIWorld world = new();
    private readonly List<Vector3> moves = [];
    private readonly PlayerInput input;

    public MatchInputTests()
    {
        var area = world.Add<InputArea>(667, 375, 1334, 750);
        area.SetMain();
        input = new SceneObject("Match").Add<PlayerInput>();
        input.onInputMove = moves.Add;
        // One frame lets the new objects start before a test sends its first input.
        Runtime.Frame();
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The stick reaches 300 units: 150 gives 0.5, and 500 is held at 1. The slanted drag is about
    /// 424 long and is cut to length 1, which makes 0.7071 on each axis.
    /// </summary>
    [Theory]
    [InlineData(500, 0, 1, 0)] // beyond the edge
    [InlineData(0, 150, 0, 0.5f)]
    [InlineData(-300, 300, -0.7071f, 0.7071f)]
    public void AStickBeginsWhereTheFingerBeginsToDrag(float x, float y, float stickX, float stickZ)
    {
        Vector2 press = new(600, 300), start = press + new Vector2(20);
        Input.Press(1, press);
        Runtime.Frame();
        Input.Move(1, start);
        Runtime.Frame();
        // The first movement only sets the middle of the stick, at the place it has reached and
        // not where the finger went down.
        Assert.Equal([Vector3.Zero], moves);

        Input.Move(1, start + new Vector2(x, y));
        Runtime.Frame();
        Assert.Equal(new Vector3(stickX, 0, stickZ), moves[^1], Close);

        moves.Clear();
        Input.Release(1, start);
        for (int i = 0; i < 5; i++) Runtime.Frame();
        Assert.Equal(Vector3.Zero, moves[^1]);
        // The stop is told once and not again in each of the five frames.
        Assert.Single(moves, move => move == Vector3.Zero);
    }

    [Fact]
    public void InASmallWindowTheStickIsAsSmallAsItLooks()
    {
        // At half the size, the stick's reach is 150 pixels instead of 300. The middle is at 320,
        // so 395 is 75 pixels out, or 0.5.
        Screen.Resize(667, 375);
        Input.Press(1, new Vector2(300, 150));
        Runtime.Frame();
        Input.Move(1, new Vector2(320, 150));
        Runtime.Frame();
        Input.Move(1, new Vector2(395, 150));
        Runtime.Frame();
        Assert.Equal(new Vector3(0.5f, 0, 0), moves[^1], Close);
    }

    [Fact]
    public void KeysWalkInTheFrameInWhichTheyArePressed()
    {
        Input.Press(Key.W);
        Runtime.Frame();
        Assert.Equal([Vector3.UnitZ], moves);
        Input.Press(Key.D);
        Runtime.Frame();
        // Two keys together are no faster than one: the direction is brought to length 1.
        Assert.Equal(Vector3.Normalize(new Vector3(1, 0, 1)), moves[^1], Close);

        moves.Clear();
        Input.Release(Key.W);
        Input.Release(Key.D);
        // Both keys go up in the same frame, and three frames bring a single stop.
        for (int i = 0; i < 3; i++) Runtime.Frame();
        Assert.Equal([Vector3.Zero], moves);
    }

    /// <summary>Players release two keys one after the other.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(3, true)]
    [InlineData(6, false)] // he has turned on purpose
    public void WhoLetsGoOfTwoKeysStillLooksBetweenThem(int frames, bool isBetween)
    {
        Input.Press(Key.A);
        Input.Press(Key.S);
        for (int i = 0; i < 3; i++) Runtime.Frame();
        Input.Release(Key.A);
        for (int i = 0; i < frames; i++) Runtime.Frame();
        Assert.Equal(-Vector3.UnitZ, moves[^1]); // he walks on at once
        Input.Release(Key.S);
        for (int i = 0; i < 5; i++) Runtime.Frame();
        Assert.Equal(Vector3.Zero, moves[^1]);
        // The entry before the stop is the way he is left looking. After a gap of one or three
        // frames the slanted direction is sent once more; after six it stays that of the last key.
        Assert.Equal(isBetween ? Vector3.Normalize(new Vector3(-1, 0, -1)) : -Vector3.UnitZ, moves[^2], Close);
    }

    [Fact]
    public void AFingerThatTakesOverFromTheKeysBeginsInTheMiddleOfTheStick()
    {
        Input.Press(Key.W);
        Input.Press(1, new Vector2(600, 300));
        Runtime.Frame();
        // The finger already drags while W still rules. Its place at the key's release, 700,
        // becomes the middle, so there is no jump, and 850 is then 150 of 300.
        Input.Move(1, new Vector2(700, 300));
        Runtime.Frame();
        Input.Release(Key.W);
        Runtime.Frame();
        Assert.Equal(Vector3.Zero, moves[^1]);
        Input.Move(1, new Vector2(850, 300));
        Runtime.Frame();
        Assert.Equal(new Vector3(0.5f, 0, 0), moves[^1], Close);
    }

    [Fact]
    public void KeysDoNothingUnderAWindow()
    {
        // The button covers the whole screen and with it the input area.
        world.Add<Button>(667, 375, 1334, 750);
        Input.Press(Key.W);
        Runtime.Frame();
        Assert.Empty(moves);
    }

    [Fact]
    public void NoKeyDoesTwoThingsOnTheIsland()
    {
        // Both ends are left out, so keys from WatchPrevious on may be shared with those of the
        // island. Distinct would shorten the list if two actions had the same key.
        var keys = Enum.GetValues<MatchAction>().Where(static action => action is > MatchAction.None and < MatchAction.WatchPrevious).Select(MatchKeys.Get).ToList();
        Assert.Equal(keys.Distinct(), keys);
    }

    [Fact]
    public void ControlsShowTheirKeysWhileThePlayerUsesThem()
    {
        TextEx name = null;
        world.Build<ButtonEx>(1200, 100, 80, 80, button =>
        {
            button.clickEventName = "UseSkill";
            name = world.Add<TextEx>(0, 0, 20, 20, button.Transform);
            var key = button.Add<ActionKey>();
            (key.action, key.label) = (MatchAction.Skill1, name);
        });
        // Somebody may have used the keyboard before.
        Input.Press(2, new Vector2(300, 300));
        Runtime.Frame();
        Input.Release(2, new Vector2(300, 300));
        Runtime.Frame();
        // The label is written even while it is hidden; the touch above has only switched it off.
        Assert.Equal("Q", name.Content);
        Assert.Equal("Hold F, then Space", MatchKeys.WriteNames("Hold [Use], then [Attack]"));
        Assert.False(name.Owner.Active);

        Input.Press(Key.Q);
        Runtime.Frame();
        Assert.True(name.Owner.Active);
        Input.Release(Key.Q);
        UIWorld.Wait(0.5f);
        // The key works as a press on the button itself and sends its click event once.
        Assert.Equal("UseSkill", world.Told());

        Input.Press(1, new Vector2(300, 300));
        Runtime.Frame();
        Assert.False(name.Owner.Active);
    }

    /// <summary>
    /// Expected values such as 0.7071 are rounded, so directions count as equal within a
    /// thousandth.
    /// </summary>
    private static bool Close(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 1e-3f;
}
