namespace Game;

/// <summary>The helm of the boat: A and D turn it, up to a stop, and it comes back when they are let go.</summary>
public partial class Hand : Component
{
    /// <summary>Degrees a second. Negative while D is down.</summary>
    [Saved] public float speed = 50;

    [Saved] public float smooth = 1;

    /// <summary>Seconds until the stop.</summary>
    [Saved] public float time = 4;

    public bool rot;

    /// <summary>Seconds for which a key has been held.</summary>
    public float d;

    private bool isReversed;

    protected override void OnFrame()
    {
        if (d < time)
        {
            var turn = Transform.Euler;
            if (rot) Transform.Rotate(Transform.Forward, Time.Delta * speed);
            else Transform.Rotation = Rotation3.Slerp(Transform.Rotation, Rotation3.Euler(turn.X, turn.Y, 0), Time.Delta * smooth);
        }
        if (Input.KeyDown(Key.D)) Reverse(true);
        if (Input.KeyHeld(Key.A)) Hold();
        if (Input.KeyHeld(Key.D)) Hold();
        if (Input.KeyUp(Key.A)) LetGo();
        if (!Input.KeyUp(Key.D)) return;
        LetGo();
        Reverse(false);
    }

    protected override void OnDisabled()
    {
        LetGo();
        Reverse(false);
    }

    private void Hold()
    {
        rot = true;
        d += Time.Delta;
    }

    private void LetGo()
    {
        rot = false;
        d = 0;
    }

    // A key may have been pressed or released while the component was disabled.
    private void Reverse(bool on)
    {
        if (on != isReversed) speed = -speed;
        isReversed = on;
    }
}
