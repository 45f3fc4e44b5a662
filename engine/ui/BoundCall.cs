/*
 * Calls a method by name through reflection, with a value from the event or else the saved text as
 * its argument. Invoke looks the method up once with Find, lets Argument choose and convert the
 * value, and logs failures instead of passing them to the caller.
 */
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>A call that content has bound to an event: an object, the name of its method and an argument.</summary>
internal sealed partial class BoundCall
{
    [Saved] private EngineObject? target;
    [Saved] private string method = "", argument = "";

    /// <summary>
    /// Belongs to the type of target and to method; code that changes either must clear it.
    /// </summary>
    private MethodInfo? found;

    public BoundCall() { }

    public BoundCall(EngineObject target, string method, object? argument)
    {
        this.target = target;
        this.method = method;
        // Written in the invariant culture because Argument reads it back that way: 1.5 stays
        // "1.5" on every system.
        this.argument = Convert.ToString(argument, CultureInfo.InvariantCulture) ?? "";
    }

    public void Invoke(object? value = null)
    {
        if (target == null) return;
        found ??= Find();
        if (found is null)
        {
            Log.Error($"{target.GetType().Name} has no method \"{method}\" that an event could call.", target);
            return;
        }
        var parameters = found.GetParameters();
        try
        {
            found.Invoke(target, parameters.Length == 0 ? null : [Argument(parameters[0].ParameterType, value)]);
        }
        catch (Exception exception)
        {
            // A wrong argument throws directly; an exception of the method itself comes wrapped.
            Log.Exception(exception is TargetInvocationException { InnerException: { } inner } ? inner : exception, target);
        }
    }

    /// <summary>
    /// The event's value wins if it fits the parameter; otherwise the saved text is converted.
    /// Enums need their own case, since ChangeType can't make one from text.
    /// </summary>
    private object? Argument(Type type, object? value)
    {
        if (value is not null && type.IsInstanceOfType(value)) return value;
        if (type.IsEnum) return Enum.Parse(type, argument);
        return Convert.ChangeType(argument, type, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Sees public methods only, inherited ones included, and takes the first of that name with at
    /// most one parameter.
    /// </summary>
    private MethodInfo? Find()
    {
        foreach (var candidate in target!.GetType().GetMethods())
            if (candidate.Name == method && candidate.GetParameters().Length <= 1) return candidate;
        return null;
    }
}
