namespace Game;

public partial class PlayerManager
{
    /// <summary>A player of the match: his character, its controller, and the server's latest data.</summary>
    public partial class PlayerInfo
    {
        public int id;
        public IngameMsgPackGen.PlayerData data = new();
        public readonly IngameMsgPackGen.PlayerStatus status = new();
        public PlayerObject chara;
        public PlayerController controller;

        /// <summary>The controller, when the server's notices drive it.</summary>
        public OtherPlayerController recvCtrl;

        /// <summary>The controller, when this client runs the bot.</summary>
        public BotController botCtrl;

        public Action<IngameMsgPackGen.PlayerData> onUpdatePlayerData;

        /// <summary>True once the HUD has told who or what killed this player.</summary>
        public bool showDeadCause;

        /// <summary>True once the server has reported his death and his buffs have ended. Whether he is dead now: <see cref="isDead"/>.</summary>
        public bool dead;

        /// <summary>He has left the match, or lost the connection.</summary>
        public bool isAway => data is not null && data.Has(PlayerStateMask.Leave);

        public PlayerInfo(int id, PlayerObject chara, PlayerController controller)
        {
            this.id = id;
            this.chara = chara;
            this.controller = controller;
            recvCtrl = controller as OtherPlayerController;
            botCtrl = controller as BotController;
        }

        public bool isDead => chara != null && chara.isDead;

        /// <summary>Nobody can accuse a player who is away or dead, although his body may still be there.</summary>
        public bool isAccusable => !isAway && !isDead;

        /// <summary>On the raft, where nothing on the island concerns him any more.</summary>
        public bool isAboard => data is { escape_state: not PlayerEscapeState.None };

        /// <summary>A drifter who still has to get on the finished raft.</summary>
        public bool isCalledAboard => !isDead && data is { type: PlayerType.Drifters, escape_state: PlayerEscapeState.None }
            && InGameManager.instance?.questProgress == QuestProgress.StandbyEscape;

        public int modelId => chara != null ? chara.modelId : 0;

        public NamePlate GetNamePlate() => controller != null ? controller.namePlate : null;

        /// <summary>The first data of a player.</summary>
        public void SetupData(IngameMsgPackGen.PlayerData data, IngameMsgPackGen.PlayerStatus status, Action<IngameMsgPackGen.PlayerData> onUpdate)
        {
            if (data != this.data) data.CopyTo(this.data);
            if (chara != null) chara.UpdatePlayerData(this.data, isInit: true);
            if (status is not null) OnUpdateStatus(status);
            onUpdatePlayerData = onUpdate;
            onUpdate?.Invoke(this.data);
        }

        /// <param name="isMove">One of the regular reports, which also say where the player is.</param>
        public void OnUpdatePlayerData(IngameMsgPackGen.PlayerData data, bool isMove)
        {
            if (data != this.data) data.CopyTo(this.data);
            if (chara != null) chara.UpdatePlayerData(this.data, isInit: false);
            onUpdatePlayerData?.Invoke(this.data);
            if (controller != null) controller.OnUpdatePlayerData(this, this.data);
            if (recvCtrl != null)
            {
                recvCtrl.OnUpdateEquip(this.data);
                if (isMove) recvCtrl.OnUpdateState(this.data);
            }
            if (botCtrl != null && isMove) botCtrl.OnUpdateState(this.data);
            if (dead || !this.data.Has(PlayerStateMask.Dead)) return;
            dead = true;
            ClearBuff();
        }

        public void OnUpdateStatus(IngameMsgPackGen.PlayerStatus status)
        {
            status.CopyTo(this.status);
            if (controller != null) controller.UpdatePlayerStatus(this.status);
            if (chara != null) chara.UpdatePlayerStatus(this.status);
        }
    }
}
