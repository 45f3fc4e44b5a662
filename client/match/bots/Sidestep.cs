namespace Game;

/// <summary>Gets a bot past what its path hasn't taken into account, such as a thing that somebody has just put up.</summary>
public struct Sidestep
{
    // Seconds
    private const float patience = 0.7f, length = 0.6f;
    private const float progress = 0.2f;

    private Vector3 place;
    private float since, until;
    private float angle;

    /// <summary>The way to go instead of the wanted one. In every physics step.</summary>
    public Vector3 Turn(Vector3 way, PlayerObject walker)
    {
        if (Time.Now < until) return Vector3.Transform(way, Rotation3.AngleAxis(angle, Vector3.UnitY));
        bool isWalking = way.LengthSquared() > 0.25f && walker.actionID == CharacterObject.ActionID.move;
        if (!isWalking || Vector3.DistanceSquared(place, walker._position) > progress * progress) (place, since) = (walker._position, Time.Now);
        if (Time.Now - since < patience) return way;
        (since, until) = (Time.Now + length, Time.Now + length);
        angle = RandomNumbers.Range(0, 2) == 0 ? 100 : -100;
        return way;
    }
}
