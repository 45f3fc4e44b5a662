namespace Servers.Social;

/// <summary>
/// Ends a call with a result code and a text. All changes of the call are undone. Players read the text, unless the client has its own for the
/// code: those of rooms and friends stand in <c>content/tables/Texts.cs</c>.
/// </summary>
public sealed class Refusal(SvErr code, string text) : Exception(text)
{
    public SvErr Code => code;
}
