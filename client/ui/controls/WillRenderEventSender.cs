namespace Game;

/// <summary>Tells another object whenever a camera is about to draw this one.</summary>
public class WillRenderEventSender : Component
{
    public IOnWillRenderEventReceiver receiver;

    protected override void OnBeforeRender(Camera camera)
    {
        if (EngineObject.Exists(receiver)) receiver.OnWillRenderEvent();
    }
}

/// <summary>Wants to know when something is drawn.</summary>
public interface IOnWillRenderEventReceiver
{
    void OnWillRenderEvent();
}
