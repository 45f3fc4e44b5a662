namespace Game;

public partial class PlayerObject
{
    /// <summary>A skill that a player has got.</summary>
    public class SkillInfo
    {
        public readonly IngameMsgPackGen.SkillData skillData;
        public readonly SkillContainer.Access skillSetting;

        /// <summary>0 for a skill without a motion.</summary>
        public readonly int animStateID;

        /// <summary>Seconds until it is ready.</summary>
        public float remainCoolTime;

        /// <summary>-1 for any number.</summary>
        public int restUseCount;
        public EffectCtrl effect;

        public SkillInfo(IngameMsgPackGen.SkillData skillData) => this.skillData = skillData;

        public int id => skillData.skillid;
        public int uniqID => skillData.skill_uniqid;
        public float coolTime => skillData.cool_time;
        public float remainCoolTimeRate => remainCoolTime / coolTime;

        public void OnUse(float nextCoolTime, int restUseCount) { }
        public EffectCtrl CreateUseEffect(Transform parent) => default;
        public void Update(float deltaTime) { }
    }
}
