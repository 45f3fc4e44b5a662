using System.IO;
using System.Net.Sockets;

namespace Harness;

/// <summary>The player's line to his room, dead without a word to either end. What both send waits until it lives again.</summary>
public sealed class DeadLine
{
    private readonly Socket line = GameWorld.RoomLine, end, otherEnd;
    private readonly MemoryStream sent = new();

    public DeadLine() => GameWorld.RoomLine = end = LocalSocket.Connect(out otherEnd);

    /// <summary>In every frame, or the program would have to wait when it sends.</summary>
    public void Look()
    {
        var bytes = new byte[otherEnd.Available];
        if (bytes.Length > 0) sent.Write(bytes, 0, otherEnd.Receive(bytes));
    }

    /// <summary>The program may have hung up meanwhile, or speak with another room.</summary>
    public void Revive()
    {
        Look();
        if (NetworkManager.isConnectedAct && GameWorld.RoomLine == end)
        {
            line.Send(sent.ToArray(), SocketFlags.None, out _);
            GameWorld.RoomLine = line;
        }
        else line.Dispose();
        end.Dispose();
        otherEnd.Dispose();
    }
}
