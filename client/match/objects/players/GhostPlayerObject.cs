namespace Game;

/// <summary>The body that a dead player leaves behind. The server's records don't change it.</summary>
public class GhostPlayerObject : PlayerObject
{
    private bool isDeathAttackModel;

    public override bool isDead => true;

    public override void UpdatePlayerData(IngameMsgPackGen.PlayerData data, bool isInit) { }

    /// <summary>Makes the ghost disappear after one motion.</summary>
    public void SetDeathAttackModel() => isDeathAttackModel = true;

    protected override void OnEndMotion(int layerIndex)
    {
        base.OnEndMotion(layerIndex);
        if (isDeathAttackModel) Destroy(Owner);
    }
}
