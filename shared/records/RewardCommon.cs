namespace cache;

/// <summary>Anything a player can be given: presents, prizes, bonuses, what a sale brings in.</summary>
public class RewardCommon
{
    public RewardType type;
    public int id; // which one of that kind: an item, a character, a title ...
    public int num;
    public int param1;
    public int param2;
    public int param3;
}
