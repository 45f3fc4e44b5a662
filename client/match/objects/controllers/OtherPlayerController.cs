namespace Game;

/// <summary>Drives a player by what the server reports: a person elsewhere, or a bot that another client runs.</summary>
public partial class OtherPlayerController : PlayerController
{
    public override void Initialize(bool isBot) { }

    public void OnUpdateState(IngameMsgPackGen.PlayerData data) { }
    public void OnUpdateEquip(IngameMsgPackGen.PlayerData data) { }
    public void OnUpdateAttactState(bool isReady, int itemId) { }
    public void OnAttackNotice(bool isUseStart) { }
    public void OnUseSkill(int skillId) { }
}
