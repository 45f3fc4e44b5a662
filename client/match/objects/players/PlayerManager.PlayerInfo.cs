namespace Game;

public partial class PlayerManager
{
    /// <summary>A player of the match: the character, what drives it, and what the server said last.</summary>
    public partial class PlayerInfo
    {
        public int id;
        public IngameMsgPackGen.PlayerData data;
        public readonly IngameMsgPackGen.PlayerStatus status = new();
        public PlayerObject chara;
        public PlayerController controller;

        /// <summary>The controller, when the server's notices drive it.</summary>
        public OtherPlayerController recvCtrl;

        /// <summary>The controller, when this client runs the bot.</summary>
        public BotController botCtrl;

        public readonly List<Buff> buffList = new(4);

        // Who or what hurt the player last: a user id, a gimmick's table key or another cause's id
        public DamageCauseType lastAttackerType;
        public int lastAttackerId;

        /// <summary>The message of the death has been shown.</summary>
        public bool showDeadCause;

        /// <summary>A capsule's shield is up.</summary>
        public bool isUseProtectedCapsule;

        public Action<IngameMsgPackGen.PlayerData> onUpdatePlayerData;

        /// <summary>Has been dead once.</summary>
        public bool dead;

        public bool isDead => chara != null && chara.isDead;
        public int modelId => chara != null ? chara.modelId : 0;

        public void SetupData(IngameMsgPackGen.PlayerData data, IngameMsgPackGen.PlayerStatus status, Action<IngameMsgPackGen.PlayerData> onUpdate) { }
        public NamePlate GetNamePlate() => controller != null ? controller.namePlate : null;

        public void OnUpdatePlayerData(IngameMsgPackGen.PlayerData data, bool isMove) { }
        public void OnUpdateStatus(IngameMsgPackGen.PlayerStatus status) { }
        public void OnDamage(InGameManager.RecvDamageData damage, IngameMsgPackGen.PlayerData data, int oldHp) { }
        public void OnChangeLastAttacker(DamageCauseType type, int id) { }
        public void OnSceneChangeNotice() { }

        /// <summary>Uses a capsule whose effect has no end, as at the start of the battle.</summary>
        public void InitialUseCapsule(int slot, int capsuleId) { }

        public void SetUseProtecedCapsule(bool use) => isUseProtectedCapsule = use;
    }
}
