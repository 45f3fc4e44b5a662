#nullable disable // Values come from the game, where any reference may be null.

using System.Reflection;

namespace Engine;

/// <summary>
/// How values of one kind are stored and copied. Generated code puts the forms of arrays, lists and their items
/// together, as in ArrayForm&lt;string, TextForm&gt;.
/// </summary>
public interface ISavedForm<T>
{
    static abstract T Copy(T value, Copier copier);
}

/// <summary>A class or struct with saved fields that is part of the object holding it. The generator writes the members.</summary>
public interface ISavedRecord<T>
{
    void CopySaved(T from, Copier copier);
}

/// <summary>Numbers, enums, and structs made of nothing else: the same bytes everywhere.</summary>
public readonly struct RawForm<T> : ISavedForm<T> where T : unmanaged
{
    public static T Copy(T value, Copier copier) => value;
}

public readonly struct TextForm : ISavedForm<string>
{
    public static string Copy(string value, Copier copier) => value ?? "";
}

/// <summary>A reference to a scene object, component or asset, typed as its class or as an interface.</summary>
public readonly struct ReferenceForm<T> : ISavedForm<T> where T : class
{
    public static T Copy(T value, Copier copier) => copier.Ref(value);
}

public readonly struct RecordForm<T> : ISavedForm<T> where T : ISavedRecord<T>, new()
{
    public static T Copy(T value, Copier copier)
    {
        if (value is null) return value;
        var copy = new T();
        copy.CopySaved(value, copier);
        return copy;
    }
}

/// <summary>A record that copies share, because nobody changes it.</summary>
public readonly struct SharedForm<T> : ISavedForm<T> where T : class, ISavedRecord<T>, new()
{
    public static T Copy(T value, Copier copier) => value;
}

public readonly struct ArrayForm<T, TItem> : ISavedForm<T[]> where TItem : ISavedForm<T>
{
    public static T[] Copy(T[] value, Copier copier)
    {
        if (value is null || value.Length == 0) return [];
        var copy = new T[value.Length];
        for (int i = 0; i < copy.Length; i++) copy[i] = TItem.Copy(value[i], copier);
        return copy;
    }
}

public readonly struct ListForm<T, TItem> : ISavedForm<List<T>> where TItem : ISavedForm<T>
{
    public static List<T> Copy(List<T> value, Copier copier)
    {
        if (value is null) return [];
        var copy = new List<T>(value.Count);
        foreach (var item in value) copy.Add(TItem.Copy(item, copier));
        return copy;
    }
}

/// <summary>For fields typed as a type parameter: the form is found once for each type that is put in its place.</summary>
public readonly struct AnyForm<T> : ISavedForm<T>
{
    private abstract class Link
    {
        public abstract T Copy(T value, Copier copier);
    }

    private sealed class Link<TForm> : Link where TForm : ISavedForm<T>
    {
        public override T Copy(T value, Copier copier) => TForm.Copy(value, copier);
    }

    private static readonly Link link = (Link)Activator.CreateInstance(typeof(Link<>).MakeGenericType(typeof(T), AnyForm.Of(typeof(T))))!;

    public static T Copy(T value, Copier copier) => link.Copy(value, copier);
}

internal static class AnyForm
{
    public static Type Of(Type type)
    {
        if (type == typeof(string)) return typeof(TextForm);
        if (type.IsArray) return typeof(ArrayForm<,>).MakeGenericType(type.GetElementType(), Of(type.GetElementType()));
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return typeof(ListForm<,>).MakeGenericType(type.GenericTypeArguments[0], Of(type.GenericTypeArguments[0]));
        if (typeof(ISavedRecord<>).MakeGenericType(type).IsAssignableFrom(type))
            return (type.GetCustomAttribute<SavedAttribute>() is { Shared: true } ? typeof(SharedForm<>) : typeof(RecordForm<>)).MakeGenericType(type);
        if (type.IsInterface || typeof(EngineObject).IsAssignableFrom(type)) return typeof(ReferenceForm<>).MakeGenericType(type);
        if (type.IsPrimitive || type.IsEnum) return typeof(RawForm<>).MakeGenericType(type);
        throw new NotSupportedException($"Values of {type} can't be saved.");
    }
}
