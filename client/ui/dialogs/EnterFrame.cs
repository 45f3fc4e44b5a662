namespace Game;

/// <summary>A frame around the answer that Enter gives. The arrow keys move it to the other one.</summary>
public partial class EnterFrame : Component
{
    [Saved] public Transform left, right;

    protected override void OnFrame()
    {
        if (Input.KeyDown(Key.Left)) Transform.SetParent(left, keepWorld: false);
        else if (Input.KeyDown(Key.Right)) Transform.SetParent(right, keepWorld: false);
    }
}
