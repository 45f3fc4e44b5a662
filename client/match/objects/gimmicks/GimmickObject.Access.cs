namespace Game;

/// <summary>The points where players lay hands on the gimmick. The server says who has got which.</summary>
public partial class GimmickObject
{
    /// <summary>One point, and the players who have it or have asked for it.</summary>
    [Saved]
    public partial struct AccessPoint
    {
        public Transform transform; // a trigger below it has a GimmickAccessTrigger
        public Renderer accessMesh;

        // Told by the server
        [NotSaved] public bool assigned;
        [NotSaved] public int assignUser;

        /// <summary>Whom this client has asked the point for.</summary>
        [NotSaved] public int reserveUserID;
    }

    public AccessPoint[] GetAccessPoints() => accessPoints;
    public int GetAccessedCount() => default;

    public void AssignAccessPoint(PlayerManager.PlayerInfo player, int index) { }
    public void UnassignAccessPoint(int index) { }
    public void ApplyAccessInfo() { }
    public void UpdateAccessPointMesh() { }

    public void OnAccessTriggerEnter(PlayerObject player, int index) { }
    public void OnAccessTriggerExit(PlayerObject player, int index) { }

    /// <summary>A player has come near enough for the gimmick to act on him.</summary>
    public void OnNotifyTriggerEnter(PlayerObject player) { }
    public void OnNotifyTriggerExit(PlayerObject player) { }
}
