namespace Game;

/// <summary>The ring on the ground before the raft. It shows where the player brings his pieces, and later where he gets aboard.</summary>
public partial class DeliveryMark : Component
{
    /// <summary>How far before the raft's middle the ring's own middle lies, and its radius.</summary>
    public const float distance = Limits.RaftRing, radius = 2.9f;

    /// <summary>A player is there when he is this near to its middle: a step beside the ring will do, for who runs past.</summary>
    public const float reach = Limits.RaftRingReach;

    // Somebody comes this near to the ring, and is gone again from the second distance on, in metres.
    private const float near = 1, gone = 2;

    /// <summary>With a single piece somebody may have other plans.</summary>
    private const int worthAWord = 2;

    private const int mostReminders = 2;

    [Saved] public MeshRenderer ring;

    private bool wasNear;
    private int reminders;

    /// <summary>The player of this client has pieces, and the raft still needs them.</summary>
    public static bool isAwaited => ItemManager.isValid && ItemManager.instance.inventory.pieceCount > 0
        && InGameManager.isValid && InGameManager.instance.questProgress == QuestProgress.Raft
        && (!TutorialSetup.isValid || TutorialSetup.instance.isDeliveryAwaited);

    /// <summary>Who stands there when the raft sails is taken along.</summary>
    public static bool Surrounds(Vector3 place) =>
        FacilityManager.isValid && FacilityManager.instance.GetFacilityObject(FacilityType.Raft) is var raft && raft != null
        && Vector3.Distance(raft.Transform.ToWorld(new Vector3(0, 0, distance)), place) < reach;

    protected override void OnFrame()
    {
        ring.Enabled = isAwaited || PlayerManager.isValid && PlayerManager.instance.selfPlayer is { isCalledAboard: true };
        RemindWhoMissesIt();
    }

    /// <summary>Who runs past close to the ring believes that he has handed in his pieces.</summary>
    private void RemindWhoMissesIt()
    {
        bool isLoaded = isAwaited && ItemManager.instance.inventory.pieceCount >= worthAWord && InGameManager.instance.selfPlayerType == PlayerType.Drifters;
        if (!isLoaded || reminders == mostReminders || PlayerManager.instance.selfPlayer is not { } player || player.chara == null)
        {
            wasNear = false;
            return;
        }
        float distance = Vector3.Distance(player.chara._position, Transform.Position) - reach;
        if (distance < near) wasNear = true;
        if (!wasNear || distance < gone) return;
        wasNear = false;
        reminders++;
        InGameManager.ShowSelfStamp("RingMissed");
    }
}
