using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Finds values that content has set on fields that are not saved, where they would be lost.
/// Those of the engine's own are covered by its tests.
/// </summary>
internal static class UnsavedFields
{
    private static readonly ConcurrentDictionary<Type, (FieldInfo Field, object? Unset)[]> byType = [];

    /// <summary>Throws when a field that is neither saved nor marked [NotSaved] differs from that of a new object.</summary>
    public static void Check(object value)
    {
        foreach (var (field, unset) in byType.GetOrAdd(value.GetType(), Find))
            if (!IsSame(field.GetValue(value), unset))
                throw new InvalidOperationException($"{field.DeclaringType!.Name}.{NameOf(field)} is set but not marked [Saved], "
                    + "so the value would be lost. If it only holds what the class works out for itself, mark it [NotSaved].");
    }

    private static (FieldInfo, object?)[] Find(Type type)
    {
        object fresh = type.IsValueType ? RuntimeHelpers.GetUninitializedObject(type) : Activator.CreateInstance(type, true)!;
        var found = new List<(FieldInfo, object?)>();
        for (var at = type; at is not null && at != typeof(object) && at.Assembly != typeof(UnsavedFields).Assembly; at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!IsMarked(field)) found.Add((field, field.GetValue(fresh)));
        return [.. found];
    }

    private static bool IsMarked(FieldInfo field)
    {
        var type = field.DeclaringType!;
        var property = type.GetProperty(NameOf(field), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
        var member = NameOf(field) == field.Name ? field : (MemberInfo?)property ?? field;
        bool isPublic = field.IsPublic || member == property && property!.GetMethod is { IsPublic: true };
        return member.IsDefined(typeof(SavedAttribute)) || member.IsDefined(typeof(NotSavedAttribute))
            || isPublic && type.IsDefined(typeof(SavedAttribute), false);
    }

    private static bool IsSame(object? value, object? unset)
    {
        if (value is EngineObject && unset is EngineObject) return true; // the constructor makes one for each
        if (!EngineObject.Exists(value)) return !EngineObject.Exists(unset) || unset is "" or ICollection { Count: 0 };
        if (value is Delegate call) return call.Method == (unset as Delegate)?.Method; // bound to each object itself
        if (value is string or ValueType or EngineObject) return value.Equals(unset) || value is "" && unset is null;
        return value is ICollection list ? list.Count == (unset as ICollection)?.Count || list.Count == 0 : unset is not null;
    }

    // Of an auto-property the field is called "<Name>k__BackingField".
    private static string NameOf(FieldInfo field) => field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
