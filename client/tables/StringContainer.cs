namespace Game;

/// <summary>Every text that the game shows and nobody typed or sent: numbered entries of named groups.</summary>
[Table]
public partial class StringContainer : NotValueKeyColumnContainerBase
{
    public record Row(string container_key, int key, string text)
    {
        public Row(TextId id, string text) : this(id.group, id.key, text) { }
    }

    /// <summary>A text that may be missing, and the table with it: then it is empty.</summary>
    public static string GetText(string group, int entry)
    {
        if (instance == null) return "";
        var texts = instance.Get(group);
        var row = texts.isValid ? texts.Get(entry) : default;
        return row.isValid ? row.text : "";
    }
}
