using System.Net.Sockets;

namespace Harness;

/// <summary>Pairs of sockets without a network: one end can read at once what the other has sent.</summary>
public static class LocalSocket
{
    private static readonly UnixDomainSocketEndPoint address = new(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));
    private static readonly Socket listener = Listen();

    public static Socket Connect(out Socket otherEnd)
    {
        var socket = Make();
        socket.Connect(address);
        otherEnd = listener.Accept();
        return socket;
    }

    private static Socket Listen()
    {
        var socket = Make();
        socket.Bind(address);
        socket.Listen();
        System.AppDomain.CurrentDomain.ProcessExit += (_, _) => socket.Dispose(); // deletes its file
        return socket;
    }

    private static Socket Make() => new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
}
