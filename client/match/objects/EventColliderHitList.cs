namespace Game;

/// <summary>Remembers what each event collider has hit, so that a swing hits everything once.</summary>
public class EventColliderHitList<T> where T : class
{
    /// <summary>False when this collider has hit the object before.</summary>
    public bool AddHitObject(int id, T hitObject) => default;

    public void Clear() { }
}
