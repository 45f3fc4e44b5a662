namespace Game;

// In the first two battles of a new player the psychopath strikes early, in short hunts. Between them he works like everybody else.
public partial class PlayerBehaviorBase
{
    private int hunts, preyUserID, healthBeforeHunt;
    private float huntEnd, nextHunt, retreatEnd;

    /// <summary>He has been struck too hard, and runs.</summary>
    public bool isRetreating => Time.Now < retreatEnd;

    /// <summary>
    /// The player whom he hunts; null between two hunts. A hunt ends when the player is down or has kept away for long enough, or when
    /// the others have driven the psychopath off.
    /// </summary>
    public PlayerManager.PlayerInfo FindPrey()
    {
        if (InGameManager.instance.remainTime > botSettings.huntStartRemainTime || Time.Now < nextHunt) return null;
        int health = PlayerManager.instance.GetPlayer(player.id)?.data.hp ?? 0;
        if (preyUserID == 0)
        {
            preyUserID = ChoosePrey();
            (huntEnd, healthBeforeHunt) = (Time.Now + botSettings.huntLongest, health);
        }
        bool isDrivenOff = healthBeforeHunt - health >= botSettings.huntBearableDamage;
        if (!isDrivenOff && Time.Now < huntEnd && FindStanding(preyUserID) is { } prey) return prey;
        if (isDrivenOff) retreatEnd = Time.Now + botSettings.huntRetreatTime;
        (preyUserID, nextHunt) = (0, Time.Now + botSettings.huntInterval);
        hunts++;
        return null;
    }

    /// <summary>Bots and people take turns: the nearest of them.</summary>
    private int ChoosePrey()
    {
        bool isBotsTurn = hunts % 2 == 0;
        return FindNearest(isBotsTurn) is var prey and not 0 ? prey : FindNearest(!isBotsTurn);
    }

    private int FindNearest(bool isBot)
    {
        var (found, least) = (0, float.MaxValue);
        for (int i = 0; i < mostPlayers; i++)
        {
            if (GetStanding(i) is not { } other || PlayerManager.instance.IsBot(other.id) != isBot) continue;
            float distance = Vector3.Distance(other.chara._position, player._position);
            if (distance < least) (found, least) = (other.id, distance);
        }
        return found;
    }

    private PlayerManager.PlayerInfo FindStanding(int userId)
    {
        for (int i = 0; i < mostPlayers; i++)
            if (GetStanding(i) is { } other && other.id == userId) return other;
        return null;
    }
}
