namespace Game;

/// <summary>What a bot carries.</summary>
public class BotUserData : Inventory
{
    public BotUserData(int modelId) { }
}
