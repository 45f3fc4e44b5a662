/*
 * Carries one message of one sender: the caller gives the ids, the table row gives icon and
 * lifetime, and nothing changes after construction but stampObject, which the screen sets while a
 * bubble shows the stamp and clears on removal.
 */
namespace Game;

public class Stamp : IStamp
{
    public Stamp(int senderId, int stampId, int targetId = 0) : this(senderId, stampId, targetId, null) { }

    public Stamp(int senderId, int stampId, string text) : this(senderId, stampId, 0, text) { }

    /// <param name="text">Null for that of the stamp table.</param>
    public Stamp(int senderId, int stampId, int targetId, string text)
    {
        var row = StampContainer.instance.Get(stampId);
        this.senderId = senderId;
        this.stampId = stampId;
        this.targetId = targetId;
        iconId = row.iconid;
        displayTime = row.lifetime;
        // An empty string stays empty, since ?? replaces null alone.
        displayText = text ?? row.displayText;
    }

    public int senderId { get; }
    public int stampId { get; }
    public int targetId { get; }
    public int iconId { get; }
    public IStampObject stampObject { get; set; }
    public float displayTime { get; }
    public string displayText { get; }
}
