/*
 * Looks in each frame at the rooms of free play without a host and writes what breaks a rule into
 * the shared list of faults, which Evening turns into an exception.
 */
namespace Harness;

/// <summary>Friends sail together, and nobody waits for long in a room for somebody who has gone.</summary>
public sealed class Company(GameWorld game, List<string> faults)
{
    private const int LongestWait = 185;

    private readonly HashSet<long> begun = [];
    private readonly Dictionary<long, double> waitingSince = [];

    /// <summary>In every frame.</summary>
    public void Look()
    {
        foreach (var room in game.Rooms.Rooms)
        {
            if (room is not { Order.worker_type: WorkerType.FreePlay, HasHost: false }) continue;
            string owner = room.Order.user_name;
            bool isOwnerHere = room.Members.Any(member => member.Id == room.Order.userid && member.Line != null);
            // The room is marked at the first look that finds a match, so an owner who drops out
            // later is no fault.
            if (room.Match != null && begun.Add(room.Id) && !isOwnerHere) faults.Add($"{owner}'s crew sails without {owner}.");
            bool isWaiting = room.Match == null && !isOwnerHere && room.PeopleCount > 0 && room.Members.All(static member => member.Line == null || member.IsReady);
            // The time runs only while the wait is unbroken: one look without it removes the
            // entry, and the next wait counts from zero.
            if (!isWaiting) waitingSince.Remove(room.Id);
            else if (!waitingSince.TryAdd(room.Id, game.Rooms.Now) && game.Rooms.Now - waitingSince[room.Id] > LongestWait)
                faults.Add($"{owner}'s crew has waited for {LongestWait} s, and {owner} isn't there.");
        }
    }
}
