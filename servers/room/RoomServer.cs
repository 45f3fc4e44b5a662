using System.Threading;

namespace Servers.Rooms;

/// <summary>Serves all rooms, a tick every few milliseconds, each on a port of its own.</summary>
public sealed class RoomServer : IDisposable
{
    private const int TickMsec = 5;

    private readonly List<Room> rooms = [];
    private readonly Thread thread;
    private volatile bool isEnding;
    private long lastId;

    public RoomServer()
    {
        thread = new Thread(Serve) { IsBackground = true, Name = "rooms" };
        thread.Start();
    }

    public Room Open(CryptoType crypto)
    {
        var room = new Room(++lastId, crypto);
        rooms.Add(room);
        return room;
    }

    public void Dispose()
    {
        isEnding = true;
        thread.Join();
        foreach (var room in rooms) room.Dispose();
    }

    private void Serve()
    {
        while (!isEnding)
        {
            lock (Program.Work)
            {
                foreach (var room in rooms) room.Tick();
                rooms.RemoveAll(static room =>
                {
                    if (room.IsOver) room.Dispose();
                    return room.IsOver;
                });
            }
            Thread.Sleep(TickMsec);
        }
    }
}
