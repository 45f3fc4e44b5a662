/*
 * Writes a running account of a match through the given action. Look goes through the players in
 * each frame and tells blows and new stamps at once, by comparing health and stamp with those it
 * stored in the frame before. Along the way it builds one line about the raft and the players,
 * which is written only at every tenth second.
 */
using System.Text;

namespace Harness;

/// <summary>Tells a match as it goes: who is where, and who strikes or accuses whom.</summary>
public sealed class MatchDiary(Action<string> write)
{
    /// <summary>
    /// In seconds.
    /// </summary>
    private const int Interval = 10;

    /// <summary>
    /// By player id, as of the last look. A stamp is kept as one number, 0 for none.
    /// </summary>
    private readonly Dictionary<int, int> healths = [], stamps = [];

    /// <summary>To be called in every frame.</summary>
    public void Look(int frame)
    {
        string time = $"{frame / Runtime.FramesPerSecond / 60}:{frame / Runtime.FramesPerSecond % 60:00} ";
        var players = PlayerManager.instance.playerList.list;
        var all = new StringBuilder(time + $"raft {InGameManager.instance.repairGaugeProgress}%");
        for (int i = 0; i < players.count; i++)
        {
            var player = players.datas[i].value;
            if (player.chara == null) continue;
            // A player seen for the first time is only recorded. Healing is not told, but moves
            // the mark for the next blow.
            if (healths.TryGetValue(player.id, out int health) && player.data.hp < health)
                write($"{time}    {Attacker(player)} hits {Name(player)}: {health} to {player.data.hp}");
            healths[player.id] = player.data.hp;
            var stamp = StampScreenManager.instance?.stampManager is IStampDictionary shown ? shown.GetStamp(player.id) : null;
            // Packs stamp and target into one number: stamp 3 for player 7 becomes 3007. The stamp
            // for damage counts as silence, since blows are told already.
            int said = stamp is { stampId: > 0 } && stamp.stampId != PlayerManager.damageStampId ? stamp.stampId * 1000 + stamp.targetId : 0;
            // A stamp that stays on the screen is told once. When it goes, 0 is stored, so the
            // same stamp can be told again later.
            if (said != 0 && said != stamps.GetValueOrDefault(player.id))
                write($"{time}    {Name(player)} says {(stamp.targetId == 0 ? stamp.stampId.ToString() : Name(PlayerManager.instance.GetPlayer(stamp.targetId)))}");
            stamps[player.id] = said;
            var place = player.chara._position;
            // Without a botCtrl the player is this client's person, whose things are in
            // ItemManager.
            int pieces = player.botCtrl == null ? ItemManager.instance.GetInventoryCount() : player.botCtrl.behavior.itemCount;
            all.Append($" | {Name(player)} {State(player)} at {place.X:0},{place.Z:0} health {player.data.hp} inventory {pieces}");
            // From 100 on the bot takes him for the psychopath.
            foreach (var other in players)
                if (player.botCtrl != null && player.botCtrl.behavior.GetPsychopathHate(other.key) is > 0 and var hate) all.Append($" hates {Name(other.value)} {hate}");
        }
        // Frame 0 is written too.
        if (frame % (Interval * Runtime.FramesPerSecond) == 0) write(all.ToString());
    }

    /// <summary>
    /// A star marks the psychopath.
    /// </summary>
    private static string Name(PlayerManager.PlayerInfo player) => player is null ? "?" : PlayedMatch.NameOf(player.id) + (player.data.type == PlayerType.Psychopath ? "*" : "");

    /// <summary>
    /// The order matters: death and weakness go before the bot's own state, and a person without a
    /// bot has none to show. A bot in state Dead whose player is not dead yet is "struck".
    /// </summary>
    private static string State(PlayerManager.PlayerInfo player) =>
        player.isDead ? "dead" : player.chara.isWeakness ? "down" : player.botCtrl == null ? ""
        : player.botCtrl.botState == BotController.BotState.Dead ? "struck" : player.botCtrl.botState.ToString();

    /// <summary>
    /// Names the player who struck last, or the cause of the damage if it was no player or he can't
    /// be found.
    /// </summary>
    private static string Attacker(PlayerManager.PlayerInfo player) =>
        player.lastAttackerType == DamageCauseType.Player && PlayerManager.instance.GetPlayer(player.lastAttackerId) is { } attacker
            ? $"{Name(attacker)} ({State(attacker)})" : player.lastAttackerType.ToString();
}
