namespace Quoll;

/// <summary>A plane, such as the ground, that swinging chains stay above.</summary>
public partial class SwingerPlaneCollider : QuollComponent
{
    [Saved] public Vector3 localNormal = Vector3.UnitY;
    [Saved] public float localOffset;

    private Vector3 normalizedLocalNormal, calcdNormal, calcdPosition;

    /// <summary>The physics time of the present plane.</summary>
    private double calcdTime = -1;

    /// <summary>A point of the plane and its normal in the world.</summary>
    public (Vector3 Position, Vector3 Normal) GetParam()
    {
        if (calcdTime == Time.PhysicsNow) return (calcdPosition, calcdNormal);
        calcdTime = Time.PhysicsNow;
        calcdNormal = Transform.DirectionToWorld(normalizedLocalNormal);
        calcdPosition = Transform.Position + calcdNormal * (localOffset * Transform.WorldScale.X);
        return (calcdPosition, calcdNormal);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        normalizedLocalNormal = Vectors.Normalize(localNormal);
    }
}
