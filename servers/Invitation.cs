using System.IO;
using System.Linq;
using System.Net.Http;
using System.Security.Cryptography;
using System.Text.Json;
using System.Threading.Tasks;

namespace Servers;

/// <summary>
/// What a friend's program must know to play on these servers. Anybody in the network may fetch it, but it can be read only with
/// the code that the host gives to his friends.
/// </summary>
public static class Invitation
{
    /// <summary>Where it is found on the web server.</summary>
    public const string Path = "invitation";

    // In bytes
    private const int SaltSize = 16, NonceSize = 12, TagSize = 16, KeySize = 32, LargestInvitation = 64 * 1024;

    // Makes each try at a code slow, so that nobody can try them all.
    private const int Rounds = 200_000;

    private static readonly TimeSpan longestWait = TimeSpan.FromSeconds(10);

    // The date of the host's game
    private const string DateKey = "date";

    public static byte[] Seal(Dictionary<string, string> settings, string code)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltSize), nonce = RandomNumberGenerator.GetBytes(NonceSize), tag = new byte[TagSize];
        byte[] text = JsonSerializer.SerializeToUtf8Bytes(WithDate(settings)), secret = new byte[text.Length];
        using var cipher = new AesGcm(KeyOf(code, salt), TagSize);
        cipher.Encrypt(nonce, text, secret, tag);
        return [.. salt, .. nonce, .. tag, .. secret];
    }

    /// <summary>The settings with which a program plays on the servers of a hosted game.</summary>
    /// <param name="invitation">ADDRESS/CODE, as the host reads it beside his crew. The address may name a port. One of IPv6 stands in brackets.</param>
    /// <exception cref="InvalidDataException">There is no such game, or its code is another one.</exception>
    public static Dictionary<string, string> Accept(string invitation)
    {
        // The code names a folder of the player, so it may be nothing like "..".
        if (invitation.Split('/') is not [{ Length: > 0 } address, { Length: > 0 } code] || !code.All(char.IsAsciiLetterOrDigit))
            throw new InvalidDataException("An invitation is an address and a code,\nsuch as 192.168.1.20/ABCDEFGHJK.\nYour friend sees it on the first screen.");
        string server = address.Contains(':') && !address.EndsWith(']') ? address : $"{address}:{Settings.FirstPort}";
        var (found, certificate) = Fetch(server) ?? throw new InvalidDataException(
            $"No game answers at {address}.\nYour friend has to host it first, and their firewall has to let\nyou in. "
            + "Their address may have changed: their first screen\nshows it. Are they on another network? Then see the README.");
        var settings = Open(found, code)
            ?? throw new InvalidDataException($"The game at {address} has a different code from\n{code}. Please ask your friend for it.");
        if (settings["login-certificate"] != certificate)
            throw new InvalidDataException($"Somebody between you and {address} tries to\nread along. Please join from another network.");
        int age = CompareAge(settings);
        if (age < 0) throw Older(address);
        if (age > 0) throw new InvalidDataException($"The game at {address} is a newer one than yours.\nPlease ask your friend for it.");
        settings["login-address"] = $"https://{server}/login/";
        return settings;
    }

    /// <summary>Adds to what guests are told how old this game is.</summary>
    public static Dictionary<string, string> WithDate(Dictionary<string, string> settings) => new(settings) { [DateKey] = OwnDate };

    /// <summary>
    /// Below 0 if the game of a host is older than this one, and above 0 if it is newer. All who play together need the same: calls, packets and
    /// content may change with each version.
    /// </summary>
    /// <param name="told">What the host tells his guests.</param>
    public static int CompareAge(Dictionary<string, string> told) =>
        !told.TryGetValue(DateKey, out string? date) ? -1 // the first games tell no date
        : date == "" || OwnDate == "" ? 0 : string.CompareOrdinal(date, OwnDate);

    /// <summary>Null if the code is wrong or the bytes are no invitation.</summary>
    public static Dictionary<string, string>? Open(ReadOnlySpan<byte> invitation, string code)
    {
        const int nonce = SaltSize, tag = nonce + NonceSize, secret = tag + TagSize;
        if (invitation.Length < secret) return null;
        byte[] text = new byte[invitation.Length - secret];
        using var cipher = new AesGcm(KeyOf(code, invitation[..nonce]), TagSize);
        try
        {
            cipher.Decrypt(invitation[nonce..tag], invitation[secret..], invitation[tag..secret], text);
            return JsonSerializer.Deserialize<Dictionary<string, string>>(text);
        }
        catch (Exception failure) when (failure is AuthenticationTagMismatchException or JsonException)
        {
            return null;
        }
    }

    // Null if there is no hosted game. Whether the right one has answered shows only when the invitation is open: it names the host's certificate.
    private static (byte[], string)? Fetch(string address)
    {
        string certificate = "";
        using var handler = new SocketsHttpHandler { UseProxy = false, SslOptions = TrustedServers.Options };
        handler.SslOptions.RemoteCertificateValidationCallback = (_, shown, _, _) =>
        {
            certificate = TrustedServers.HashOf(shown!);
            return true;
        };
        using var client = new System.Net.Http.HttpClient(handler) { Timeout = longestWait, MaxResponseContentBufferSize = LargestInvitation };
        try
        {
            return (client.GetByteArrayAsync($"https://{address}/{Path}").GetAwaiter().GetResult(), certificate);
        }
        catch (HttpRequestException failure) when (failure.HttpRequestError == HttpRequestError.SecureConnectionError)
        {
            throw Older(address);
        }
        catch (Exception failure) when (failure is HttpRequestException or TaskCanceledException or UriFormatException or InvalidOperationException)
        {
            return null;
        }
    }

    /// <summary>The date of the program's last commit. Empty if it was built without git.</summary>
    public static string OwnDate => FileServer.DateIn(Files.ServedFolder);

    private static InvalidDataException Older(string address) => new($"The game at {address} is an older one than yours.\nPlease give your friend the new one.");

    // Friends may type the code in small letters.
    private static byte[] KeyOf(string code, ReadOnlySpan<byte> salt) =>
        Rfc2898DeriveBytes.Pbkdf2(code.ToUpperInvariant(), salt, Rounds, HashAlgorithmName.SHA256, KeySize);
}
