/*
 * Finds a public method by name on each component of an object and invokes it if the argument
 * fits. Find picks the method once per type and name; Fits decides anew for each call.
 */
using System.Reflection;

namespace Engine;

/// <summary>Calls public methods by name, for content and plugins that don't know the component's type.</summary>
internal static class Messages
{
    private static readonly Dictionary<(Type, string), MethodInfo?> methods = [];

    public static bool Send(SceneObject target, string method, object? argument)
    {
        bool heard = false;
        // By index: the called method may add or remove components.
        for (int i = 0; i < target.ComponentCount; i++)
        {
            var component = target.ComponentAt(i);
            if (Find(component.GetType(), method) is not { } found || !Fits(found, argument)) continue;
            // Counts as heard even if the method then throws.
            heard = true;
            try
            {
                found.Invoke(component, found.GetParameters().Length == 0 ? null : [argument]);
            }
            catch (TargetInvocationException exception)
            {
                Log.Exception(exception.InnerException ?? exception, component);
            }
        }
        return heard;
    }

    private static MethodInfo? Find(Type type, string name)
    {
        if (methods.TryGetValue((type, name), out var known)) return known;
        MethodInfo? found = null;
        // The first match wins. A null result is stored too, so a type without the method is
        // searched only once.
        foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public))
            if (method.Name == name && method.GetParameters().Length <= 1 && !method.IsGenericMethod) found ??= method;
        return methods[(type, name)] = found;
    }

    private static bool Fits(MethodInfo method, object? argument)
    {
        var parameters = method.GetParameters();
        // Nothing is converted: the int 3 fits int or object but not float, and null fits only
        // reference types. A method without parameters takes any argument, which Send then drops.
        return parameters.Length == 0 || (argument is null
            ? !parameters[0].ParameterType.IsValueType
            : parameters[0].ParameterType.IsInstanceOfType(argument));
    }
}
