using Kyv;
using Servers.Matches;

namespace Harness;

/// <summary>What players see and do in a match, each as his own client could. Bots act through the client that runs them.</summary>
public abstract class MatchPlay
{
    protected const float Step = 0.1f;

    public Stage Stage { get; protected init; }
    public double Now { get; protected set; } = 1_700_000_000;
    public double BeganAt { get; protected set; }
    public abstract bool IsOver { get; }

    /// <summary>What the client that plays somebody knows.</summary>
    public abstract MatchView ViewOf(int id);

    /// <summary>Sends a request as that client would.</summary>
    public abstract void Ask<T>(int id, Action<T> fill = null, int ownerId = 0) where T : IPacketData, new();

    public abstract void Wait(double seconds);

    /// <summary>The place in front of the raft.</summary>
    public Vector3 Home => Stage.Before(Stage.Raft.Position, Stage.Raft.Turn.Y, 2);

    // ---- What players see

    /// <summary>A player as his own client knows him.</summary>
    public IngameMsgPackGen.PlayerData Player(int id) => ViewOf(id).Players[id];
    public Vector3 PositionOf(int id) => Player(id).transform.pos;

    /// <summary>What a player carries, as his client knows it.</summary>
    public PlayerMsgPackGen.InventoryUpdateNotice Inventory(int id) => ViewOf(id).Inventories[id];
    public int[] Items(int id) => [.. Inventory(id).inventory.Select(item => item.itemid)];

    public bool Is(int id, PlayerState state) => (Player(id).state & 1u << (int)state) != 0;

    public int Nearest(int id, int kind) =>
        ViewOf(id).Gimmicks.Where(gimmick => gimmick.Value.Kind == kind).MinBy(gimmick => Vector3.Distance(gimmick.Value.Position, PositionOf(id))).Key;

    // ---- What players do

    public void Move(int id, Vector3 to) => Ask<PlayerMsgPackGen.Move>(id, move => (move.target.transform.pos, move.state) = (to, 2));

    /// <summary>Walks a player to a place in a straight line.</summary>
    public void Walk(int id, Vector3 to)
    {
        const float speed = 3;
        for (var at = PositionOf(id); at != to; Wait(Step))
        {
            if (IsOver) throw new InvalidOperationException("The match is over.");
            float rest = Vector3.Distance(at, to);
            at = rest <= speed * Step ? to : at + (to - at) / rest * speed * Step;
            Move(id, at);
        }
    }

    /// <summary>Swings the weapon, and waits until the next blow is possible. The hit is reported meanwhile.</summary>
    public void Swing(int id, Action hit = null, float direction = 0, double wait = 1)
    {
        foreach (var state in new[] { PlayerAttackState.Ready, PlayerAttackState.Execute })
            Ask<PlayerMsgPackGen.UpdateAttackState>(id, attack =>
            {
                attack.state = state;
                attack.bullet_transform.pos = PositionOf(id);
                attack.bullet_transform.rotation = direction;
            });
        hit?.Invoke();
        Wait(wait);
    }

    public void HitPlayer(int id, int target, int arrow = 0) =>
        Ask<PlayerMsgPackGen.AttackCharacter>(id, hit =>
        {
            hit.target_id = target;
            hit.is_player = true;
            hit.bullet_uniqid = arrow;
        });

    public void HitGimmick(int id, int gimmick, int arrow = 0) =>
        Ask<PlayerMsgPackGen.AttackGimmick>(id, hit => (hit.uniqid, hit.bullet_uniqid) = (gimmick, arrow));

    /// <summary>Strikes a player until he lies on the ground.</summary>
    public void BringDown(int id, int target)
    {
        for (int blows = 0; Player(target).hp > 0; blows++)
        {
            if (blows > 50) throw new InvalidOperationException($"{id} can't bring {target} down.");
            Swing(id, () => HitPlayer(id, target));
        }
    }

    /// <summary>Goes to a gimmick, breaks it and takes its content.</summary>
    public void Gather(int id, int kind)
    {
        int gimmick = Nearest(id, kind);
        var place = ViewOf(id).Gimmicks[gimmick].Position;
        Walk(id, place);
        for (int blows = 0; blows < 15 && ViewOf(id).Gimmicks.ContainsKey(gimmick); blows++) Swing(id, () => HitGimmick(id, gimmick));
        foreach (int item in ViewOf(id).Items.Where(item => Vector3.Distance(item.Value.Position, place) < 1).Select(item => item.Key).ToList()) Get(id, item);
    }

    public void Get(int id, int item) => Ask<PlayerMsgPackGen.GetItem>(id, get => get.uniqid = item);

    public void MeetAt(Vector3 place, params int[] ids)
    {
        foreach (int id in ids) Walk(id, place);
    }

    public void Use(int id, int gimmick, int place) =>
        Ask<PlayerMsgPackGen.AccessGimmick>(id, access =>
        {
            access.uniqid = gimmick;
            access.access_type = GimmickAccessType.AccessGimmick;
            access.access_index = place;
        });

    /// <summary>From a shelter.</summary>
    public void GetUp(int id, int shelter) =>
        Ask<PlayerMsgPackGen.AccessGimmick>(id, access => (access.uniqid, access.access_type) = (shelter, GimmickAccessType.None));

    public void Rescue(int id, int fallen, PlayerRecoverWeaknessState state) =>
        Ask<PlayerMsgPackGen.RecoverPlayerWeakness>(id, rescue => (rescue.userid, rescue.state) = (fallen, state));

    public void Craft(int id, int recipe) => Ask<PlayerMsgPackGen.CraftItem>(id, craft => craft.craftid = recipe);

    public void Board(int id)
    {
        Walk(id, Stage.Raft.Position);
        Ask<PlayerMsgPackGen.OperationEscapeGimmick>(id, board => board.escape_state = PlayerEscapeState.Ready);
    }

    public void Repair(int id)
    {
        Walk(id, Stage.Raft.Position);
        Ask<FacilityMsgPackGen.RepairFacility>(id);
    }
}
