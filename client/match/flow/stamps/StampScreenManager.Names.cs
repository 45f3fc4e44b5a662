namespace Game;

// With second sight the player sees everybody from far above. Bubbles with their names tell who is where, also beyond the edge of the screen,
// and where he is himself.
public partial class StampScreenManager
{
    private readonly System.Collections.Generic.Dictionary<int, StampObject> names = [];

    /// <summary>Null without second sight.</summary>
    public StampObject GetName(int userId) => names.TryGetValue(userId, out var name) ? name : null;

    protected override void OnFrame()
    {
        bool isFromAbove = RenderManager.isValid && RenderManager.instance.isFromAbove;
        if (!isFromAbove && names.Count == 0 || stampScreen is not StampScreen screen) return;
        if (!isFromAbove || !PlayerManager.isValid)
        {
            foreach (var name in names.Values) screen.Return(name);
            names.Clear();
            return;
        }
        var players = PlayerManager.instance.playerList.list;
        for (int i = 0; i < players.count; i++)
        {
            var player = players.datas[i].value;
            bool isShown = names.TryGetValue(player.id, out var name);
            if (IsFound(player) == isShown) continue;
            if (!isShown) names.Add(player.id, screen.ShowName(player));
            else
            {
                screen.Return(name);
                names.Remove(player.id);
            }
        }
    }

    private static bool IsFound(PlayerManager.PlayerInfo player) =>
        player.chara != null
        && (player == PlayerManager.instance.selfPlayer || player.isAccusable && !player.isAboard && !player.chara.isStealth);
}
