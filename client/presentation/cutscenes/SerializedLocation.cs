/*
 * Stores places as local position, angles and scale; ApplyTo writes one to a transform, relative
 * to its parent, and a node adds a name by which code can recognise the place.
 */
namespace CustomTimeline;

/// <summary>A place as cutscenes store it.</summary>
[Saved]
public partial struct SerializedLocation()
{
    public Vector3 localPosition;

    /// <summary>In degrees.</summary>
    public Vector3 localEulerAngles;

    /// <summary>
    /// Set only when the constructor runs: a default value has scale zero and would shrink its
    /// target to nothing.
    /// </summary>
    public Vector3 localScale = Vector3.One;

    public readonly void ApplyTo(Transform target)
    {
        target.LocalPosition = localPosition;
        target.LocalEuler = localEulerAngles;
        target.LocalScale = localScale;
    }
}

/// <summary>A place with a name.</summary>
[Saved]
public partial struct SerializedLocationNode()
{
    public string name = "";
    public SerializedLocation location = new();

    public void SetLocation(SerializedLocation location) => this.location = location;
}
