namespace Game;

/// <summary>Remembers what each event collider has hit, so that a swing hits everything once.</summary>
public class EventColliderHitList<T> where T : class
{
    private readonly IntKeyDictionary<List<T>> hitList = new();

    /// <summary>False when this collider has hit the object before.</summary>
    public bool AddHitObject(int id, T hitObject)
    {
        if (!hitList.TryGetValue(id, out var hits)) hitList.Add(id, hits = new List<T>());
        if (hits.IndexOf(hitObject) >= 0) return false;
        hits.Add(hitObject);
        return true;
    }

    // The lists stay for the next swing.
    public void Clear()
    {
        foreach (var one in hitList.list) one.value.Clear();
    }
}
