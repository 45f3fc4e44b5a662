/*
 * Reads the state of a running match from the game's managers and writes it into a dictionary,
 * where the key names a thing and the Fact holds a text, a number and how far that number may be
 * off. Look covers what clients share, and LookAtSelf covers what only the player's own client
 * knows. Both collect afresh at each call, so two results can be compared key by key, and a thing
 * that is missing on one side shows as a missing key. Values that drift between clients belong in
 * the number with a tolerance; whatever goes into the text is meant to match exactly.
 */
using Fact = (string Text, float Number, float Tolerance);

namespace Harness;

/// <summary>
/// Everything that a client shows of a match, as facts with names. Two clients must agree on all but their own players.
/// </summary>
public static class MatchSight
{
    /// <summary>
    /// Near is a distance along one axis, Soon is in seconds of cool time, and Touch is how close a
    /// player must stand to a thing to count as beside it.
    /// </summary>
    private const float Near = 2, Soon = 1.5f, Touch = 1.5f;

    /// <summary>
    /// Flags outside this mask are cut off before a state is written as text, so they can't make
    /// two clients differ. Adding a flag here affects both the player's own state and that of the
    /// others.
    /// </summary>
    public const PlayerStateMask States = PlayerStateMask.Dead | PlayerStateMask.Weakness | PlayerStateMask.Rest | PlayerStateMask.Poison | PlayerStateMask.Stun
        | PlayerStateMask.Stealth | PlayerStateMask.InvincibleDamage | PlayerStateMask.Disguise | PlayerStateMask.Anger | PlayerStateMask.AccessGimmick;

    /// <summary>What every client shows.</summary>
    public static Dictionary<string, Fact> Look(int[] except)
    {
        var facts = new Dictionary<string, Fact>();
        var players = PlayerManager.instance.playerList.list;
        // The keys in except are left out altogether, including their models and name plates.
        for (int i = 0; i < players.count; i++)
            if (!except.Contains(players.datas[i].key)) Look(players.datas[i].value, facts);
        var gimmicks = GimmickManager.instance.All.list;
        for (int i = 0; i < gimmicks.count; i++) Look(gimmicks.datas[i].value, facts);
        var items = ItemManager.instance.GetFieldItems().list;
        for (int i = 0; i < items.count; i++)
            facts[$"item {items.datas[i].key}"] = ($"{items.datas[i].value.itemID} at {Show(items.datas[i].value.Transform.Position)}", 0, 0);
        // A field may have no list of enemies yet, and a list may have gaps. Dead enemies give no
        // fact, so a body that only one client still has makes no difference.
        foreach (var field in EnemyManager.instance.GetAllEnemyFields())
            foreach (var enemy in field.enemys ?? [])
                if (enemy != null && !enemy.status.isDead) Look(enemy, facts);
        LookAtRaft(facts);
        LookAtHud(facts);
        return facts;
    }

