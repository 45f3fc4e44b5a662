namespace Servers.Social;

/// <summary>Ends a call with a result code and a text for the player. What the call had changed is undone.</summary>
public sealed class Refusal(SvErr code, string text) : Exception(text)
{
    public SvErr Code => code;
}
