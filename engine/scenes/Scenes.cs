namespace Engine;

/// <summary>A loaded scene: its name and the objects at its root.</summary>
public sealed class Scene(string name)
{
    internal readonly List<SceneObject> Objects = [];

    public string Name { get; } = name;
    public bool IsLoaded { get; internal set; }
}

/// <summary>
/// The loaded scenes. Loads take effect before the next frame, in the order asked for; a load that replaces the
/// others spares the root objects marked to survive.
/// </summary>
public static partial class Scenes
{
    private sealed record Request(string Name, bool Additive, bool Unload, AsyncOperation Operation);

    // Registered scenes by name, ignoring case.
    private static Dictionary<string, Func<IEnumerable<SceneObject>>> sources = new(StringComparer.OrdinalIgnoreCase);
    private static List<Request> requests = [];
    private static Scene survivors = new("");

    /// <summary>The scene to which new objects are added. The first one has no name.</summary>
    public static Scene Active { get; private set; } = new("") { IsLoaded = true };

    private static List<Scene> loaded = [Active];

    /// <summary>A scene was loaded; the flag tells whether it was added to the others.</summary>
    public static event Action<Scene, bool>? SceneLoaded;

    /// <summary>
    /// Makes a scene loadable by name. The source gives fresh templates or copies of them at each call; objects that
    /// are not in the running scenes yet are put there.
    /// </summary>
    public static void Register(string name, Func<IEnumerable<SceneObject>> source) => sources[name] = source;

    /// <summary>Nothing happens when another source has taken the name over.</summary>
    public static void Unregister(string name, Func<IEnumerable<SceneObject>> source)
    {
        if (sources.GetValueOrDefault(name) == source) sources.Remove(name);
    }

    public static bool CanLoad(string name) => sources.ContainsKey(name);

    public static bool IsLoaded(string name) => Get(name) is not null;

    public static Scene? Get(string name) =>
        loaded.Find(scene => string.Equals(scene.Name, name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Asks for a scene. The result is done once its objects are awake, or at once when no such scene is known.</summary>
    public static AsyncOperation Load(string name, bool additive = false)
    {
        if (!CanLoad(name))
        {
            Log.Error($"There is no scene \"{name}\" to load.");
            return AsyncOperation.Failed;
        }
        // A scene that is requested again before it is loaded is loaded once.
        if (requests.Count > 0 && requests[^1] is { Unload: false } last && last.Name == name && last.Additive == additive)
            return last.Operation;
        return Ask(new Request(name, additive, false, new AsyncOperation()));
    }

    public static AsyncOperation Unload(string name) =>
        IsLoaded(name) ? Ask(new Request(name, false, true, new AsyncOperation())) : AsyncOperation.Failed;

    public static bool SetActive(string name)
    {
        if (Get(name) is not { } scene) return false;
        Active = scene;
        return true;
    }

    /// <summary>Scenes are opened or closed in this frame or the next one, which is work enough for a frame.</summary>
    internal static bool AreChanging => requests.Count > 0 || lastChange == Time.FrameCount;

    private static int lastChange = -1;

    internal static void RunRequests()
    {
        // Scenes requested by hooks of the new ones load in the next frame.
        int count = requests.Count;
        if (count > 0) lastChange = Time.FrameCount;
        for (int i = 0; i < count; i++)
        {
            var request = requests[i];
            try
            {
                if (request.Unload) Clear(Get(request.Name));
                else Open(request);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
            request.Operation.Finish();
        }
        requests.RemoveRange(0, count);
    }

    internal static void AddRoot(SceneObject root) => Active.Objects.Add(root);

    internal static void RemoveRoot(SceneObject root)
    {
        if (SceneOf(root) is { } scene) scene.Objects.Remove(root);
    }

    /// <summary>The place among the roots of its scene; -1 for a template.</summary>
    internal static int IndexOfRoot(SceneObject root) => SceneOf(root)?.Objects.IndexOf(root) ?? -1;

    internal static void MoveRoot(SceneObject root, int index)
    {
        if (SceneOf(root)?.Objects is not { } roots) return;
        roots.Remove(root);
        roots.Insert(Math.Clamp(index, 0, roots.Count), root);
    }

    internal static SceneObject? Find<T>(T argument, Func<SceneObject, T, bool> test)
    {
        foreach (var scene in All())
            foreach (var root in scene.Objects)
                if (FindBelow(root, argument, test) is { } found) return found;
        return null;
    }

    /// <summary>Removes all objects: those that survive loads last, since others still ask them things.</summary>
    internal static void Clear()
    {
        foreach (var scene in loaded.ToArray()) Clear(scene);
        foreach (var scene in All().ToArray())
            foreach (var root in scene.Objects.ToArray()) root.Remove();
    }

    private static AsyncOperation Ask(Request request)
    {
        requests.Add(request);
        return request.Operation;
    }

    private static void Open(Request request)
    {
        if (!sources.TryGetValue(request.Name, out var source)) return;
        var scene = new Scene(request.Name);
        // Set before the old scene is cleared, because objects created by its hooks belong to the new scene.
        var before = Active;
        Active = scene;
        if (!request.Additive)
            foreach (var old in loaded.ToArray()) Clear(old);
        scene.IsLoaded = true;
        loaded.Add(scene);
        try
        {
            foreach (var root in source())
                if (!root.InScene) root.Enter(null);
        }
        finally
        {
            if (request.Additive && before.IsLoaded) Active = before;
        }
        SceneLoaded?.Invoke(scene, request.Additive);
    }

    private static void Clear(Scene? scene)
    {
        if (scene is null) return;
        foreach (var root in scene.Objects.ToArray())
        {
            if (root.SurvivesLoads) survivors.Objects.Add(root);
            else root.Remove();
        }
        scene.Objects.Clear();
        scene.IsLoaded = false;
        loaded.Remove(scene);
    }

    private static Scene? SceneOf(SceneObject root)
    {
        foreach (var scene in All())
            if (scene.Objects.Contains(root)) return scene;
        return null;
    }

    private static IEnumerable<Scene> All()
    {
        yield return survivors;
        foreach (var scene in loaded) yield return scene;
        if (!Active.IsLoaded) yield return Active;
    }

    private static SceneObject? FindBelow<T>(SceneObject at, T argument, Func<SceneObject, T, bool> test)
    {
        if (!at.Active || at.Doomed) return null;
        if (test(at, argument)) return at;
        for (int i = 0; i < at.Transform.ChildCount; i++)
            if (FindBelow(at.Transform.Child(i).Owner, argument, test) is { } found) return found;
        return null;
    }
}