    /// <summary>What the player knows about himself, with the same names as in <see cref="Referee"/>.</summary>
    public static Dictionary<string, Fact> LookAtSelf()
    {
        var facts = new Dictionary<string, Fact>();
        var self = PlayerManager.instance.selfPlayer;
        var hud = InGameTop.current;
        var items = ItemManager.instance;
        var skills = self.chara.GetSkillList();
        for (int i = 0; i < skills.count; i++)
        {
            var skill = skills.datas[i];
            // Once no uses are left, the cool time is written as 0, because it no longer decides
            // anything. The ring below follows the same rule.
            facts[$"own skill {skill.id}"] = ($"{skill.restUseCount} uses", skill.restUseCount == 0 ? 0 : skill.remainCoolTime, Soon);
            // The ring is a share of the whole cool time, so its tolerance is too: with a cool
            // time of 30 seconds, 1.5 seconds become 0.05.
            facts[$"ring of own skill {skill.id}"] = ("", skill.restUseCount == 0 ? 0 : skill.remainCoolTimeRate, Soon / skill.coolTime);
        }
        // Slots keep their order and an empty one is written as 0, as in "12 0 7", so the same
        // items in other slots count as different.
        facts["own bag"] = (string.Join(' ', Enumerable.Range(0, Inventory.itemSlotMax)
            .Select(slot => items.GetItem(slot) is { empty: false } item ? item.id : 0)), 0, 0);
        facts["own capsules"] = (string.Join(' ', Enumerable.Range(0, Inventory.capsuleSlotMax)
            .Select(slot => items.GetCapsule(slot) is { empty: false } capsule ? capsule.id : 0)), 0, 0);
        // Compares the weapon in the inventory and the one on the body separately. Numbers below
        // zero become 0, so that different ways to say "no weapon" agree.
        facts["own weapon"] = ($"{int.Max(items.equipmentManager.equipmentId, 0)} {int.Max(self.chara.equipmentId, 0)}", 0, 0);
        facts["own health"] = ($"of {self.data.hpMax}", self.data.hp, 0);
        facts["own pockets"] = ("", items.inventory.inventoryMax, 0);
        facts["own state"] = ($"{(PlayerStateMask)self.data.state & States}", 0, 0);
        facts["own gold ring"] = ($"{self.chara.safeTime > 0}", 0, 0);
        // Sorted, because the order in which the missions are listed carries no meaning here.
        facts["own missions"] = (string.Join(' ', InGameManager.instance.getScoreList.Order()), 0, 0);
        // The visible buttons are asked first; only when they are hidden does death tell a ghost
        // from someone aboard.
        facts["own controls"] = (hud.go_InFieldPlayerButtonRoot.ActiveSelf ? "ashore" : self.isDead ? "ghost" : "aboard", 0, 0);
        facts["own buffs"] = (ShowBuffs(self), 0, 0);
        if (hud.go_InFieldPlayerButtonRoot.ActiveSelf) AddPlace("own place", self.chara._position, Near, facts);
        return facts;
    }

    private static void Look(PlayerManager.PlayerInfo player, Dictionary<string, Fact> facts)
    {
        string who = $"player {player.id}";
        var body = player.chara;
        var plate = player.GetNamePlate();
        facts[who + " model"] = ($"{body.modelId} {body.model.Name}, shown {body.Owner.ActiveSelf}, own {player.controller.originalModelId}", 0, 0);
        // Whoever has begun to escape is compared by model alone; plate, health, state and place
        // are left out.
        if (player.data.escape_state != PlayerEscapeState.None) return;
        facts[who + " plate"] = (plate == null ? "none" : $"{plate.userName.Content} {plate.userName.Color}, job {plate.jobIcon.Owner.ActiveSelf}, "
            + $"capsules {plate.capsuleIcon.Owner.ActiveSelf} {plate.helpCapsuleIcon.Owner.ActiveSelf}, "
            + $"shown {plate.Owner.ActiveSelf}, at {plate.Transform.LocalPosition.Y:0.0}", 0, 0);
        // Health is compared in 120ths, rounded up, and may be one step off: 50 of 200 gives 30,
        // and 1 of 200 gives 1 rather than 0, so a player who is barely alive doesn't look dead.
        facts[who + " health"] = ("", MathF.Ceiling(player.data.hp * 120f / player.data.hpMax), 1);
        facts[who + " buffs"] = (ShowBuffs(player), 0, 0);
        facts[who + " state"] = ($"{(PlayerStateMask)player.data.state & States}, "
            + $"disguised {player.controller.isDisguise} as {player.controller.disguiseInfo.disguiseUserId}", 0, 0);
        facts[who + " weapon"] = ($"{int.Max(body.equipmentId, 0)}", 0, 0);
        if (body.isWeakness) facts[who + " time on the ground"] = ($"{body.deadGauge.Owner.ActiveSelf}", body.deadGauge.GetRemainValue(), 0.1f);
        if (player.id < 0 || body.isDead) AddPlace(who, body._position, Near, facts); // others may walk through trees here
    }

