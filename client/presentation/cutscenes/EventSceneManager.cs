namespace Game;

/// <summary>The players of the match as cutscenes see them.</summary>
public sealed partial class EventSceneManager : Singleton<EventSceneManager>
{
    private const int MAX_PLAYER = 5;

    // How far below a player the floor can lie
    private const float floorReach = 5;

    private readonly List<PlayerManager.PlayerInfo> allPlayers = new(MAX_PLAYER), filteredPlayers = new(MAX_PLAYER);
    private readonly IntKeyDictionary<PlayerManager.PlayerInfo> bindedPlayers = new(MAX_PLAYER);
    private PlayerFilter currentFilter = new() { playerEscapeState = PlayerEscapeState.Escape };
    private EventScenePlayer eventScenePlayer;

    /// <summary>A cutscene is shown, or held on its first picture.</summary>
    public static bool isShowing => isValid && instance.eventScenePlayer != null;

    public int playerCount => allPlayers.count;

    private static bool isEscape => InGameManager.instance?.questProgress == QuestProgress.Escape;

    /// <summary>Hides everything on the players that would disturb the picture.</summary>
    public void Initialize()
    {
        bindedPlayers.Clear();
        allPlayers.Clear();
        if (PlayerManager.isValid)
        {
            PlayerManager.instance.GetAllPlayer(allPlayers);
            if (isEscape) PlayerManager.instance.ShowSelfMark(false); // before that, players look for themselves among the others
        }
        // For a player who returns, everybody already holds his weapon.
        if (isEscape || InGameManager.instance?.isGameStart == false)
            foreach (var player in allPlayers) Prepare(player);
        if (isEscape) MoveStragglers();
        RefereshFilteredPlayers();
    }

    /// <summary>Null when fewer players pass the filter. The scene gives the character back at its end.</summary>
    public PlayerManager.PlayerInfo GetPlayer(int index, PlayerFilter filter)
    {
        if (filter != currentFilter)
        {
            currentFilter = filter;
            RefereshFilteredPlayers();
        }
        if ((uint)index >= (uint)filteredPlayers.count) return null;
        var player = filteredPlayers.datas[index];
        bindedPlayers.Add(player.id, player, overwrite: true);
        return player;
    }

    public void RefereshFilteredPlayers()
    {
        filteredPlayers.Clear();
        foreach (var player in allPlayers)
            if (player.data is { } data && new PlayerFilter { playerType = data.type, playerEscapeState = data.escape_state } == currentFilter)
                filteredPlayers.Add(player);
    }

    /// <summary>Gives the players back to the match.</summary>
    public void ResetBindedPlayers()
    {
        foreach (var one in bindedPlayers.list)
        {
            var character = one.value.chara;
            if (character == null || !PlayerManager.isValid) continue;
            character.Transform.SetParent(PlayerManager.instance.Transform, keepWorld: true);
            var body = character.Get<RigidBody>();
            if (body != null) body.Velocity = Vector3.Zero;
        }
        bindedPlayers.Clear();
        foreach (var player in allPlayers)
        {
            if (player.chara == null) continue;
            player.chara.PlayFootPrints();
            if (!isEscape && player.controller != null) player.controller.ShowNamePlate(!player.chara.isStealth);
        }
    }

    public void SetEventScenePlayer(EventScenePlayer player) => eventScenePlayer = player;

    /// <summary>Hides the fallen who lie where somebody stands in the first picture of a scene.</summary>
    public void ClearPlaces(Transform scene)
    {
        const float reach = 0.9f;
        foreach (var player in allPlayers)
        {
            if (player.chara == null || player.chara.Transform.Parent == scene) continue;
            var body = GetBody(player);
            foreach (var other in allPlayers)
                if (other.chara is var actor && actor != null && actor.Transform.Parent == scene && Vector3.Distance(actor.Transform.Position, body.Position) < reach)
                    body.Owner.ActiveSelf = false;
        }
    }

    /// <summary>Continues a scene that is held on its first picture.</summary>
    public void Play()
    {
        if (eventScenePlayer != null) eventScenePlayer.Play();
    }

    public void Skip()
    {
        if (eventScenePlayer != null) eventScenePlayer.Skip();
    }

    private static void Prepare(PlayerManager.PlayerInfo player)
    {
        if (player.controller != null) player.controller.ShowNamePlate(false);
        player.ClearBuff();
        var character = player.chara;
        if (character == null) return;
        character.StopFootPrints(isClear: true);
        character.ShowHPGauge(!isEscape && PlayerManager.selfStartJob == AvatarJobType.Sniper);
        if (character.deadGauge != null) character.deadGauge.Hide();
        character.Equip(0);
        character.InvincibleEnd();
    }

    /// <summary>Players who stay behind stand aside, so that the raft doesn't sail through them.</summary>
    private void MoveStragglers()
    {
        var raft = FacilityManager.instance?.GetFacilityObject(FacilityType.Raft);
        if (raft == null || raft.goalDirectionShipArea == null) return;
        var offset = new Vector3(0, 0, raft.goalDirectionShipArea.Size.Z / 2);
        foreach (var player in allPlayers)
        {
            if (player.chara == null || player.data is not { escape_state: PlayerEscapeState.None }) continue;
            var body = GetBody(player);
            if (body != player.chara.Transform) player.chara.Owner.ActiveSelf = false;
            if (PhysicsUtility.RayCast(out _, body.Position, -Vector3.UnitY, 1 << MatchLayers.Floor, maxDistance: floorReach)) body.Position += offset;
        }
    }

    /// <summary>The own ghost has left its body.</summary>
    private static Transform GetBody(PlayerManager.PlayerInfo player) =>
        player.isDead && player.controller is SelfController self && self.GetDeadBodyTransform() is var dead && dead != null ? dead : player.chara.Transform;

    [Saved]
    public partial record struct PlayerFilter
    {
        public PlayerType playerType;
        public PlayerEscapeState playerEscapeState;
    }
}
