namespace Game;

/// <summary>Turns the camera to the raft that the crew has left behind, or to the empty beach, while the result is shown.</summary>
[HookOrder(HookOrders.FacesCamera)]
public class RaftView : Component
{
    // Seen from the raft, whose front is the beach
    private static readonly Vector3 eye = new(0.3f, 3.4f, 14.6f), target = new(0, 5.15f, 0);

    private const float fieldOfView = 44;

    private Transform raft;

    protected override void OnCreate()
    {
        var facility = FacilityManager.isValid ? FacilityManager.instance.GetFacilityObject(FacilityType.Raft) : null;
        if (facility == null) return;
        raft = facility.Transform;
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
            if (players.datas[i].value.chara is var player && player != null) player.Owner.ActiveSelf = false;
        HideGauges();
    }

    // The camera would follow the player again, so it is turned in every frame.
    protected override void OnLateFrame()
    {
        if (raft == null || !RenderManager.isValid) return;
        var camera = RenderManager.instance.forTimeline;
        camera.Position = raft.ToWorld(eye);
        camera.LookAt(raft.ToWorld(target));
        RenderManager.instance.mainCamera.FieldOfView = fieldOfView;
    }

    /// <summary>The animals stay, but nobody fights them any more.</summary>
    private static void HideGauges()
    {
        if (!EnemyManager.isValid) return;
        var fields = EnemyManager.instance.GetAllEnemyFields();
        for (int i = 0; i < fields.count; i++)
            foreach (var enemy in fields.datas[i].enemys ?? [])
                if (enemy != null && enemy.hpGauge != null) enemy.hpGauge.Owner.ActiveSelf = false;
    }
}
