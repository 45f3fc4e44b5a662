namespace Game;

// The stamps that the bot sends.
public partial class BotController
{
    private int delayedStampUserID; // whose name is about to be said

    // Too furious to talk, or hidden: its bubble would follow it and give it away.
    private bool isSilent => playerObject.isAnger || playerObject.isStealth;

    /// <summary>What the bot says now is heard at once.</summary>
    public bool isFreeToSpeak => !isSilent && sendStampManager.isValidSend;

    public void SendStamp(int stampId)
    {
        if (!isSilent) sendStampManager.SendStamp(stampId, 0, playerObject.isDead);
    }

    public void SendNameStamp(int userId)
    {
        if (userId != playerUniqID && !isSilent) sendStampManager.SendNameStamp(userId, playerObject.isDead);
    }

    /// <summary>Says a name a moment later, as a person would.</summary>
    public void RandomDelaySendNameStamp(int userId, bool isShort)
    {
        // A chase asks for this in every frame. A bot aboard the raft rests.
        if (delayedStampUserID == userId || !Owner.Active) return;
        delayedStampUserID = userId;
        Run(_DelaySendNameStamp(userId, isShort));
    }

    /// <summary>Somebody has called this bot's name: it may call back.</summary>
    public void CheckReply(int senderUserId)
    {
        int named = sendStampManager.oldSendUserID;
        sendStampManager.ResetOldSendUserID();
        if (senderUserId == named || remainTime < 0) return;
        if (botSetting.IsReplyCondition(remainTime, ingameTopPage.GetRepairProgress())) SendNameStamp(senderUserId);
    }

    /// <summary>A bot that boards the raft no longer says the name that it was about to say.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        delayedStampUserID = 0;
    }

    private IEnumerator _DelaySendNameStamp(int userId, bool isShort)
    {
        yield return Wait.Seconds(RandomNumbers.Range(0.5f, isShort ? 0.75f : 1.5f));
        if (delayedStampUserID == userId) delayedStampUserID = 0;
        SendNameStamp(userId);
    }

    /// <summary>Keeps a while between two stamps of the bot. A call that has to wait comes later; only the newest waits.</summary>
    public class SendStampManager(int selfUserID, float sendIntervalBaseTime)
    {
        private const float REPLY_MEMORY_INTERVAL_TIME = 2;

        private float sendInterval, replyMemoryInterval;
        private int reserveStampID, reserveUserID;

        /// <summary>The player that the bot named last; 0 for nobody.</summary>
        public int oldSendUserID { get; private set; }

        public bool isValidSend => !isStampShown && sendInterval == 0;

        // A call at a chest shows for long. A name may take its place.
        private bool isStampShown => StampScreenManager.instance?.stampManager is IStampDictionary stamps
            && stamps.GetStamp(selfUserID) is { stampId: > 0 and not StampIds.HelpAtChest };

        /// <param name="userId">Whom it names; 0 for nobody.</param>
        public void SendStamp(int stampId, int userId, bool isDead)
        {
            if (isValidSend && !isDead)
            {
                _SendStamp(stampId, userId);
                return;
            }
            (reserveStampID, reserveUserID) = (stampId, userId);
            if (isDead || sendInterval <= 0) sendInterval = 0.01f;
        }

        public void SendNameStamp(int userId, bool isDead) => SendStamp(StampContainer.instance.GetStampBaseId(StampType.Name), userId, isDead);

        public void ResetOldSendUserID() => oldSendUserID = 0;

        /// <summary>Runs in each frame while the bot lives and may speak.</summary>
        public void Update()
        {
            replyMemoryInterval = float.Max(replyMemoryInterval - Time.Delta, 0);
            if (replyMemoryInterval == 0) oldSendUserID = 0;
            if (sendInterval <= 0 || isStampShown) return;
            sendInterval = float.Max(sendInterval - Time.Delta, 0);
            if (sendInterval > 0 || reserveStampID == 0) return;
            int stampId = reserveStampID;
            reserveStampID = 0;
            _SendStamp(stampId, reserveUserID);
        }

        private void _SendStamp(int stampId, int userId)
        {
            if (userId != 0 && (PlayerManager.instance.isPsychopathGone || PlayerManager.instance.GetPlayer(userId) is { isDead: true })) return;
            oldSendUserID = userId;
            replyMemoryInterval = REPLY_MEMORY_INTERVAL_TIME;
            sendInterval = sendIntervalBaseTime;
            InGameManager.instance.SendUseStamp(selfUserID, PlayerManager.instance.IsBot(selfUserID), stampId, userId);
        }
    }
}
