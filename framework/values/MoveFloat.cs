namespace Quoll;

/// <summary>A value that moves to its target at a steady rate and stops exactly on it.</summary>
public struct MoveFloat(float now, float target, float speed)
{
    public float now = now, target = target;

    /// <summary>Units per unit of the steps given to <see cref="Update"/>.</summary>
    public float speed = speed;

    public readonly bool isMoving => now != target;

    public float Update(float dt)
    {
        if (now < target) now = float.Min(now + speed * dt, target);
        else if (now > target) now = float.Max(now - speed * dt, target);
        return now;
    }
}
