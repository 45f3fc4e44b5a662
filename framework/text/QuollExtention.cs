namespace Game;

/// <summary>Texts compared character by character, and whether there is anything in a text, an array or a collection.</summary>
public static class QuollExtention
{
    public static bool Equals_Fast(this string a, string b) => string.Equals(a, b);
    public static bool StartsWith_Fast(this string a, string b) => a.StartsWith(b, StringComparison.Ordinal);
    public static bool EndsWith_Fast(this string a, string b) => a.EndsWith(b, StringComparison.Ordinal);

    public static bool IsNullOrEmpty(this string text) => string.IsNullOrEmpty(text);
    public static bool IsNullOrEmpty(this ICollection collection) => collection is null || collection.Count == 0;
    public static bool IsNullOrEmpty<T>(this List<T> list) => list is null || list.count == 0;
    public static bool IsNullOrEmpty<TKey, TValue>(this Dictionary<TKey, TValue> dictionary) => dictionary is null || dictionary.list.count == 0;
}
