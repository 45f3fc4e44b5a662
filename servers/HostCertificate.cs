using System.IO;
using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Servers;

/// <summary>
/// By it the programs of friends know a hosted game, so that nobody on the way can read along or pose as the host. It is made once, and
/// kept with the players: friends go on after a restart.
/// </summary>
public static class HostCertificate
{
    // Offline: without internet Windows would look long and in vain for who has signed it.
    private static readonly Lazy<SslStreamCertificateContext> own =
        new(static () => SslStreamCertificateContext.Create(Load(Path.Combine(Files.PrivateFolder, "certificate.pfx")), null, offline: true));

    public static SslStreamCertificateContext Own => own.Value;

    /// <summary>What friends' programs are told of it.</summary>
    public static string Hash => TrustedServers.HashOf(Own.TargetCertificate);

    private static X509Certificate2 Load(string path)
    {
        if (StoredFile.Read(path, Open) is { } kept) return kept;
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var made = new CertificateRequest("CN=Host", key, HashAlgorithmName.SHA256).CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.MaxValue);
        byte[] bytes = made.Export(X509ContentType.Pkcs12);
        StoredFile.Write(path, bytes);
        return Open(bytes)!; // Windows serves nothing with a key that has never been in a file
    }

    // Null if the file is damaged.
    private static X509Certificate2? Open(byte[] bytes)
    {
        try
        {
            return X509CertificateLoader.LoadPkcs12(bytes, null);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }
}
