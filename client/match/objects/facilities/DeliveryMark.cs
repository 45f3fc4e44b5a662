namespace Game;

/// <summary>The ring on the ground before the raft: where the player delivers the pieces that he carries, and boards the finished raft.</summary>
public partial class DeliveryMark : Component
{
    [Saved] public MeshRenderer ring;

    /// <summary>The player of this client has pieces, and the raft still needs them.</summary>
    public static bool isAwaited => ItemManager.isValid && ItemManager.instance.inventory.pieceCount > 0
        && InGameManager.isValid && InGameManager.instance.questProgress == QuestProgress.Raft
        && (!TutorialSetup.isValid || TutorialSetup.instance.isDeliveryAwaited);

    private static bool isBoardingAwaited => InGameManager.isValid && InGameManager.instance.questProgress == QuestProgress.StandbyEscape
        && PlayerManager.isValid && PlayerManager.instance.selfPlayer is { isDead: false, data: { type: PlayerType.Drifters, escape_state: PlayerEscapeState.None } };

    protected override void OnFrame() => ring.Enabled = isAwaited || isBoardingAwaited;
}
