/*
 * Cuts ties between this page and objects that can outlive it. OnQueryFinal clears callbacks and
 * receivers that other managers hold, and OnRemove detaches the two item receivers that
 * OnInitialize got from Attach and kept in the fields.
 */
namespace Game;

// Closes the HUD. The match below it stays for the result screens.
public partial class InGameTop
{
    private EventReceiver onItemUpdate, onUseCapsule;

    public override IEnumerator OnQueryFinal(PageEvent ev)
    {
        FinishDeadCameraDirection();
        RenderManager.instance?.cameraEventSender.Clear();
        if (StampScreenManager.instance?.stampScreen is { } stamps)
        {
            StampScreenManager.instance.stampManager.managerEventReceiver = null;
            stamps.Close();
        }
        GimmickManager.instance?.eventReceiver = null;
        if (RoomManager.isValid)
        {
            RoomManager.instance.ResetChangeSceneNoticeCL();
            // OnReady set this to a lambda that holds the page, so the room could otherwise still
            // call into it.
            RoomManager.instance.recvInGameNoContestCallback = null;
        }
        if (repairDirectionCanvasItem.isValid) repairDirectionCanvasItem.Release();
        return base.OnQueryFinal(ev);
    }

    public override IEnumerator OnFinalize(PageEvent ev)
    {
        ActionObjectUpdater.instance?.Clear();
        return base.OnFinalize(ev);
    }

    protected override void OnRemove()
    {
        // The manager may already be gone, but the receivers are released either way. Detaching
        // needs them, so it comes first.
        if (ItemManager.isValid)
        {
            ItemManager.instance.itemUpdate.Detach(onItemUpdate);
            ItemManager.instance.capsuleUpdate.Detach(onUseCapsule);
        }
        IEventReceiver.Release(ref onItemUpdate);
        IEventReceiver.Release(ref onUseCapsule);
        base.OnRemove();
    }

    private static EventReceiver Attach(EventSender sender, Action action)
    {
        var receiver = EventReceiver.Create(action);
        sender.Attach(receiver);
        return receiver;
    }
}
