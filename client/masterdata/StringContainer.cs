namespace Game;

/// <summary>Every text that the game shows and nobody typed or sent: numbered entries of named groups.</summary>
[Table]
public partial class StringContainer : NotValueKeyColumnContainerBase
{
    public record Row(string container_key, int key, string text);
}
