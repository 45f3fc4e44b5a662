namespace Game;

public partial class PlayerManager
{
    public void OnRecvStatusNotice(IngameMsgPackGen.StatusNotice notice) { }
    public void OnRecvPlayerDamage(InGameManager.RecvDamageData damage) { }
    public static CameraShakeStrength GetCameraShakeStrength(InGameManager.RecvDamageData damage) => default;
}
