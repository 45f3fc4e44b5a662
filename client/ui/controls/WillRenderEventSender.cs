namespace Game;

/// <summary>Tells a receiver whenever a camera is about to draw this object.</summary>
public class WillRenderEventSender : Component
{
    public IOnWillRenderEventReceiver receiver;

    protected override void OnBeforeRender(Camera camera)
    {
        if (EngineObject.Exists(receiver)) receiver.OnWillRenderEvent();
    }
}

/// <summary>Is told by a <see cref="WillRenderEventSender"/> when its object is about to be drawn.</summary>
public interface IOnWillRenderEventReceiver
{
    void OnWillRenderEvent();
}
