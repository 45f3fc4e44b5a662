namespace Game;

/// <summary>The player's stamps: one for the name of each other player, and a call for help.</summary>
public partial class StampListUI : Component
{
    [Saved] public StampObject[] playerStamps = [];
    [Saved] public StampObject helpStamp;
    [Saved] public AssetLoader loader;

    public void Initialize()
    {
        var stamps = StampContainer.instance;
        foreach (var button in playerStamps) button.SetActive(false);
        var players = new List<PlayerManager.PlayerInfo>();
        PlayerManager.instance.GetAllPlayer(players);
        int next = 0, nameIcon = stamps.Get(stamps.GetStampBaseId(StampType.Name)).iconid;
        for (int i = 0; i < players.count && next < playerStamps.Length; i++)
        {
            int id = players.datas[i].id;
            if (id == UserManager.instance.userId) continue;
            playerStamps[next].SetActive(true);
            playerStamps[next++].Initialize(nameIcon, id, loader, HudEvents.NameStamp, id, "");
        }
        int help = stamps.GetStampBaseId(StampType.Relief);
        var row = stamps.Get(help);
        helpStamp.Initialize(row.iconid, 0, loader, HudEvents.Stamp, help, row.displayText);
    }

    /// <summary>A fallen player can still call for help. The names of those who are dead or away are pale, too.</summary>
    public void UpdateUI(bool isInvalid, bool isWeakness, bool isDead, bool isAnger)
    {
        foreach (var button in playerStamps)
        {
            bool isGone = PlayerManager.instance.GetPlayer(button.btn.clickEventID) is { isAccusable: false };
            button.UpdateUI(isInvalid || isGone, isWeakness, isDead, isAnger);
        }
        helpStamp.UpdateUI(isInvalid, false, isDead, isAnger);
    }

    /// <summary>One stamp alone, with a text of its own.</summary>
    public void Tutorial(string text)
    {
        for (int i = 0; i < playerStamps.Length; i++) playerStamps[i].SetActive(i == 0);
        var stamps = StampContainer.instance;
        playerStamps[0].Initialize(stamps.Get(stamps.GetStampBaseId(StampType.Name)).iconid, 0, loader, HudEvents.NameStamp, 0, text);
    }
}
