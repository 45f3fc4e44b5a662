using System.Net.Sockets;

namespace Harness;

/// <summary>Pairs of sockets without a network: one end can read at once what the other has sent.</summary>
public static class LocalSocket
{
    public static Socket Connect(out Socket otherEnd)
    {
        var address = new UnixDomainSocketEndPoint(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));
        using var listener = Make(); // disposing it deletes the file
        listener.Bind(address);
        listener.Listen();
        var socket = Make();
        socket.Connect(address);
        otherEnd = listener.Accept();
        return socket;
    }

    private static Socket Make() => new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
}
