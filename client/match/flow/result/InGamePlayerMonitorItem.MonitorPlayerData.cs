namespace Game;

public partial class InGamePlayerMonitorItem
{
    public enum Mood { None, Cheers, Boasts, Sad }

    /// <summary>A player as the result screens show him.</summary>
    public class MonitorPlayerData
    {
        public int userID;
        public string userName = "";
        public int modelID;
        public bool isModelKira;
        public int score;

        /// <summary>False for those who still play when somebody leaves: he doesn't learn how they do.</summary>
        public bool isScoreKnown = true;
        public bool isPsychopath, isDead, isMVP;

        /// <summary>Sailed away on the raft.</summary>
        public bool isEscaped;

        /// <summary>Shows what the match was for him.</summary>
        public Mood mood;
        public RankColorType rank;
        public int userTitleID;

        /// <summary>The event of the detail button. Without a name it keeps that of its template.</summary>
        public string buttonEventName = "";
        public int buttonEventID;

        public InGameManager.ResultPlayerInfo resultInfo;
    }
}
