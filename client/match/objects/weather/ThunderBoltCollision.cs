namespace Game;

/// <summary>The place that a bolt strikes.</summary>
public class ThunderBoltCollision : Component
{
    private float addForcePower;
    private SphereCollider sphereCollider;

    public void Initialize(float addForcePower, SphereCollider sphereCollider) => (this.addForcePower, this.sphereCollider) = (addForcePower, sphereCollider);

    // Each client reports only its own characters. Otherwise a player would be hurt once for every client.
    protected override void OnAreaEnter(Collider other)
    {
        if (!InGameManager.isValid || InGameManager.instance.questProgress > QuestProgress.StandbyEscape) return;
        var player = other.GetInParents<PlayerObject>();
        if (player == null || player._rigidbody == null || !player.IsDrivenHere()) return;
        player.ThrowBack(Transform.Position + sphereCollider.Center, addForcePower);
        bool isBot = PlayerManager.instance.IsBot(player.id);
        RoomManager.instance.playerHandler.SendFieldDamage(player.id, isBot, DamageCauseType.Player, player.id, DamageCauseType.ThunderBolt, 0);
    }
}
