namespace Quoll;

public static class InstantiateUtility
{
    /// <summary>A copy at the template's local placement under a parent, or at the root of the scene. Null for null.</summary>
    public static T Instantiate<T>(T obj, Transform parent = null) where T : EngineObject =>
        obj == null ? null : EngineObject.Copy(obj, parent);
}
