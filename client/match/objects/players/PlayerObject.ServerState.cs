namespace Game;

public partial class PlayerObject
{
    /// <summary>Applies a record of the server; the first one of a player also gives the id, the gauges and the skills.</summary>
    public virtual void UpdatePlayerData(IngameMsgPackGen.PlayerData data, bool isInit) { }
    public virtual void UpdatePlayerStatus(IngameMsgPackGen.PlayerStatus status) { }

    public void UpdateHPGauge(int remainHp, int damage, uint state) { }
    public void ShowHPGauge(bool isShow) { }
}
