namespace Game;

/// <summary>On the main camera: tells others the moment before it draws.</summary>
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
