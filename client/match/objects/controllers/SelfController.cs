namespace Game;

/// <summary>
/// Drives the player of this client: turns stick and buttons into actions and reports places and hits. The server decides
/// what comes of them.
/// </summary>
public partial class SelfController : PlayerController, IEventColliderProcessor, IBulletProcessor
{
    protected InGameSettingsManager.SelfController settings;

    /// <summary>The action is held.</summary>
    public bool isUseInput { get; protected set; }

    public override void Initialize(bool isBot) { }

    /// <summary>Connects with what gives orders; false when there is nothing.</summary>
    public virtual bool InitInput() => default;

    public void OnInputMove(Vector3 stick) { }
    public void OnInputActStart() { }
    public void OnInputActEnd() { }

    public void SendGetItem(FieldItemObject item, int playerId) { }
    public void OnItemUse() { }
    public void OnDead() { }

    public override void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) { }
}
