namespace Game;

// The points from which players use the gimmick, such as the plates of a chest. The server decides who gets which.
public partial class GimmickObject
{
    [Saved] public AccessPoint[] accessPoints = [];
    [Saved] public Material accessedMaterial, notAccessedMaterial;

    /// <summary>A player who walks onto an access point sends a page event, instead of asking the server for the point.</summary>
    [Saved] public bool overrideCollisionTrigger;
    [Saved] public Gimmick.AccessParameter overrideCollisionTriggerEvent;

    /// <summary>Bots don't see what players do inside.</summary>
    [Saved] public bool isSmoke;

    private readonly List<PlayerObject> hiddenPlayers = new();
    private PlayerObject notifyTarget; // the player's own character while it is near

    /// <summary>One point, and the players who have it or have asked for it.</summary>
    [Saved]
    public partial struct AccessPoint
    {
        public Transform transform; // a trigger below it has a GimmickAccessTrigger
        public Renderer accessMesh;

        // Told by the server
        [NotSaved] public bool assigned;
        [NotSaved] public int assignUser;

        /// <summary>The player for whom this client has asked for the point.</summary>
        [NotSaved] public int reserveUserID;
    }

    public AccessPoint[] GetAccessPoints() => accessPoints;

    public int GetAccessedCount()
    {
        int count = 0;
        foreach (ref var point in accessPoints.AsSpan())
            if (point.assigned) count++;
        return count;
    }

    public void AssignAccessPoint(PlayerManager.PlayerInfo player, int index)
    {
        if (!IsPoint(index)) return;
        ref var point = ref accessPoints[index];
        if (!point.assigned && point.assignUser == 0) (point.assigned, point.assignUser) = (true, player.id);
    }

    public void UnassignAccessPoint(int index)
    {
        if (!IsPoint(index)) return;
        ref var point = ref accessPoints[index];
        (point.assigned, point.assignUser) = (false, 0);
        var trigger = point.transform != null ? point.transform.GetInChildren<Collider>() : null;
        if (trigger == null) return;
        // Switching the trigger off and on lets a player who still stands there enter again.
        trigger.Enabled = false;
        trigger.Enabled = true;
    }

    /// <summary>Forgets the requests for points that the server has given to somebody.</summary>
    public void ApplyAccessInfo()
    {
        foreach (ref var point in accessPoints.AsSpan())
            if (point.assignUser != 0) point.reserveUserID = 0;
    }

    public void UpdateAccessPointMesh()
    {
        foreach (ref var point in accessPoints.AsSpan())
            if (point.accessMesh != null) point.accessMesh.SharedMaterial = point.assigned ? accessedMaterial : notAccessedMaterial;
    }

    public void OnAccessTriggerEnter(PlayerObject player, int index)
    {
        if (gimmick is null || !player.IsDrivenHere()) return; // not in its place yet
        if (overrideCollisionTrigger)
        {
            if (PlayerManager.instance.IsBot(player.id)) return;
            var access = useStaticAccessParameter ? overrideCollisionTriggerEvent : gimmick.accessParameter;
            HudEvents.Send(access.eventName, access.eventId);
            return;
        }
        if (player.isDead || !IsPoint(index) || accessPoints[index] is not { assignUser: 0, reserveUserID: 0 }) return;
        SendAccess(player, index);
        accessPoints[index].reserveUserID = player.id;
    }

    public void OnAccessTriggerExit(PlayerObject player, int index)
    {
        if (overrideCollisionTrigger || player.isDead || !IsPoint(index) || !player.IsDrivenHere()) return;
        ref var point = ref accessPoints[index];
        if (point.reserveUserID != player.id && point.assignUser != player.id) return;
        SendAccess(player, index);
        point.reserveUserID = 0;
    }

    /// <summary>A player has come so near that the gimmick has something to say, or hides him in its smoke.</summary>
    public void OnNotifyTriggerEnter(PlayerObject player)
    {
        if (isSmoke)
        {
            player.SetInSmoke(true);
            hiddenPlayers.Add(player);
        }
        if (selfPlayer?.chara != player || !visible) return;
        notifyTarget = player;
        Wake();
        HudEvents.Send(HudEvents.GimmickNotifyEnter, gimmick.gimmickContainerKey);
    }

    public void OnNotifyTriggerExit(PlayerObject player)
    {
        if (hiddenPlayers.Remove(player)) player.SetInSmoke(false);
        if (notifyTarget != player) return;
        notifyTarget = null;
        HudEvents.Send(HudEvents.GimmickNotifyExit, gimmick.gimmickContainerKey);
    }

    private bool IsPoint(int index) => index >= 0 && index < accessPoints.Length;

    private void SendAccess(PlayerObject player, int index)
    {
        InGameManager.instance?.SendAccessGimmick(player.id, PlayerManager.instance.IsBot(player.id), gimmick.id, GimmickAccessType.AccessGimmick, index);
    }

    private void AddNotifyArea(float radius)
    {
        var area = new SceneObject("NotifyCollider") { Layer = MatchLayers.Notify };
        area.Transform.SetParent(_transform, keepWorld: false);
        var sphere = area.Add<SphereCollider>();
        (sphere.Radius, sphere.IsTrigger) = (radius, true);
        area.Add<GimmickNotifyTrigger>().Initialize(this);
    }
}
