namespace Game;

// Hate for each player. It fades, unless it has grown to twice of what makes somebody the psychopath in the bot's eyes.
public partial class PlayerBehaviorBase
{
    private readonly IntKeyDictionary<int> psychopathHate = new(8);

    private float timer; // until hate fades by a step
    private int isReturnHomeValue; // 100: go home

    /// <summary>Such hate doesn't fade any more.</summary>
    public int fixedHateMax => 2 * botSettings.psychopathRegardHateValue;

    /// <summary>The raft has been hit so often that the bot goes to look.</summary>
    public bool isReturnHome => isReturnHomeValue == 100;

    public void ResetReturnHome() => isReturnHomeValue = 0;

    /// <summary>0 for everybody once the psychopath is gone: there is nobody left to suspect.</summary>
    public int GetPsychopathHate(int userId) => botSettings is null || PlayerManager.instance.isPsychopathGone ? 0 : psychopathHate[userId];

    /// <summary>The bot takes this player for the psychopath.</summary>
    public bool IsPsychopathRegard(int userId) => botSettings is not null && IsPsychopathRegardHateCheck(GetPsychopathHate(userId));

    public bool IsPsychopathRegardHateCheck(int hate) => hate >= botSettings.psychopathRegardHateValue;

    /// <param name="isLimited">The player is never taken for the psychopath afterwards. So one more call can calm the bot down.</param>
    public void AddBotHate(int userId, int value, bool isLimited)
    {
        int hate = psychopathHate[userId];
        if (value >= 0 && hate >= fixedHateMax) return;
        hate = int.Max(hate + value, 0);
        psychopathHate[userId] = isLimited ? int.Min(hate, botSettings.psychopathRegardHateValue - 1) : hate;
    }

    public void OnDamageShip(int damage)
    {
        if (isReturnHomeValue >= 100) return;
        isReturnHomeValue += damage + RandomNumbers.Range(0, 10);
        if (isReturnHomeValue >= RandomNumbers.Range(0, 50)) isReturnHomeValue = 100;
    }

    private void UpdateBotHate()
    {
        for (int i = 0; i < psychopathHate.list.count; i++)
        {
            ref int hate = ref psychopathHate.list.datas[i].value;
            if (hate < fixedHateMax) hate = int.Max(hate - botSettings.hateDownValue, 0);
        }
    }
}
