using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Engine;

/// <summary>Whom requests by https trust: everybody whom the system does, and one server that the program knows itself.</summary>
public static partial class TrustedServers
{
    /// <summary>What <see cref="HashOf"/> says of that server. Names and dates of its certificate don't count, nor does a wrong clock.</summary>
    [SurvivesReset] public static string KnownHash = "";

    public static string HashOf(X509Certificate certificate) => certificate.GetCertHashString(HashAlgorithmName.SHA256);

    /// <summary>For the connections of one client.</summary>
    public static SslClientAuthenticationOptions Options => new()
    {
        // Without internet Windows would look in vain for who has signed the known certificate, for longer than anybody waits.
        CertificateChainPolicy = new() { DisableCertificateDownloads = true, RevocationMode = X509RevocationMode.NoCheck },
        RemoteCertificateValidationCallback = Check,
    };

    private static bool Check(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (errors == SslPolicyErrors.None) return true;
        if (certificate is not X509Certificate2 shown || chain is null) return false;
        if (HashOf(shown) == KnownHash) return true;
        chain.ChainPolicy.DisableCertificateDownloads = false;
        return errors == SslPolicyErrors.RemoteCertificateChainErrors && chain.Build(shown);
    }
}
