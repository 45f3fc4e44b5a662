namespace Game;

/// <summary>
/// Turns the camera to the raft once a match is over. A lost match ends with a picture of all who still stand there. The
/// result shows the raft alone, or the empty beach.
/// </summary>
[HookOrder(HookOrders.FacesCamera)]
public class RaftView : Component
{
    private const float fieldOfView = 44;

    // All places are seen from the raft, whose front is the beach.
    private static readonly Vector3 psychopathPlace = new(-1.3f, 0, 5.2f);
    private static readonly Vector3[] places = [new(0.3f, 0, 5), new(1.2f, 0, 4.7f), new(2, 0, 5.1f), new(-0.4f, 0, 4.4f)];
    private static readonly Vector3 middle = new(0.3f, 0, 4.8f);
    private const float lineReach = 2.6f;

    private static readonly int gloat = Animator.Hash("gloat"), slump = Animator.Hash("slump");

    private Transform raft;
    private Vector3 eye, target;

    /// <summary>
    /// The drifters hang their heads, and the psychopath shows himself. Fallen players stay on the ground. A dead player sees his
    /// ghost among them.
    /// </summary>
    public void ShowCrew()
    {
        if (raft == null) return;
        (eye, target) = (new Vector3(0.3f, 1.5f, 9.6f), new Vector3(0.3f, 0.6f, 3.4f));
        var players = PlayerManager.instance.playerList.list;
        int drifters = 0;
        for (int i = 0; i < players.count; i++)
        {
            var player = players.datas[i].value;
            if (player.chara == null) continue;
            if (!player.isAccusable)
            {
                // The own ghost stands among the others.
                var ownBody = player.controller is SelfController self ? self.GetDeadBodyTransform() : null;
                ClearPlace(ownBody != null ? ownBody : player.chara.Transform);
                if (ownBody == null) continue;
            }
            // A fallen player's plate hangs high, above his call for help.
            if (player.chara.isWeakness && player.controller != null) player.controller.ShowNamePlate(false);
            if (player.data.type == PlayerType.Psychopath) Place(player.chara, psychopathPlace, gloat);
            else Place(player.chara, places[drifters++ % places.Length], slump);
        }
    }

    public void ShowAlone()
    {
        if (raft == null) return;
        (eye, target) = (new Vector3(0.3f, 3.4f, 14.6f), new Vector3(0, 5.15f, 0));
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
            if (players.datas[i].value.chara is var player && player != null) player.Owner.ActiveSelf = false;
    }

    protected override void OnCreate()
    {
        var facility = FacilityManager.isValid ? FacilityManager.instance.GetFacilityObject(FacilityType.Raft) : null;
        if (facility == null) return;
        raft = facility.Transform;
        if (EnemyManager.isValid) EnemyManager.instance.characterRoot.Owner.ActiveSelf = false; // a bee would fly through the picture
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

    /// <summary>Hides a dead body that lies where the crew stands. Its name would seem to belong to somebody of the crew.</summary>
    private void ClearPlace(Transform body)
    {
        if (Vector3.Distance(body.Position, raft.ToWorld(middle)) < lineReach) body.Owner.ActiveSelf = false;
    }

    private void Place(PlayerObject player, Vector3 place, int motion)
    {
        player.OnWarp(raft.ToWorld(place));
        player._rotation = raft.Rotation;
        player.adjustModelAngle = false;
        player.HideAim();
        if (player.deadGauge != null) player.deadGauge.Hide();
        if (!player.isWeakness) player.ActBase(ActionObject.ActionID.idle, motion, isReplay: false);
        // Somebody may just have been struck.
        player.ShowHPGauge(false);
        player.InvincibleEnd();
    }
}
