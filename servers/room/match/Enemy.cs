/*
 * Holds what a client last reported about one enemy: where it is, where it heads, how it is turned
 * and whom it targets. Follow takes a report in, Write copies the same state out into a message,
 * and NearestTo estimates a place between two reports.
 */
using System.Numerics;

namespace Servers.Matches;

/// <summary>One enemy, as the client that moves it has told last.</summary>
internal sealed class Enemy(int id, int location, MatchRules.EnemyRules rules, Vector3 position)
{
    public readonly int Id = id, Location = location;
    public readonly MatchRules.EnemyRules Rules = rules;

    public Clients.Client? Mover;
    public int Health = rules.Health;
    public double NextBite;
    public int Gait;

    private Vector3 position = position, turn, goal = position;
    private int targetId;
    private bool isTargetPlayer;

    public bool IsDead => Health == 0;
    public Vector3 Position => position;

    public void Follow(Stage stage, EnemyMsgPackGen.EnemyPositionInfo place, EnemyMsgPackGen.EnemyTargetInfo? target)
    {
        // Each value is checked by itself: a bad one leaves the old value standing and doesn't
        // stop the others.
        if (stage.Contains(place.pos)) position = place.pos;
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

    /// <summary>Between two reports it is somewhere on the way to its goal: the nearest it can be to a place.</summary>
    public Vector3 NearestTo(Vector3 place)
    {
        var way = goal - position;
        float length = way.LengthSquared();
        // The length is squared, so the quotient is the share of the way. From (0,0,0) to
        // (10,0,0), a place at (4,0,3) gives 40 / 100 = 0.4, so (4,0,0). Clamping keeps the result
        // between both ends, and standing still would divide by zero.
        return length == 0 ? position : position + way * Math.Clamp(Vector3.Dot(place - position, way) / length, 0, 1);
    }
}
