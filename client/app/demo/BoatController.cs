namespace Game;

/// <summary>A boat that W and S drive and A and D turn. It glides on when they are let go.</summary>
public partial class BoatController : Component
{
    [Saved] public float speed = 4, TurnSpeed = 0.14f, backspeed = 1.5f, smooth = 1;

    /// <summary>The present speed, and the degrees that it turns to the left in each frame.</summary>
    public float ME, MEM;

    /// <summary>True while the boat glides to a stop.</summary>
    public bool stop = true;

    protected override void OnFrame()
    {
        Transform.Position += Transform.Forward * (Time.Delta * ME);
        if (stop) (ME, MEM) = (Vectors.Lerp(ME, 0, Time.Delta), Vectors.Lerp(MEM, 0, Time.Delta));
        if (Input.KeyHeld(Key.W)) Drive(speed);
        if (Input.KeyHeld(Key.S)) Drive(-backspeed);

        Transform.Rotate(Transform.Up, -MEM);
        if (Input.KeyHeld(Key.A)) MEM = Vectors.Lerp(MEM, TurnSpeed, Time.Delta * smooth);
        if (Input.KeyHeld(Key.D)) MEM = Vectors.Lerp(MEM, -TurnSpeed, Time.Delta * smooth);
        if (Input.KeyUp(Key.W) || Input.KeyUp(Key.S) || Input.KeyUp(Key.A) || Input.KeyUp(Key.D)) stop = true;
    }

    // A disabled component doesn't notice released keys. Without this the boat would drive on by itself.
    protected override void OnDisabled() => stop = true;

    private void Drive(float wanted)
    {
        ME = Vectors.Lerp(ME, wanted, Time.Delta * smooth);
        stop = false;
    }
}
