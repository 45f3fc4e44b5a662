namespace Game;

public partial class PlayerBehaviorBase
{
    /// <summary>The chases of this client's bots, by the id of the bot.</summary>
    public static readonly IntKeyDictionary<PsychopathChaseInfo> chasePlayerDictionaly = new(8);

    /// <summary>A bot's claim to a chase. It runs out when the bot doesn't renew it.</summary>
    public struct PsychopathChaseInfo(int targetId)
    {
        private const float TIMER = 2;

        public int target_chara_id = targetId;
        public float timer = TIMER;

        internal static void CountDown(int botId, float seconds)
        {
            if (!chasePlayerDictionaly.TryGetValue(botId, out var claim)) return;
            claim.timer -= seconds;
            if (claim.timer > 0) chasePlayerDictionaly[botId] = claim;
            else chasePlayerDictionaly.Remove(botId);
        }
    }
}
