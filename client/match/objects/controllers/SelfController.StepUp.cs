namespace Game;

// Gimmicks are highlighted from further away than weapons reach, so the player who strikes one steps up to it. So he does to a foe, and
// the psychopath to the raft.
public partial class SelfController
{
    // Multiplies the speed of the step, because the character must arrive before the blow lands.
    private const float stepRate = 4;

    private ActionObject stepTarget; // the raft or a foe
    private Gimmick aimedAt;

    /// <summary>What the character steps up to. Null once it has gone.</summary>
    private ActionObject goal => stepTarget != null ? stepTarget : aimedAt?.gimmickObject;

    /// <summary>Called in each physics step. Where frames are long, the character would otherwise run on, into the trap that he strikes.</summary>
    private void StepUp()
    {
        if (goal == null) return;
        var way = Vectors.Normalize(WayTo(goal));
        bool isOver = playerObject.subAction == PlayerObject.SubAction.None || IsInReach(goal, way);
        playerObject.ActMoveVelocity(isOver ? Vector3.Zero : way * stepRate);
        if (!isOver) return;
        ForgetGoal();
        StopMoving();
    }

    /// <summary>True while the stick rests or points to the same goal.</summary>
    private bool IsSteppingUp(Vector3 stick)
    {
        if (goal != null && stick != Vector3.Zero && Vector3.Dot(Vectors.Normalize(stick), Vectors.Normalize(WayTo(goal))) < 0.5f) ForgetGoal();
        return goal != null;
    }

    private void ForgetGoal() => (stepTarget, aimedAt) = (null, null);

    // The player stops at the edge of a trap, a little nearer than his fist reaches.
    private bool IsInReach(ActionObject thing, Vector3 direction) => thing._collider.IsTrigger
        ? WayTo(thing).Length() < thing._collider.Bounds.Extents.X + fistReach + fistRadius / 2
        : GetTarget(direction, 0) == thing;
}
