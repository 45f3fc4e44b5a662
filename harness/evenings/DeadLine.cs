using System.Net.Sockets;

namespace Harness;

/// <summary>The player's line to his room, dead without a word to either end. What both send waits until it lives again.</summary>
public sealed class DeadLine
{
    private readonly Socket line = GameWorld.RoomLine, lost, own;

    public DeadLine() => GameWorld.RoomLine = own = LocalSocket.Connect(out lost);

    /// <summary>The program may have hung up meanwhile, or speak with another room.</summary>
    public void Revive()
    {
        if (NetworkManager.isConnectedAct && GameWorld.RoomLine == own)
        {
            var waiting = new byte[lost.Available];
            if (waiting.Length > 0) line.Send(waiting.AsSpan(0, lost.Receive(waiting)), SocketFlags.None, out _);
            GameWorld.RoomLine = line;
        }
        else line.Dispose();
        own.Dispose();
        lost.Dispose();
    }
}
