using System.Security.Cryptography;
using System.Text.Json;

namespace Servers;

/// <summary>
/// What a friend's program has to know to play on these servers. Anybody in the network may fetch it; it can be read only with
/// the code that the host gives to his friends.
/// </summary>
public static class Invitation
{
    /// <summary>Where it is found on the web server.</summary>
    public const string Path = "invitation";

    // In bytes
    private const int SaltSize = 16, NonceSize = 12, TagSize = 16, KeySize = 32;

    // So that trying all codes would take ages
    private const int Rounds = 200_000;

    public static byte[] Seal(Dictionary<string, string> settings, string code)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltSize), nonce = RandomNumberGenerator.GetBytes(NonceSize), tag = new byte[TagSize];
        byte[] text = JsonSerializer.SerializeToUtf8Bytes(settings), secret = new byte[text.Length];
        using var cipher = new AesGcm(KeyOf(code, salt), TagSize);
        cipher.Encrypt(nonce, text, secret, tag);
        return [.. salt, .. nonce, .. tag, .. secret];
    }

    /// <summary>Null when the code is another one, or the bytes are no invitation.</summary>
    public static Dictionary<string, string>? Open(ReadOnlySpan<byte> invitation, string code)
    {
        const int nonce = SaltSize, tag = nonce + NonceSize, secret = tag + TagSize;
        if (invitation.Length < secret) return null;
        byte[] text = new byte[invitation.Length - secret];
        using var cipher = new AesGcm(KeyOf(code, invitation[..nonce]), TagSize);
        try
        {
            cipher.Decrypt(invitation[nonce..tag], invitation[secret..], invitation[tag..secret], text);
        }
        catch (AuthenticationTagMismatchException)
        {
            return null;
        }
        return JsonSerializer.Deserialize<Dictionary<string, string>>(text);
    }

    // Friends may type it in small letters.
    private static byte[] KeyOf(string code, ReadOnlySpan<byte> salt) =>
        Rfc2898DeriveBytes.Pbkdf2(code.ToUpperInvariant(), salt, Rounds, HashAlgorithmName.SHA256, KeySize);
}
