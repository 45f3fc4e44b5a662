using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Short texts that say how a field is stored, so that a reader can skip one it doesn't know: "t" a text,
/// "r" a reference, "#12 Vector3(X,Y,Z)" so many raw bytes, "{" and "?" a record by its class (the latter may be
/// null), "[" an array of what follows.
/// </summary>
internal static class SavedKind
{
    public const char Text = 't', Reference = 'r', Raw = '#', Array = '[', StructRecord = '{', ClassRecord = '?';

    public static string OfArray(string item) => Array + item;
    public static string OfRecord(Type type) => (type.IsValueType ? StructRecord : ClassRecord) + NameOf(type);

    /// <summary>The full name, without the assembly versions that generic types include.</summary>
    public static string NameOf(Type type) => type.ToString();

    public static string OfRaw(Type type)
    {
        if (type.IsEnum) type = type.GetEnumUnderlyingType();
        string fields = type.IsPrimitive ? "" : "(" + string.Join(",", Fields(type).Select(static f => f.Name)) + ")";
        return $"{Raw}{Size(type)} {type.Name}{fields}";
    }

    public static int SizeOfRaw(ReadOnlySpan<char> kind) =>
        int.Parse(kind[1..kind.IndexOf(' ')], NumberStyles.None, CultureInfo.InvariantCulture);

    /// <summary>Chooses the formatter for a type at run time, like the generator does at compile time.</summary>
    public static Type FormOf(Type type)
    {
        if (type == typeof(string)) return typeof(TextFormatter);
        if (type.IsArray) return Make(typeof(ArrayFormatter<,>), type.GetElementType()!, FormOf(type.GetElementType()!));
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Make(typeof(ListFormatter<,>), type.GenericTypeArguments[0], FormOf(type.GenericTypeArguments[0]));
        if (type.IsInterface || typeof(EngineObject).IsAssignableFrom(type)) return Make(typeof(ReferenceFormatter<>), type);
        if (type.IsAssignableTo(Make(typeof(ISavedRecord<>), type)))
            return Make(type.GetCustomAttribute<SavedAttribute>() is { Shared: true } ? typeof(SharedFormatter<>) : typeof(RecordFormatter<>), type);
        if (type.IsValueType && RawSize(type) == Size(type)) return Make(typeof(RawFormatter<>), type);
        throw new NotSupportedException($"Values of type {type} can't be saved.");
    }

    private static Type Make(Type form, params Type[] arguments) => form.MakeGenericType(arguments);
    private static int Size(Type type) => RuntimeHelpers.SizeOf(type.TypeHandle);

    // 0 for types with references, pointers or padding.
    private static int RawSize(Type type) =>
        type.IsPrimitive || type.IsEnum ? type == typeof(nint) || type == typeof(nuint) ? 0 : Size(type)
        : type.IsValueType ? Fields(type).Sum(static f => RawSize(f.FieldType)) : 0;

    private static FieldInfo[] Fields(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}
