using System.Numerics;

namespace Servers.Matches;

/// <summary>One enemy. The client that moves it is believed as far as the enemy can have come.</summary>
internal sealed class Enemy(int id, int location, MatchRules.EnemyRules rules, Vector3 position, double now)
{
    public readonly int Id = id, Location = location;
    public readonly MatchRules.EnemyRules Rules = rules;

    public Clients.Client? Mover;
    public int Health = rules.Health;

    /// <summary>It sleeps until this second of the match, or until somebody strikes it.</summary>
    public float WakesAt;

    /// <summary>Seconds from one bite to the next, as its client lets it attack.</summary>
    public readonly float BiteInterval = EnemyContainer.instance.Get(rules.Kind).attackInterval;
    public double NextBite;
    public int Gait;

    // In metres a second. The table has metres a frame, of which there are 30 in a second.
    private readonly float speed = EnemyContainer.instance.Get(rules.Kind).runSpeed * 30;

    private Vector3 position = position, turn, goal = position;
    private SpeedLimit speedLimit = new(now);
    private int targetId;
    private bool isTargetPlayer;

    public bool IsDead => Health == 0;
    public Vector3 Position => position;

    public void Follow(Stage stage, EnemyMsgPackGen.EnemyPositionInfo place, EnemyMsgPackGen.EnemyTargetInfo? target, double now)
    {
        if (stage.Contains(place.pos)) position = speedLimit.Follow(position, place.pos, speed, now, Vector3.Distance(position, goal));
        if (stage.Contains(place.aim_pos)) goal = place.aim_pos;
        if (Stage.IsFinite(place.euler_angle)) turn = place.euler_angle;
        if (target == null) return;
        targetId = target.target_id;
        isTargetPlayer = target.is_target_player;
    }

    public void Write(EnemyMsgPackGen.EnemyPositionInfo place, EnemyMsgPackGen.EnemyTargetInfo? target = null)
    {
        place.pos = position;
        place.euler_angle = turn;
        place.aim_pos = goal;
        if (target == null) return;
        target.target_id = targetId;
        target.is_target_player = isTargetPlayer;
    }

    /// <summary>The point on its way nearest to a place. Between two reports it may be anywhere on the way to its goal.</summary>
    public Vector3 NearestTo(Vector3 place, double now)
    {
        float distance = Vector3.Distance(position, goal), reach = speedLimit.Reach(speed, now, distance);
        return Stage.NearestOnWay(position, reach < distance ? Vector3.Lerp(position, goal, reach / distance) : goal, place);
    }
}
