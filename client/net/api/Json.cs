using System.Linq;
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
    /// Gets ready on another thread to read the player's data: otherwise the first answer after the log-in would hold up a frame.
    /// </summary>
    public static void WarmUp() => Background.Run(static () =>
    {
        var oneOfEach = typeof(DiffResultReceiveData).GetFields()
            .ToDictionary(static field => field.Name, static _ => new[] { new { modify = new[] { new object() } } });
        Read<DiffResultReceiveData>(Write(oneOfEach));
    }, static () => { });

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, options);

    /// <exception cref="JsonException">The text is cut or malformed, or has a value of the wrong kind or size.</exception>
    public static T Read<T>(ReadOnlySpan<char> text) where T : class =>
        JsonSerializer.Deserialize<T>(text, options) ?? throw new JsonException("The text holds no record.");

    /// <inheritdoc cref="Read{T}"/>
    public static object Read(ReadOnlySpan<char> text, Type type) =>
        JsonSerializer.Deserialize(text, type, options) ?? throw new JsonException("The text holds no record.");

    // Callers rely on the records that a constructor has made: a null in the text does not take them away.
    private static void KeepNestedRecords(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
        {
            if (property.PropertyType.Namespace is not ("proto" or "cache") || property.PropertyType.IsArray || property.Set is not { } set) continue;
            property.Set = (record, value) =>
            {
                if (value is not null) set(record, value);
            };
        }
    }
}
