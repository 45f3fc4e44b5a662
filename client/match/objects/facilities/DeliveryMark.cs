namespace Game;

/// <summary>The ring on the ground before the raft. It shows where the player brings his pieces, and later where he gets aboard.</summary>
public partial class DeliveryMark : Component
{
    /// <summary>How far before the raft's middle the ring's own middle lies, and its radius.</summary>
    public const float distance = 1.9f, radius = 2.9f;

    /// <summary>A player is there when he is this near to its middle: the ring round him touches this one.</summary>
    public const float reach = radius + 0.45f;

    [Saved] public MeshRenderer ring;

    /// <summary>The player of this client has pieces, and the raft still needs them.</summary>
    public static bool isAwaited => ItemManager.isValid && ItemManager.instance.inventory.pieceCount > 0
        && InGameManager.isValid && InGameManager.instance.questProgress == QuestProgress.Raft
        && (!TutorialSetup.isValid || TutorialSetup.instance.isDeliveryAwaited);

    /// <summary>Who stands there when the raft sails is taken along.</summary>
    public static bool Surrounds(Vector3 place) =>
        FacilityManager.isValid && FacilityManager.instance.GetFacilityObject(FacilityType.Raft) is var raft && raft != null
        && Vector3.Distance(raft.Transform.ToWorld(new Vector3(0, 0, distance)), place) < reach;

    protected override void OnFrame() => ring.Enabled = isAwaited || PlayerManager.isValid && PlayerManager.instance.selfPlayer is { isCalledAboard: true };
}
