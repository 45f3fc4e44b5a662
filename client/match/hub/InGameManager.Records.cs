using cache;

namespace Game;

public partial class InGameManager
{
    /// <summary>The player who touched a gimmick, and the gimmick's kind.</summary>
    public struct TrapHitData
    {
        public int userID, gimmickID;
    }

    public class RecvDamageData
    {
        /// <summary>The player or the facility that was hit.</summary>
        public int selfID;

        public int botID;

        /// <summary>The health that remains.</summary>
        public int hp;

        public int damage, causeId;
        public DamageCauseType causeType;
    }

    public class RecvGenerateEnemyData
    {
        public int locationID;
        public RecvEnemyData[] enemyInfo;
    }

    public class RecvEnemyData
    {
        public int uniq_id, location_id;
        public EnemyStatus status;
        public EnemyPositionInfo posInfo;

        public struct EnemyStatus
        {
            public int hp;
        }

        public struct EnemyPositionInfo
        {
            public Vector3 pos, euler_angle, aim_pos;
        }
    }

    /// <summary>The enemies that this client is to move.</summary>
    public class RecvControllEnemyData
    {
        public List<int> ctrl_uniq_ids = new();
    }

    /// <summary>A change to a gimmick that no server made, as in the tutorial.</summary>
    public class RecvGimmickData
    {
        public int id, endurance, damage;
    }

    /// <summary>A weather event as the HUD shows it.</summary>
    public class GlobalEventInfo
    {
        public GlobalEventNoticeType noticeType;
        public GlobalEventType eventType;
        public List<GlobalEventParameterType> parameterType = new();

        /// <summary>In seconds.</summary>
        public int restTime;

        public bool isEnd;

        public bool IsIncludeParam(GlobalEventParameterType type) => !isEnd && parameterType.Contains(type);
    }

    /// <summary>Something that happens within a weather event, such as one bolt of lightning.</summary>
    public class GlobalSubEventInfo
    {
        public GlobalEventParameterType parameter_type;
        public List<int> parameter = new();
    }

    /// <summary>One line of a player's score.</summary>
    public class ScoreData
    {
        public int rank;
        public string scoreName;
        public ScoreAddPattern addPattern;
        public int count, addScore;

        public bool isViewCount => addPattern is ScoreAddPattern.DriftersDamage or ScoreAddPattern.DriftersWeakness or ScoreAddPattern.DriftersDeath
            or ScoreAddPattern.ResultDeath or ScoreAddPattern.ResultEscapeSuccessOther or ScoreAddPattern.ResultEscapeFailOther;
    }

    public class ResultPlayerInfo
    {
        public int userID;
        public RankColorType rank;
        public PlayerType type;

        /// <summary>Bits of <see cref="PlayerState"/>.</summary>
        public uint state;

        public List<ScoreData> scoreList = new();
        public int totalScore;
        public bool isMvp;
    }

    /// <summary>The rewards of this client's player for the match.</summary>
    public class ResultReward
    {
        public IngameResult result;

        /// <summary>Experience for the match, and the additions for the first and the second ad.</summary>
        public long normalRewardExp, adsRewardUpExp, adsRewardUpUpExp;

        public long totalExp;
        public int getMoney, getRareMoney;
        public List<RewardCommon> lvupReward = new();
        public ResultBeforeUserInfo before = new();
    }

    public class ResultValueData
    {
        public long getExp;
        public int getMoney, getRareMoney;
    }

    public class ResultBeforeUserInfo
    {
        public long exp;
        public int level;
        public RankColorType rank;
    }
}
