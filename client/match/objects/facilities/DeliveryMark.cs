namespace Game;

/// <summary>The ring on the ground before the raft. It shows where the player brings his pieces, and later where he gets aboard.</summary>
public partial class DeliveryMark : Component
{
    [Saved] public MeshRenderer ring;

    /// <summary>The player of this client has pieces, and the raft still needs them.</summary>
    public static bool isAwaited => ItemManager.isValid && ItemManager.instance.inventory.pieceCount > 0
        && InGameManager.isValid && InGameManager.instance.questProgress == QuestProgress.Raft
        && (!TutorialSetup.isValid || TutorialSetup.instance.isDeliveryAwaited);

    protected override void OnFrame() => ring.Enabled = isAwaited || PlayerManager.isValid && PlayerManager.instance.selfPlayer is { isCalledAboard: true };
}
