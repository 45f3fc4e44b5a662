namespace Quoll;

// How events reach their receivers
public sealed partial class PageEvent
{
    /// <summary>Delivers an event and drops the caller's reference to it.</summary>
    public static void Send(IReceiver receiver, PageEvent ev)
    {
        try
        {
            receiver.OnReceive(ev);
        }
        finally
        {
            Release(ref ev);
        }
    }

    public static void Send(IReceiver receiver, SceneObject sender, string eventName, int eventID = 0) =>
        Send(receiver, Get(sender, eventName, eventID));

    /// <summary>
    /// What a pointer caused goes to the nearest receiver at or above the sender. The caller keeps that receiver for the
    /// next time. An empty name sends nothing.
    /// </summary>
    public static void Send(SceneObject sender, string eventName, int eventID, ref IReceiver receiver, PointerData ped)
    {
        if (string.IsNullOrEmpty(eventName)) return;
        if (!EngineObject.Exists(receiver)) receiver = sender == null ? null : sender.GetInParents<IReceiver>();
        if (!EngineObject.Exists(receiver)) return;
        var outer = currentPointerEventData;
        currentPointerEventData = ped;
        try
        {
            Send(receiver, sender, eventName, eventID);
        }
        finally
        {
            currentPointerEventData = outer;
        }
    }

    /// <summary>Passes a received event on to the next receiver above the one who has it.</summary>
    public static void Resend(SceneObject resender, PageEvent ev, ref IReceiver receiver)
    {
        if (!EngineObject.Exists(receiver))
        {
            var parent = resender.Transform.Parent;
            receiver = parent == null ? null : parent.Owner.GetInParents<IReceiver>();
        }
        if (!EngineObject.Exists(receiver)) return;
        ev.relayer = resender;
        // Sending releases one reference, and the present one belongs to the first sender.
        ev.IncRefCount();
        Send(receiver, ev);
    }
}
