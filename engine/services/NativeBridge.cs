namespace Engine;

/// <summary>An object of the system's own world, reached by the names of its methods.</summary>
public abstract class NativePlugin
{
    /// <summary>Takes and gives texts, numbers, truth values and arrays of ints; null for a method without a result.</summary>
    public abstract object? Call(string method, params object?[] arguments);
}

/// <summary>
/// The bridge to plugins written for one system. A desktop brings none, so every plugin is absent until somebody
/// registers it, as tests do.
/// </summary>
public static partial class NativeBridge
{
    private static Dictionary<string, Func<NativePlugin>> classes = [];
    private static Dictionary<string, NativePlugin> statics = [];

    public static void Register(string className, Func<NativePlugin> make) => classes[className] = make;

    /// <summary>A new object of a plugin class, or null where there is none.</summary>
    public static NativePlugin? Create(string className) => classes.TryGetValue(className, out var make) ? make() : null;

    /// <summary>Calls a method that belongs to the class itself. Null where there is none.</summary>
    public static object? CallStatic(string className, string method, params object?[] arguments)
    {
        if (!statics.TryGetValue(className, out var plugin))
        {
            if (Create(className) is not { } made) return null;
            statics[className] = plugin = made;
        }
        return plugin.Call(method, arguments);
    }

    /// <summary>
    /// A plugin's way back, from any thread: a public method of the object of that name gets the text, in the next frame.
    /// </summary>
    public static void Send(string objectName, string method, string text) =>
        Background.Post(() => SceneObject.Find(objectName)?.Send(method, text));
}
