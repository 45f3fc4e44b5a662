/*
 * Gives notices about players, their states, skills, capsules and slots a way into the match
 * manager. The bodies are empty, so a call returns at once and changes nothing. Calls needn't come
 * from the network: in the tutorial, HurtAlone builds its own damage notice and hands it in here.
 */
namespace Game;

// What the room server says of players and their belongings. What this client doesn't know is passed over.
public partial class InGameManager
{
    public void RecvPlayerStatus(IngameMsgPackGen.StatusNotice notice) { }
    public void RecvStatusNotice(PlayerMsgPackGen.StatusNotice notice) { }
    /// <summary>
    /// HurtAlone passes remain_hp already held at zero or above, and gives the same notice to the
    /// tutorial's OnDamage afterwards.
    /// </summary>
    public void RecvPlayerDamage(int userId, PlayerMsgPackGen.RecvDamage notice) { }
    public void RecvAttackStateNotice(int userId, bool isReady, int itemId) { }
    public void RecvNoticePlayerState(int userId, PlayerState state, AssetLoader loader) { }
    public void RecvEfficacyNotice(FieldMsgPackGen.EfficacyNotice notice) { }
    public void OnRecvPlayerWarp(int ownerId, PlayerMsgPackGen.Warp notice) { }

    public void RecvUseSkillRes(PlayerMsgPackGen.UseSkillRes res) { }
    public void RecvUseSkillNotice(PlayerMsgPackGen.UseSkillNotice notice) { }
    public void RecvAppearSkill(PlayerMsgPackGen.AppearSkill notice) { }
    public void RecvDisappearSkill(PlayerMsgPackGen.DisappearSkill notice) { }
    public void RecvUseCapsuleRes(PlayerMsgPackGen.UseCapsuleRes res) { }
    public void RecvUseCapsuleNotice(PlayerMsgPackGen.UseCapsuleNotice notice) { }
    public void RecvUseStampNotice(PlayerMsgPackGen.UseStampNotice notice) { }

    public void RecvUpdateItemSlot(int botUserId, int slot, int itemId, int num, int useCount) { }
    public void RecvUpdateEquipSlot(int botUserId, IngameMsgPackGen.InventoryItem item) { }
    public void RecvUpdateCapsuleSlot(int botUserId, IngameMsgPackGen.InventoryItem item) { }
    public void RecvWeaponUpdate(int itemId) { }
    public void RecvNoticeBreakSlot(List<int> slots) { }
}
