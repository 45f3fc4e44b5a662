namespace Game;

/// <summary>A door that F opens and closes when the pointer is on it.</summary>
public partial class DoorOpen : Component
{
    [Saved] public Camera cam;
    [Saved] public bool open;

    /// <summary>The door's yaw while it is open.</summary>
    [Saved] public float angle = 85;

    [Saved] public float speed = 2;

    /// <summary>The pointer is on this door when it hits a part of a door no further away than this.</summary>
    [Saved] public float dist = 2;

    /// <summary>How far from the camera a door can be reached.</summary>
    [Saved] public float RayDistance = 2;

    private Quaternion closedRotation, openRotation;

    protected override void OnStart()
    {
        var turn = Transform.Euler;
        (closedRotation, openRotation) = (Transform.Rotation, Rotation3.Euler(turn.X, angle, turn.Z));
    }

    protected override void OnFrame()
    {
        Transform.Rotation = Rotation3.Slerp(Transform.Rotation, open ? openRotation : closedRotation, Time.Delta * speed);
        if (Input.KeyDown(Key.F) && IsPointedAt()) open = !open;
    }

    private bool IsPointedAt()
    {
        var ray = cam.ScreenToRay(Input.MousePosition);
        return Physics.RayCast(ray.Origin, ray.Direction, out var hit, RayDistance)
            && hit.Collider.Owner.Tag == "Door" && Vector3.Distance(hit.Collider.Transform.Position, Transform.Position) <= dist;
    }
}
