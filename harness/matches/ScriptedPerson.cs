/*
 * Steers the client's own character through the stick and attack button of PlayerInput, and sends
 * other actions as requests to InGameManager. Play runs in every frame: it puts the navigation
 * agent on the character, notes new blows, lets Decide choose what to do every quarter of a
 * second, and turns the outcome into stick and button. Decide goes down a list of cases and stops
 * at the first that applies, using GoTo for a path and Strike for a blow. The agent only finds the
 * way: its velocity is read for a direction, while the stick moves the character.
 */
namespace Harness;

/// <summary>
/// Plays the client's own character about as well as a person who has just learnt the game: gathers nearby materials, carries
/// it home, strikes back at whom he suspects, and boards the raft. It uses the stick and the buttons. In his first matches he mostly
/// looks around.
/// </summary>
public sealed class ScriptedPerson
{
    private const int AgentKind = 99, SuspiciousBlows = 2;
    private const float Reach = 1.5f, DecisionTime = 0.25f, SurfaceTime = 2, Patience = 15, Anger = 4, StuckTime = 5;

    // A beginner acts for so many seconds, then looks around for the rest of the turn.
    private const float BeginnersTurn = 9, BeginnersWork = 2;

    private readonly NavigationSurface surface;
    private readonly NavigationAgent agent;
    /// <summary>
    /// Until when an id is left alone. Items and gimmicks share this table, as they share aim.
    /// </summary>
    private readonly Dictionary<int, float> givenUp = [];
    private readonly Dictionary<int, int> blows = []; // taken from each player

    /// <summary>
    /// Both start at zero, so the first frame builds the ground and decides at once.
    /// </summary>
    private float nextDecision, nextSurface;
    private Vector3 heading;
    private bool isStriking;
    /// <summary>
    /// The id that Keeps is timing, and the health seen in the last frame.
    /// </summary>
    private int aim, health;
    /// <summary>
    /// Minus infinity makes the time since the last wound infinite, so there is no anger before the
    /// first one.
    /// </summary>
    private float aimSince, hurtAt = float.NegativeInfinity;

    // Where he stands, since when, and until when he walks inland because he was stuck
    private Vector3 standing;
    private float standingSince, freeUntil;

    public ScriptedPerson()
    {
        // The list of agent types is static and outlives this person, so the next one in the same
        // program finds the type already there.
        if (!Navigation.AgentTypes.Exists(static type => type.Id == AgentKind)) Navigation.AgentTypes.Add(new AgentType(AgentKind, "Person"));
        surface = new SceneObject("PersonsGround").Add<NavigationSurface>();
        surface.AgentType = AgentKind;
        surface.Size = new Vector3(70, 10, 50);
        surface.LayerMask = 1;
        // Play normalizes the agent's velocity, so its speed does not set the walking pace. The
        // high acceleration lets the direction turn quickly with the path.
        agent = new SceneObject("PersonsWay").Add<NavigationAgent>();
        agent.AgentType = AgentKind;
        agent.Speed = 3;
        agent.Acceleration = 99;
    }

    private static PlayerManager.PlayerInfo Self => PlayerManager.instance.selfPlayer;
    private static InGameManager Match => InGameManager.instance;
    private static Vector3 Here => Self.chara._position;

