using System.Linq;
using static Game.CharacterObject;

namespace Game;

/// <summary>A rabbit runs away from everybody it sees, most from the nearest.</summary>
public class BehaviorActionRabbit(EnemyModelBase self) : EnemyBehaviorActionBase(self)
{
    // Somebody at half the distance counts a hundred times as much.
    private const float nearness = 7;

    // In seconds. Between two people it would turn round at each look.
    private const float keepsWay = 0.4f;

    // The ways out, in degrees from straight away. Wider ones lead too close past a person.
    private static readonly float[] turns = [0, 40, -40, 80, -80];

    private float turnsAt;

    public override bool IsBeginRun() => hasVictim;

    public override bool Run()
    {
        if (!IsBeginRun() || self is not EnemyRabbit { targetCharacters: { count: > 0 } seen }) return false;
        bool isFleeing = self.IsPlayingMotion(MotionHashs.run, 0);
        self.PlayOnce(MotionHashs.run);
        if (Time.Now < turnsAt && self.agent.HasPath) return true;
        turnsAt = Time.Now + keepsWay;
        float range = self.field.status.chaseAreaScale, sight = range * 1.1f;
        var sum = Vector3.Zero;
        foreach (var one in seen)
        {
            if (!self.IsPrey(one)) continue;
            var away = self._position - one._position;
            sum += Vectors.Normalize(away) * MathF.Pow(float.Max((sight - away.Length()) / sight, 0), nearness);
        }
        var direction = Vectors.Normalize(sum);
        if (direction == Vector3.Zero) direction = self._forward;
        // It takes the way out most like its own. If it turned back before a second danger or the sea, it would run to and fro.
        var ahead = isFleeing ? self._forward : direction;
        var ways = turns.Select(turn => Vector3.Transform(direction, Rotation3.AngleAxis(turn, Vector3.UnitY)));
        foreach (var way in ways.OrderByDescending(way => Vector3.Dot(way, ahead)))
            if (GoTo(self._position + way * range, EnemyModelBase.AgentMoveState.Run)) break;
        return true;
    }
}
