using static Game.CharacterObject;

namespace Game;

/// <summary>A rabbit runs away from everybody it sees, most from the nearest.</summary>
public class BehaviorActionRabbit(EnemyModelBase self) : EnemyBehaviorActionBase(self)
{
    // Somebody at half the distance counts a hundred times as much.
    private const float nearness = 7;

    // In seconds. Between two people it would turn round at each look.
    private const float keepsWay = 0.4f;

    private static readonly float[] turns = [0, 50, -50, 100, -100];

    private float turnsAt;

    public override bool IsBeginRun() => hasVictim;

    public override bool Run()
    {
        if (!IsBeginRun() || self is not EnemyRabbit { targetCharacters: { count: > 0 } seen }) return false;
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
        // At the water's edge it turns aside.
        foreach (float turn in turns)
            if (GoTo(self._position + Vector3.Transform(direction, Rotation3.AngleAxis(turn, Vector3.UnitY)) * range, EnemyModelBase.AgentMoveState.Run)) break;
        return true;
    }
}