    /// <summary>To be called in every frame.</summary>
    public void Play()
    {
        if (Self is not { isDead: false } || Self.chara == null || Match.questProgress > QuestProgress.StandbyEscape) return;
        agent.Transform.Position = Here;
        if (Time.Now >= nextSurface)
        {
            nextSurface = Time.Now + SurfaceTime;
            surface.Build();
        }
        // Health starts at zero, so the first frame does not pass for a wound. Any loss renews
        // hurtAt, but only one caused by a player adds to blows.
        if (Self.data.hp < health)
        {
            hurtAt = Time.Now;
            if (Self.lastAttackerType == DamageCauseType.Player) blows[Self.lastAttackerId] = blows.GetValueOrDefault(Self.lastAttackerId) + 1;
        }
        health = Self.data.hp;
        if (Time.Now >= nextDecision)
        {
            nextDecision = Time.Now + DecisionTime;
            // A strike lasts only if Decide asks for it again. Otherwise the button, which is
            // pressed in every frame of a strike, is let go here, once.
            bool wasStriking = isStriking;
            isStriking = false;
            Decide();
            if (wasStriking && !isStriking) PlayerInput.instance.OnAtkButtonUp();
        }
        if (isStriking) PlayerInput.instance.OnAtkButtonDown();
        // Striking counts as moving, since he stays in one place for it on purpose. After 5
        // seconds within half a unit of one spot he walks towards the origin of the world for a
        // second, and the clock starts afresh.
        if (isStriking || Vector3.Distance(Here, standing) > 0.5f) (standing, standingSince) = (Here, Time.Now);
        if (Time.Now - standingSince > StuckTime) (standingSince, freeUntil) = (Time.Now, Time.Now + 1);
        // Getting free comes first, then the path, then the heading that Strike has set.
        var way = Time.Now < freeUntil ? -Here with { Y = 0 } : agent.HasPath ? agent.Velocity with { Y = 0 } : heading;
        // The stick is relative to the camera, so the camera's yaw is taken out of the direction
        // in the world.
        float yaw = RenderManager.instance.mainCameraTransform.Euler.Y;
        PlayerInput.instance.onInputMove(Vector3.Transform(Vectors.Normalize(way), Rotation3.AngleAxis(-yaw, Vector3.UnitY)));
    }

    private void Decide()
    {
        var raft = FacilityManager.instance.GetFacilityObject(FacilityType.Raft);
        if (Self.chara.isWeakness)
        {
            // While he is down himself, he makes for the nearest player who is on his feet,
            // whichever side that one is on.
            if (FindNearest(Players(static player => !player.chara.isWeakness), out var helper)) GoTo(helper.chara._position);
            return;
        }
        if (Match.questProgress == QuestProgress.StandbyEscape)
        {
            if (GoTo(raft.escapePos, 2)) Match.SendOperationEscapeGimick(Self.id, false, isReady: true);
            return;
        }
        // A single blow may have been meant for somebody else.
        if (Time.Now - hurtAt < Anger && Self.lastAttackerType == DamageCauseType.Player && blows.GetValueOrDefault(Self.lastAttackerId) >= SuspiciousBlows
            && PlayerManager.instance.GetPlayer(Self.lastAttackerId) is { isDead: false, chara.isWeakness: false } attacker && Distance(attacker.chara._position) < 4)
        {
            // Blows are never forgotten, but anger passes. After a first blow at second 10 he does
            // nothing; after a second one from the same player at 60 he strikes back until 64, as
            // long as that player is nearer than 4. A new wound prolongs this.
            if (GoTo(attacker.chara._position, Reach)) Strike(attacker.chara._position);
            return;
        }
        // Time is cut into turns of 9 seconds: at second 19 the remainder is 1 and he acts, at 22
        // it is 4 and he drops his path.
        if (UserManager.instance.IsShowBeginnerMark(UserManager.instance.userInfo.level) && Time.Now % BeginnersTurn > BeginnersWork)
        {
            agent.ResetPath();
            return;
        }
        var inventory = ItemManager.instance.inventory;
        // What he carries besides food. With room for 4, 2 pieces and 2 foods make him drop a
        // food, while 3 pieces and 1 food are carried home as they are.
        int pieces = inventory.ItemCount - inventory.itemSlots.Count(IsFood);
        // Drops food that he has picked up in passing, if it leaves too little room for pieces.
        if (inventory.isFullSlot && pieces <= inventory.inventoryMax / 2) Match.SendPutItem(Self.id, false, Array.FindIndex(inventory.itemSlots, IsFood));
        // Near the end even a single piece is brought home, without waiting for a full load.
        if (inventory.isFullSlot || pieces > 0 && InGameTop.current.ingametopRemainTime < 40)
        {
            if (GoTo(raft.iconPos, 2)) Match.SendRepairFacility(Self.id, false);
            return;
        }
        // Whoever has struck him twice is left lying, and so is anybody 10 or more away.
        if (FindNearest(Players(player => player.chara.isWeakness && blows.GetValueOrDefault(player.id) < SuspiciousBlows), out var fallen)
            && Distance(fallen.chara._position) < 10)
        {
            if (GoTo(fallen.chara._position, Reach)) Match.SendStartRecover(Self.id, false, fallen.id);
            return;
        }
        if (FindItem() is { } item)
        {
            if (GoTo(item.Transform.Position, 1)) Match.SendGetItem(Self.id, false, item.uniqID);
        }
        else if (FindMaterial() is { } gimmick && GoTo(gimmick.gimmickObject._position, Reach)) Strike(gimmick.gimmickObject._position);
    }

