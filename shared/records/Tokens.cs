using System.Security.Cryptography;

namespace proto;

/// <summary>By these the servers know that a request comes from a program of their game. Both sides make them from a secret that they share.</summary>
public static class Tokens
{
    public static string GetHashToken(string uuid) => Digest(uuid + Settings.LoginSalt);

    public static string GetAccountInheritToken(string uuid, string code) => Digest($"code={code}.uuid={uuid}.{Settings.InheritSalt}");

    private static string Digest(string text) => Convert.ToBase64String(SHA1.HashData(Encoding.UTF8.GetBytes(text)));
}
