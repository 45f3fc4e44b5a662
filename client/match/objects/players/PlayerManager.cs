namespace Game;

/// <summary>The players of the match on this client, by their user ids.</summary>
public partial class PlayerManager : ComponentSingleton<PlayerManager>
{
    public const int damageStampId = StampIds.Ouch;
    public const int mostPlayers = 5;

    /// <summary>The record of the player of this client.</summary>
    public PlayerInfo selfPlayer;

    /// <summary>The events in the motions of all players.</summary>
    [Saved] public AnimEventData animEvent;

    /// <summary>The ring by which the player of this client finds himself.</summary>
    public SceneObject selfMark { get; private set; }

    /// <summary>In the order of the ids, so bots come first.</summary>
    public IntKeyDictionary<PlayerInfo> playerList { get; } = new(8);

    /// <summary>Filled only on the client that runs the bots.</summary>
    public IntKeyDictionary<BotController> botControllerList { get; } = new(8);

    /// <summary>This client runs the bots.</summary>
    public bool isBotManager { get; private set; }

    /// <summary>For models that come during the match.</summary>
    public AssetLoader loader { get; private set; }

    /// <summary>Shows or hides the ring under the player. Cutscenes, close-ups and results don't show it.</summary>
    public void ShowSelfMark(bool show)
    {
        if (selfMark != null) selfMark.ActiveSelf = show;
    }

    public void SetBotManager(bool isBotManager) => this.isBotManager = isBotManager;

    /// <summary>Null for a user who isn't here, or whose model is still loading.</summary>
    public PlayerInfo GetPlayer(int userId) => playerList[userId];

    public int GetPlayerIndex(int userId) => playerList.GetKeyIndex(userId);

    /// <summary>Null also for a player who has escaped.</summary>
    public PlayerInfo GetPlayerForIndex(int index)
    {
        if ((uint)index >= (uint)playerList.list.count) return null;
        var player = playerList.list.datas[index].value;
        return player.chara != null && player.data.escape_state == PlayerEscapeState.None ? player : null;
    }

    public void GetAllPlayer(List<PlayerInfo> players)
    {
        players.Clear();
        foreach (var one in playerList.list) players.Add(one.value);
    }

    /// <summary>He is dead or has left the match. Only the client that runs the bots can tell; for the others it is always false.</summary>
    public bool isPsychopathGone => GetPsychopathPlayer() is { } psychopath && (psychopath.isDead || psychopath.data.escape_state != PlayerEscapeState.None);

    public PlayerInfo GetPsychopathPlayer()
    {
        foreach (var one in playerList.list)
            if (one.value is { data.type: PlayerType.Psychopath } player && player.chara != null) return player;
        return null;
    }

    /// <summary>The colour of a player's place in the match; null for somebody who was not there from the start.</summary>
    public static Color? GetPlayerColor(int userId)
    {
        var players = RoomManager.instance?.startData?.playerData;
        var colors = InGameSettingsManager.instance.playerObject.playerColors;
        for (int i = 0; players is not null && i < players.count; i++)
            if (players.datas[i].userid == userId && i < colors.Length) return colors[i];
        return null;
    }

    /// <summary>The job with which the player of this client has come, whatever the looks.</summary>
    public static AvatarJobType selfStartJob
    {
        get
        {
            var data = RoomManager.instance?.selfStartData;
            var model = data is null ? default : CharModelContainer.instance.Get(data.modelid);
            return model.isValid ? model.job_type : AvatarJobType.None;
        }
    }

    public bool IsDrifter(int userId) => GetPlayer(userId) is { data.type: PlayerType.Drifters };

    public void PlayerUpdate(IngameMsgPackGen.PlayerData data) => GetPlayer(data.userid)?.OnUpdatePlayerData(data, isMove: false);

    /// <summary>Puts a player somewhere at once.</summary>
    public void WarpPlayerPosition(int userId, Vector3 position)
    {
        if (GetPlayer(userId) is not { } player || player.chara == null) return;
        player.chara.StopFootPrints(isClear: false);
        player.chara.OnWarp(position);
        if (player.botCtrl != null) player.botCtrl.OnWarp();
        player.chara.PlayFootPrints();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        loader = Add<AssetLoader>();
    }

    protected override void OnFrame()
    {
        foreach (var one in playerList.list) one.value.OnFrameUpdate();
    }
}