    private static bool IsFood(ItemSlot slot) => !slot.empty && ItemContainer.instance.Get(slot.id).IsFood();

    private FieldItemObject FindItem()
    {
        var all = ItemManager.instance.GetFieldItems().list;
        FieldItemObject found = null;
        // Starts as the limit, so nothing 6 or more away is considered, and shrinks with each
        // better find.
        float nearest = 6;
        for (int i = 0; i < all.count; i++)
        {
            var item = all.datas[i].value;
            var row = ItemContainer.instance.Get(item.itemID);
            // Equipment is wanted only while he has none; other things are wanted unless they are
            // food.
            bool isWanted = row.type == ItemType.Equip ? Self.chara.equipmentId <= 0 : !row.IsFood();
            if (!isWanted || !item.Owner.Active || IsGivenUp(item.uniqID) || Distance(item.Transform.Position) >= nearest) continue;
            (found, nearest) = (item, Distance(item.Transform.Position));
        }
        // Keeps is asked about the final choice alone, because asking moves aim and restarts its
        // clock. Asked for each candidate in the loop, it would never run out of patience.
        return found == null || !Keeps(found.uniqID) ? null : found;
    }

    private Gimmick FindMaterial()
    {
        var all = GimmickManager.instance.All.list;
        Gimmick found = null;
        float nearest = float.MaxValue;
        for (int i = 0; i < all.count; i++)
        {
            var gimmick = all.datas[i].value;
            if (gimmick.gimmickObject == null || gimmick.gimmickType != GimmickType.MaterialDrop || gimmick.endurance <= 0 || IsGivenUp(gimmick.id)) continue;
            if (GimmickContainer.instance.Get(gimmick.gimmickContainerKey).accessNum > 0) continue;
            float distance = Distance(gimmick.gimmickObject._position);
            // Two players who strike the same gimmick also hit each other.
            if (distance < nearest && !Players(player => Vector3.Distance(player.chara._position, gimmick.gimmickObject._position) < 2.5f).Any())
                (found, nearest) = (gimmick, distance);
        }
        return found is null || !Keeps(found.id) ? null : found;
    }

    /// <summary>False once the person has tried for too long to reach or break it.</summary>
    private bool Keeps(int id)
    {
        // An aim taken up at second 100 is kept until 115 and then left alone until 135. Changing
        // to another id starts the 15 seconds afresh.
        if (aim != id) (aim, aimSince) = (id, Time.Now);
        if (Time.Now - aimSince < Patience) return true;
        givenUp[id] = Time.Now + 20;
        return false;
    }

    private bool IsGivenUp(int id) => givenUp.TryGetValue(id, out float until) && Time.Now < until;

    /// <summary>
    /// Goes through the five places of a match and leaves out the dead, empty places and himself.
    /// </summary>
    private static IEnumerable<PlayerManager.PlayerInfo> Players(Predicate<PlayerManager.PlayerInfo> isWanted)
    {
        for (int i = 0; i < 5; i++)
            if (PlayerManager.instance.GetPlayerForIndex(i) is { isDead: false } player && player != Self && isWanted(player)) yield return player;
    }

    /// <summary>
    /// MinBy gives null for an empty sequence of objects, which becomes false here.
    /// </summary>
    private static bool FindNearest(IEnumerable<PlayerManager.PlayerInfo> players, out PlayerManager.PlayerInfo nearest) =>
        (nearest = players.MinBy(static player => Distance(player.chara._position))) is not null;

    private static float Distance(Vector3 place) => Vector3.Distance(Here, place);

    /// <summary>Walks towards a place. True when the person has arrived.</summary>
    private bool GoTo(Vector3 place, float near = 0.5f)
    {
        bool isThere = Distance(place) <= near;
        if (isThere) agent.ResetPath();
        else agent.SetDestination(place);
        // Cleared so that he stands still once he has arrived. Strike has to come after GoTo, or
        // the heading it sets is lost.
        heading = Vector3.Zero;
        return isThere;
    }

    private void Strike(Vector3 place)
    {
        isStriking = true;
        heading = (place - Here) with { Y = 0 };
    }
}
