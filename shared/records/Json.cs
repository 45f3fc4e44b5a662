using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace proto;

/// <summary>
/// Records as the servers write them: the public fields by name, enumerations as numbers. What a text leaves out stays
/// as the record's constructor made it, and unknown members are skipped.
/// </summary>
public static class Json
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepNestedRecords } },
    };

    /// <summary>
    /// Gets ready on another thread to read the servers' answers: otherwise the first one of each kind would hold up a frame.
    /// </summary>
    public static void WarmUp() => Background.Run(static () =>
    {
        var known = new System.Collections.Generic.HashSet<Type>();
        foreach (var type in typeof(Json).Assembly.GetTypes())
            if (type.Name.EndsWith("ReceiveData", StringComparison.Ordinal)) TryOut(type, known);
    }, static () => { });

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, options);

    /// <exception cref="JsonException">The text is cut or malformed, or has a value of the wrong kind or size.</exception>
    public static T Read<T>(ReadOnlySpan<char> text) where T : class =>
        JsonSerializer.Deserialize<T>(text, options) ?? throw new JsonException("The text holds no record.");

    /// <inheritdoc cref="Read{T}"/>
    public static object Read(ReadOnlySpan<char> text, Type type) =>
        JsonSerializer.Deserialize(text, type, options) ?? throw new JsonException("The text holds no record.");

    // Reads an empty record of the type, and of all that it can hold.
    private static void TryOut(Type type, System.Collections.Generic.HashSet<Type> known)
    {
        if (type.IsArray) type = type.GetElementType();
        if (!IsRecord(type) || !known.Add(type)) return;
        Read("{}", type);
        foreach (var field in type.GetFields()) TryOut(field.FieldType, known);
    }

    private static bool IsRecord(Type type) => type is { IsClass: true, IsArray: false, Namespace: "proto" or "cache" };

    // Callers rely on the records that a constructor has made: a null in the text does not take them away. In a list it is left out.
    private static void KeepNestedRecords(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            if (property.Set is not { } set) continue;
            if (IsRecord(property.PropertyType)) property.Set = (record, value) =>
            {
                if (value is not null) set(record, value);
            };
            else if (property.PropertyType.IsArray) property.Set = (record, value) => set(record, value is object[] list ? WithoutNulls(list) : value);
        }
    }

    private static object[] WithoutNulls(object[] list)
    {
        if (Array.IndexOf(list, null) < 0) return list;
        var rest = Array.FindAll(list, static one => one is not null);
        var typed = (object[])Array.CreateInstance(list.GetType().GetElementType(), rest.Length);
        rest.CopyTo(typed, 0);
        return typed;
    }
}
