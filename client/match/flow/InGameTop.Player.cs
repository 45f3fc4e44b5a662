namespace Game;

// The player's own state, and messages.
public partial class InGameTop
{
    public override void UpdateUI() { }
    public void UpdateButtonUI() { }
    public void UpdatePlayerUI(IngameMsgPackGen.PlayerData data) { }
    public void UpdateOtherPlayer(IngameMsgPackGen.PlayerData data) { }

    public void NoticeMessage(int row) { }
    public void NoticeMessage(int row, params object[] args) { }
    public void NoticeNotOperationPsychopath() { }

    public void OnUseSkill() { }
    public void OnUpdateSkillNum() { }
    public void OnDisguise(PlayerController controller) { }
    public void OnRemoveDisguise(PlayerController controller) { }
}