    private static void Look(Gimmick gimmick, Dictionary<string, Fact> facts)
    {
        if (gimmick.gimmickContainerKey == GimmickIds.Mine) return; // only who has buried it sees it
        var shown = gimmick.gimmickObject;
        // A thing that appears beside a player is solid only once he has stepped aside. On a client that returns, all things have just appeared.
        bool isSolid = shown.isValid || PlayerManager.instance.playerList.list.Any(one =>
            one.value.chara is var player && player != null && Vector3.Distance(player._position, shown.Transform.Position) < Touch);
        // A 0 in the list is a free place. The rest stay in their order, which therefore counts in
        // the text below.
        var users = gimmick.accessUserIdList.Where(static user => user != 0).ToArray();
        // The remaining time of access is written only while somebody uses the thing; otherwise a
        // leftover value could differ between clients.
        facts[$"gimmick {gimmick.id}"] = ($"{gimmick.gimmickContainerKey}, endurance {gimmick.endurance}, seen {shown.visible}, solid {isSolid}, "
            + $"at {Show(shown.Transform.Position)}, used by [{string.Join(' ', users)}], waits for {(users.Length > 0 ? gimmick.remainAccessNum : 0)}", 0, 0);
        if (shown.destroyTimeGauge != null) facts[$"gimmick {gimmick.id} time over"] = ("", shown.destroyTimeGauge.nowRate, 0.1f);
    }

    private static void Look(EnemyModelBase enemy, Dictionary<string, Fact> facts)
    {
        facts[$"enemy {enemy.enemyUniqID}"] = (enemy.Owner.Name, enemy.status.hp, 0);
        // Enemies may be 5 apart on each axis, more than players.
        AddPlace($"enemy {enemy.enemyUniqID}", enemy._position, Near * 2.5f, facts);
    }

    private static void LookAtRaft(Dictionary<string, Fact> facts)
    {
        var (raft, boat) = (FacilityManager.instance.GetFacilityObject(FacilityType.Raft), InGameManager.instance.boatObject);
        // One digit for each object in order, such as "1101"; a missing object counts as 0, like a
        // hidden one.
        string parts = string.Concat(raft.activateObjectsOfState.Select(static part => part != null && part.ActiveSelf ? 1 : 0));
        facts["raft"] = ($"{raft.facilityState} {parts}, boat {boat.state} {boat.effectRoot.Owner.ActiveSelf}, "
            + $"to board {raft.gimmickObjectUniqID != 0}, bonus {raft.bonusInfo.remainTime > 0}", InGameManager.instance.repairGaugeProgress, 0);
    }

    private static void LookAtHud(Dictionary<string, Fact> facts)
    {
        var (match, hud) = (InGameManager.instance, InGameTop.current);
        facts["clock"] = ("", hud.ingametopRemainTime, 1);
        facts["quest"] = ($"{match.questProgress} {hud.repairGauge.txt_Points.Content}", hud.repairGauge.currentStackPoint, 0);
        // Weather that is only announced, or already over, gives an empty text. The key is there
        // in either case.
        facts["weather"] = (match.globalEventData is { isEnd: false, noticeType: GlobalEventNoticeType.Occur } weather
            ? $"{weather.eventType} {string.Join(' ', weather.parameterType)}" : "", 0, 0);
    }

    /// <summary>
    /// Sorted by id, so the order of arrival of different buffs doesn't matter. The end time is
    /// part of the text, rounded to a tenth, and so has no tolerance.
    /// </summary>
    private static string ShowBuffs(PlayerManager.PlayerInfo player) =>
        string.Join(", ", player.buffList.Where(static buff => !IsSecret(buff)).OrderBy(static buff => buff.info.buffid)
            .Select(static buff => $"{buff.info.buffid} until {buff.endTime:0.0}, effect {buff.fx != null}"));

    /// <summary>
    /// Looks at the first parameter only. Buffs of these two types are left out of the player's own
    /// facts as well as those of others.
    /// </summary>
    private static bool IsSecret(Game.Buff buff) => BuffContainer.instance.Get(buff.info.buffid).param1_type(0) is BuffParamType.StatusSecondSight or BuffParamType.StatusDisguise;

    /// <summary>
    /// Height is left out, and the two axes are judged apart: with a tolerance of 2, a body that is
    /// 1.9 off on both is still within it, though about 2.7 away.
    /// </summary>
    private static void AddPlace(string what, Vector3 place, float tolerance, Dictionary<string, Fact> facts)
    {
        facts[what + " x"] = ("", place.X, tolerance);
        facts[what + " z"] = ("", place.Z, tolerance);
    }

    /// <summary>
    /// Exact to a tenth and without tolerance, so use it for things that stay where they are; for
    /// what moves there is AddPlace.
    /// </summary>
    private static string Show(Vector3 place) => $"{place.X:0.0}, {place.Z:0.0}";
}
