using System.Net.Sockets;
using System.Threading;

namespace Kyv;

/// <summary>
/// One TCP connection. Connecting and writing block, reading takes only bytes that have already come.
/// Failures are never thrown: they go to <see cref="onCatchException"/> and close the connection.
/// </summary>
public class TcpByteStreamClient
{
    /// <summary>True from the start of an attempt to connect until one succeeds.</summary>
    public bool isTryConnect;

    public Action onClosed;
    public Action onSend;
    public Action<Exception> onCatchException;

    private const int ConnectTimeoutMsec = 5000;

    // In bytes: how much a frame reads at most. The rest is read in the next one.
    private const int MostReadAtOnce = 1 << 16;

    private Socket client;
    private byte[] recvStream = new byte[1024];
    private int received;

    public bool connected => client is { Connected: true };

    /// <summary>Connects within the call that starts it, and tells <paramref name="cb"/> whether it succeeded.</summary>
    public IEnumerator TryConnect(string host, int port, Action<bool> cb, int sendTimeoutMsec, int recvTimeoutMsec)
    {
        Close();
        bool success = Connect(host, port, sendTimeoutMsec, recvTimeoutMsec);
        cb?.Invoke(success);
        yield break;
    }

    /// <summary>To be called once a frame.</summary>
    public void Poll()
    {
        if (client == null) return;
        OnPoll();
        if (client == null) return;
        try
        {
            if (client.Available == 0) return;
            for (int most = received + MostReadAtOnce; received < most && client.Available > 0;)
            {
                if (received == recvStream.Length) Array.Resize(ref recvStream, received * 2);
                received += client.Receive(recvStream.AsSpan(received));
            }
        }
        catch (SocketException exception)
        {
            CatchException(exception);
            return;
        }
        int consumed = OnReceiveStream(recvStream, received);
        if (consumed >= received) // also when the connection was closed in between
        {
            received = 0;
            return;
        }
        recvStream.AsSpan(consumed..received).CopyTo(recvStream);
        received -= consumed;
    }

    public void Send(ReadOnlySpan<byte> data)
    {
        if (client == null)
        {
            CatchException(new InvalidOperationException("NetworkStream can not write."));
            return;
        }
        onSend?.Invoke();
        try
        {
            client.Send(data);
        }
        catch (SocketException exception)
        {
            CatchException(exception);
        }
    }

    public void Close()
    {
        OnCloseReady();
        client?.Dispose();
        client = null;
        received = 0;
        onClosed?.Invoke();
    }

    public void CatchException(Exception exception)
    {
        onCatchException?.Invoke(exception);
        Close();
    }

    /// <summary>Takes over a socket that is connected already.</summary>
    protected void Open(Socket socket)
    {
        socket.NoDelay = true;
        client = socket;
        OnOpen();
    }

    protected virtual void OnOpen() { }
    protected virtual void OnCloseReady() { }
    protected virtual void OnPoll() { }

    /// <summary>Tells how many of the received bytes are used up; the others come again with the next ones.</summary>
    protected virtual int OnReceiveStream(byte[] buffer, int size) => size;

    private bool Connect(string host, int port, int sendTimeoutMsec, int recvTimeoutMsec)
    {
        isTryConnect = true;
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        try
        {
            using var limit = new CancellationTokenSource(ConnectTimeoutMsec);
            socket.ConnectAsync(host, port, limit.Token).AsTask().GetAwaiter().GetResult();
        }
        catch (Exception exception)
        {
            socket.Dispose();
            CatchException(exception);
            return false;
        }
        socket.SendTimeout = sendTimeoutMsec;
        socket.ReceiveTimeout = recvTimeoutMsec;
        isTryConnect = false;
        Open(socket);
        return true;
    }
}
