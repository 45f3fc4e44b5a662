namespace Game;

/// <summary>
/// Drives the player of this client: turns stick and buttons into actions and reports places and hits. The server decides
/// what comes of them.
/// </summary>
public partial class SelfController : PlayerController, IEventColliderProcessor, IBulletProcessor
{
    // The shot starts above the feet.
    private static readonly Vector3 shotOffset = Vector3.UnitY;

    protected InGameSettingsManager.SelfController settings;

    /// <summary>The action is held.</summary>
    public bool isUseInput { get; protected set; }

    private int playerId => playerObject.id;
    private float yaw => Rotation3.ToEuler(playerObject._rotation).Y;

    public override void Initialize(bool isBot)
    {
        bool isFirst = !isInitialized;
        base.Initialize(isBot);
        if (!isFirst) return;
        playerObject.SetNoticeEvent(this, this);
        if (InitInput()) playerObject.SetOnDeadCallback(OnDead);
    }

    /// <summary>Connects the controller with the player's input; false when there is none.</summary>
    public virtual bool InitInput()
    {
        if (!PlayerInput.isValid) return false;
        PlayerInput.instance.onInputMove = OnInputMove;
        PlayerInput.instance.onActStart = OnInputActStart;
        PlayerInput.instance.onActEnd = OnInputActEnd;
        return true;
    }

    /// <param name="stick">Right is x, up is z, at most 1 long.</param>
    public void OnInputMove(Vector3 stick)
    {
        var game = InGameManager.instance;
        if (!game.isGameStart) return;
        if (playerObject.rest && stick.Length() > settings.moveDragMin) game.GetUp();
        if (!CanMove) return;
        // The match is over: escaped players sit in the boat, and all others stand on the beach.
        if (game.questProgress > QuestProgress.StandbyEscape)
        {
            StopMoving();
            return;
        }
        float rate = float.Clamp((stick.Length() - settings.moveDragMin) / (settings.moveDragMax - settings.moveDragMin), 0, 1);
        if (rate == 0)
        {
            playerObject.ActMoveVelocity(Vector3.Zero);
            StopMoving();
            return;
        }
        playerObject.ActMoveVelocity(ToWorld(Vectors.Normalize(stick)) * rate);
        StepAside();
    }

    /// <summary>Uses the item in the hand. It repeats until the input ends.</summary>
    public void OnInputActStart()
    {
        if (!IsStarted) return;
        isUseInput = true;
        if (playerObject.isDead || playerObject.isStuned || !playerObject.IsActableSecond(CharacterObject.ActionID.attack)) return;
        if (!isBot) TurnToThing();
        var game = InGameManager.instance;
        var at = playerObject._position;
        playerObject.ActPlaySelectSlot();
        game.SendPlayerAttackState(playerId, isBot, at, yaw, true);
        game.SendPlayerAttackState(playerId, isBot, at + shotOffset, yaw, false);
        playerObject.ActPlaySelectSlotEnd();
    }

    public void OnInputActEnd() => isUseInput = false;

    /// <summary>Asks for an item that the player has touched.</summary>
    public virtual void SendGetItem(FieldItemObject item, int playerId)
    {
        var players = PlayerManager.instance;
        if (players == null || players.selfPlayer is null || item == null) return;
        bool isForBot = players.IsBot(playerId);
        if (playerId != players.selfPlayer.id && !(players.isBotManager && isForBot)) return;
        var row = ItemContainer.instance.Get(item.itemID);
        if (!row.isValid || row.type is not (ItemType.Normal or ItemType.Equip or ItemType.Craft)) return;
        InGameManager.instance.SendGetItem(playerId, isForBot, item.uniqID);
    }

    public void OnItemUse() => playerObject.OnItemUse();

    public void OnDead()
    {
        isUseInput = false;
        playerObject.Equip(-1);
    }

    public override void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) => ItemManager.instance.UpdatePlayerStatus(status);

    protected override void OnCreate() => settings = InGameSettingsManager.instance.selfController;

    protected override void OnFrame()
    {
        if (isUseInput) OnInputActStart();
        SlipThrough();
    }

    protected override void OnPhysicsStep()
    {
        if (isInitialized) InGameManager.instance.SendPlayerMove(playerId, isBot, playerObject._position, yaw, (uint)MoveState);
    }

    protected override void OnDisabled()
    {
        isUseInput = false;
        if (playerObject != null) StopMoving();
    }

    private static bool IsStarted => InGameManager.instance.isGameStart && !InGameManager.instance.isDirectionStartCountDown;

    private bool CanMove => playerObject.IsActable(CharacterObject.ActionID.move) || playerObject.IsActable(CharacterObject.ActionID.attack);

    /// <summary>0 stands, 1 walks, 2 runs.</summary>
    private int MoveState =>
        playerObject.actionID != CharacterObject.ActionID.move ? 0
        : playerObject.IsPlayingMotion(CharacterObject.MotionHashs.walk, 0) ? 1 : 2;

    private void StopMoving()
    {
        if (playerObject.actionID == CharacterObject.ActionID.move) playerObject.ActIdle();
    }

    /// <summary>Up on the stick is away from the camera.</summary>
    protected virtual Vector3 ToWorld(Vector3 stick) =>
        RenderManager.isValid ? Vector3.Transform(stick, Rotation3.AngleAxis(RenderManager.instance.mainCameraTransform.Euler.Y, Vector3.UnitY)) : stick;
}
