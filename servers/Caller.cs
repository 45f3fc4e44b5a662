using System.Net;

namespace Servers;

/// <summary>The sender of a request: his address, and the name by which his program has reached this machine.</summary>
public sealed record Caller(IPAddress? Address, string Host)
{
    /// <summary>A program on this machine.</summary>
    public static readonly Caller Own = new(IPAddress.Loopback, "127.0.0.1");

    /// <summary>An address on this machine as the caller can reach it; empty for none.</summary>
    public string Reach(string url) => url == "" ? "" : new UriBuilder(url) { Host = Host }.Uri.AbsoluteUri;
}
