namespace Game;

public static class MathUtility
{
    /// <summary>The same angle above -180 and up to 180 degrees.</summary>
    public static float AngleClamp(float angle)
    {
        angle %= 360;
        if (angle <= -180) return angle + 360;
        return angle > 180 ? angle - 360 : angle;
    }

    public static Vector3 AngleClamp(Vector3 angles) => new(AngleClamp(angles.X), AngleClamp(angles.Y), AngleClamp(angles.Z));
}
