namespace Game;

public partial class InGamePlayerMonitorItem
{
    /// <summary>A player as the result screens show him.</summary>
    public class MonitorPlayerData
    {
        public int userID;
        public string userName = "";
        public int modelID;
        public bool isModelKira;
        public int score;
        public bool isPsychopath, isDead, isMVP;

        /// <summary>Sailed away on the raft.</summary>
        public bool isEscaped;

        public RankColorType rank;
        public int userTitleID;

        /// <summary>The event of the detail button. Without a name it keeps that of its template.</summary>
        public string buttonEventName = "";
        public int buttonEventID;

        public InGameManager.ResultPlayerInfo resultInfo;
    }
}
