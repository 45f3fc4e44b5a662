namespace Game;

/// <summary>Keeps an object turned toward another.</summary>
public partial class LookAt : Component
{
    [Saved] public Transform target;

    protected override void OnFrame()
    {
        if (target != null) Transform.LookAt(target.Position);
    }
}
