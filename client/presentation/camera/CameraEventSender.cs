namespace Game;

/// <summary>Sits on the main camera and tells others just before it draws.</summary>
public partial class CameraEventSender : Component
{
    private List<IPrerenderEventReceive> receivers;

    public void Register(IPrerenderEventReceive receiver) => receivers.Add(receiver);

    public void Clear()
    {
        foreach (var receiver in receivers) receiver.FinishPreRenderEvent();
        receivers.Clear();
    }

    protected override void OnCreate() => receivers = new();

    protected override void OnCameraPreRender()
    {
        foreach (var receiver in receivers) receiver.OnPreRenderEvent();
    }
}
