using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// For base classes whose subclasses content or the game may create by name. Each needs a public
/// constructor without parameters.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class CreatedByNameAttribute : Attribute;

/// <summary>
/// All classes that may be created by name. Content can name no others. The generator lists them for each project.
/// </summary>
public static partial class ClassRegister
{
    // Templates are asked for by their class too, though they are made in another way.
    private static readonly Dictionary<string, Assembly> byFullName = new() { [typeof(SceneObject).FullName!] = typeof(SceneObject).Assembly };
    private static readonly Dictionary<string, string> byShortName = [];
    private static readonly Dictionary<string, Type> found = [];
    [SurvivesReset] private static int assembliesSeen;

    /// <summary>By the name alone, or with the namespace before it. Of two classes of one name the game's own is found.</summary>
    public static Type? Find(string name) => Known(name) ?? (LoadLists() ? Known(name) : null);

    /// <summary>An object of the class; null when there is none of that name or it is no <typeparamref name="T"/>.</summary>
    public static T? Create<T>(string name) where T : class =>
        Find(name) is { } type && type.IsAssignableTo(typeof(T)) ? (T)Activator.CreateInstance(type)! : null;

    /// <summary>For generated code: full names, one a line.</summary>
    public static void Add(Assembly assembly, string names)
    {
        lock (byFullName)
        {
            found.Clear();
            foreach (var range in names.AsSpan().Split('\n'))
            {
                string name = names[range].Trim();
                byFullName[name] = assembly;
                byShortName[name[(name.LastIndexOfAny(['.', '+']) + 1)..]] = name;
            }
        }
    }

    private static Type? Known(string name)
    {
        lock (byFullName)
        {
            if (found.TryGetValue(name, out var known)) return known;
            string full = byFullName.ContainsKey(name) ? name : byShortName.GetValueOrDefault(name, name);
            return byFullName.GetValueOrDefault(full)?.GetType(full) is { } type ? found[name] = type : null;
        }
    }

    // A module initializer registers the classes of an assembly. Content may be read before it has run.
    private static bool LoadLists()
    {
        var assemblies = AppDomain.CurrentDomain.GetAssemblies();
        if (assemblies.Length == assembliesSeen) return false;
        assembliesSeen = assemblies.Length;
        foreach (var assembly in assemblies)
            if (!assembly.IsDynamic) RuntimeHelpers.RunModuleConstructor(assembly.ManifestModule.ModuleHandle);
        return true;
    }
}
