using System.Net;
using System.Net.Sockets;

namespace Servers;

/// <summary>The sender of a request: his address as limits count it, and the name by which his program has reached this machine.</summary>
public sealed record Caller(IPAddress? Address, string Host)
{
    /// <summary>A program on this machine.</summary>
    public static readonly Caller Own = new(IPAddress.Loopback, "127.0.0.1");

    /// <summary>The address by which limits know a caller. In IPv6 everybody has billions of them, so that of his network stands for all.</summary>
    public static IPAddress? CountedAs(IPAddress? address)
    {
        if (address is { IsIPv4MappedToIPv6: true }) return address.MapToIPv4();
        if (address is not { AddressFamily: AddressFamily.InterNetworkV6 } || IPAddress.IsLoopback(address)) return address;
        return new IPAddress([.. address.GetAddressBytes()[..8], .. new byte[8]]);
    }

    /// <summary>An address on this machine as the caller can reach it; empty for none.</summary>
    public string Reach(string url) => url == "" ? "" : new UriBuilder(url) { Host = Host }.Uri.AbsoluteUri;
}
