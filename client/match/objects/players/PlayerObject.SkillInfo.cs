namespace Game;

public partial class PlayerObject
{
    /// <summary>A skill that a player has got.</summary>
    public class SkillInfo
    {
        /// <summary>0 for a skill without a motion.</summary>
        public readonly int animStateID;

        public readonly SkillContainer.Access skillSetting;

        /// <summary>Seconds until it is ready.</summary>
        public float remainCoolTime;

        /// <summary>-1 for any number.</summary>
        public int restUseCount;

        private EffectCtrl effect;

        // The server's record goes back to its pool.
        public SkillInfo(IngameMsgPackGen.SkillData skillData)
        {
            id = skillData.skillid;
            uniqID = skillData.skill_uniqid;
            coolTime = skillData.cool_time;
            restUseCount = skillData.rest_use_count;
            skillSetting = SkillContainer.instance.Get(id);
            if (skillSetting.isValid) animStateID = skillSetting.GetMotionHash();
        }

        /// <summary>The skill's row in its table.</summary>
        public int id { get; }

        /// <summary>The server's id for this skill of this player.</summary>
        public int uniqID { get; }

        /// <summary>Seconds of the whole wait.</summary>
        public float coolTime { get; private set; }

        /// <summary>The share of the wait that is left: 1 after the use, 0 when it is ready.</summary>
        public float remainCoolTimeRate => coolTime > 0 ? remainCoolTime / coolTime : 0;

        /// <summary>Some skills help only those who are down, most only those who stand.</summary>
        public bool IsFor(bool isDown) => skillSetting.use_condition switch
        {
            SkillUseCondition.Weakness => isDown,
            SkillUseCondition.Normal => !isDown,
            _ => true,
        };

        public void OnUse(float nextCoolTime, int restUseCount)
        {
            coolTime = nextCoolTime;
            remainCoolTime = nextCoolTime;
            this.restUseCount = restUseCount;
        }

        /// <summary>
        /// Continues the wait of a player who has returned. The server told the rest of it some seconds ago. The first wait began with the
        /// match and may be shorter than the table says.
        /// </summary>
        /// <param name="matchTime">Seconds since the match began.</param>
        public void Resume(float secondsAgo, float matchTime)
        {
            remainCoolTime = float.Max(coolTime - secondsAgo, 0);
            if (skillSetting.isValid) coolTime = float.Min(matchTime + remainCoolTime, skillSetting.cool_time);
        }

        /// <summary>The effect of using it; the one that still plays, if there is one.</summary>
        public EffectCtrl CreateUseEffect(Transform parent)
        {
            if (effect != null && effect.isPlaying) return effect;
            string name = skillSetting.isValid ? skillSetting.GetEffectName() : "";
            return name == "" || !EffectManager.isValid ? null : effect = EffectManager.instance.Create(name, parent);
        }

        public void Update(float deltaTime)
        {
            if (restUseCount != 0 && remainCoolTime > 0) remainCoolTime = float.Max(remainCoolTime - deltaTime, 0);
        }
    }
}
