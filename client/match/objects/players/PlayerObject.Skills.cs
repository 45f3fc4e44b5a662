namespace Game;

public partial class PlayerObject
{
    protected readonly List<SkillInfo> skills = new(4);

    /// <summary>New skills begin by cooling down.</summary>
    public void AddSkill(PlayerMsgPackGen.AppearSkill appearSkill)
    {
        foreach (var data in appearSkill.skill_list)
        {
            var skill = new SkillInfo(data);
            skill.remainCoolTime = skill.coolTime;
            skills.Add(skill);
        }
    }

    public void RemoveSkill(PlayerMsgPackGen.DisappearSkill disappearSkill)
    {
        foreach (int id in disappearSkill.skill_uniqids) skills.Remove(GetSkillInfoByUniqID(id));
    }

    public void ActSkill(int uniqID)
    {
        if (GetSkillInfoByUniqID(uniqID) is not { } skill) return;
        ActSkillMotion(skill.animStateID);
        if (!isBot) LocalSkillStamp(skill);
    }

    /// <summary>The skill of a player whom another client runs.</summary>
    public void ActSkillSync(int skillID)
    {
        var row = SkillContainer.instance.Get(skillID);
        if (row.isValid) ActSkillMotion(row.GetMotionHash());
    }

    // A skill without a motion changes nothing about what the player does. As an action it would have no end.
    private void ActSkillMotion(int motion)
    {
        if (motion != 0) ActBase(ActionID.skill, motion, isReplay: false);
    }

    public SkillInfo GetSkillInfoByUniqID(int uniqID) => GetSkillInfoByIndex(GetSkillIndex(uniqID));

    public SkillInfo GetSkillInfoByID(int skillID) => skills.Find(static (skill, id) => skill.id == id, skillID);

    public SkillInfo GetSkillInfoByIndex(int index) => (uint)index < (uint)skills.count ? skills.datas[index] : null;

    public int GetSkillIndex(int uniqID)
    {
        for (int i = 0; i < skills.count; i++)
            if (skills.datas[i].uniqID == uniqID) return i;
        return -1;
    }

    public List<SkillInfo> GetSkillList() => skills;

    /// <summary>A ghost goes on with the skills of its body.</summary>
    public void CopySkillForGhost(PlayerObject deadPlayer)
    {
        foreach (var skill in deadPlayer.skills)
        {
            if (skill.uniqID != 0 && GetSkillIndex(skill.uniqID) < 0) skills.Add(skill);
        }
    }

    /// <summary>The match begins: all skills start to cool down.</summary>
    public void OnChangeSceneNotice()
    {
        foreach (var skill in skills) skill.remainCoolTime = skill.coolTime;
    }

    /// <summary>The match runs already.</summary>
    public void ResumeSkills(float secondsAgo, float matchTime)
    {
        foreach (var skill in skills) skill.Resume(secondsAgo, matchTime);
    }

    /// <summary>A text over the player that only this client shows.</summary>
    public void LocalStamp(string text, bool isShortTime)
    {
        if (string.IsNullOrEmpty(text) || isDead || id == 0 && !TutorialSetup.isValid) return;
        // The text shows as long as this stamp would.
        AddStamp(StampContainer.instance.GetStampBaseId(isShortTime ? StampType.Search : StampType.Greeting), text);
    }

    /// <summary>Says which skill the player uses.</summary>
    public void LocalSkillStamp(SkillInfo skillInfo)
    {
        int stampId = StampIds.OfSkill + skillInfo.id;
        var row = StampContainer.instance.Get(stampId);
        if (!row.isValid || PlayerManager.instance?.selfPlayer?.data is not { } self) return;
        if (row.check_type == PlayerState.SecondSight && self.Has(PlayerStateMask.SecondSight)) return;
        AddStamp(stampId, string.Format(row.displayText, skillInfo.skillSetting.name));
    }

    private void SetupSkills(int userid)
    {
        if (RoomManager.instance?.startData is not { } start) return;
        if (IsLocalUser(userid)) Add(start.selfPlayerSkillList);
        else if (isBot && userid == start.botSkillUserID) Add(start.botPlayerSkillList);

        void Add(List<IngameMsgPackGen.SkillData> datas)
        {
            foreach (var data in datas) skills.Add(new SkillInfo(data));
        }
    }

    private void AddStamp(int stampId, string text)
    {
        StampScreenManager.instance?.stampManager?.AddStamp(id, new Stamp(id, stampId, text));
    }
}
