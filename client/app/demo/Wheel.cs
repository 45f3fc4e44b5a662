namespace Game;

/// <summary>The paddle wheel of the boat. It turns while W, A or D are held, and back with S.</summary>
public partial class Wheel : Component
{
    // Degrees in each frame
    [Saved] public float speed = 5, OtherSpeed = 3;

    public bool go;

    protected override void OnFrame()
    {
        if (Input.KeyHeld(Key.W) || Input.KeyDown(Key.A) || Input.KeyDown(Key.D)) go = true;
        if (Input.KeyUp(Key.W) || Input.KeyUp(Key.A) || Input.KeyUp(Key.D)) go = false;
        if (go) Transform.Rotate(Transform.Right, speed);
        if (Input.KeyHeld(Key.S)) Transform.Rotate(Transform.Right, -OtherSpeed);
    }

    protected override void OnDisabled() => go = false;
}
