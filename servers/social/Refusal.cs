namespace Servers.Social;

/// <summary>Ends a call with a result code and a text for the player. All changes of the call are undone.</summary>
public sealed class Refusal(SvErr code, string text) : Exception(text)
{
    public SvErr Code => code;
}
