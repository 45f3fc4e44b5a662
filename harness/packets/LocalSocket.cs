using System.Net.Sockets;

namespace Harness;

/// <summary>Sockets without a network: what one end has sent, the other can read at once.</summary>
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
