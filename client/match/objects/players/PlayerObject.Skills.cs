namespace Game;

public partial class PlayerObject
{
    public void AddSkill(PlayerMsgPackGen.AppearSkill appearSkill) { }
    public void RemoveSkill(PlayerMsgPackGen.DisappearSkill disappearSkill) { }
    public void ActSkill(int uniqID) { }
    public void ActSkillSync(int skillID) { }

    public SkillInfo GetSkillInfoByUniqID(int uniqID) => default;
    public SkillInfo GetSkillInfoByID(int skillID) => default;
    public SkillInfo GetSkillInfoByIndex(int index) => default;
    public int GetSkillIndex(int uniqID) => default;
    public List<SkillInfo> GetSkillList() => skills;

    public void CopySkillForGhost(PlayerObject deadPlayer) { }

    /// <summary>The match begins: all skills start to cool down.</summary>
    public void OnChangeSceneNotice() { }

    /// <summary>A text over the player that only this client shows.</summary>
    public void LocalStamp(string text, bool isShortTime) { }
    public void LocalSkillStamp(SkillInfo skillInfo) { }
}
