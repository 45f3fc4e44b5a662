namespace Game;

/// <summary>Lets a hanging bag swing when it is hit.</summary>
public partial class PunchingBag : Component
{
    private const float pull = 40, friction = 1.6f;

    /// <summary>What swings, about the place where it hangs.</summary>
    [Saved] public Transform bag;

    // Degrees, and degrees a second
    private float swing, pace;

    public void HitLight() => pace += 90;
    public void HitHard() => pace += 220;
    public void HitSpecial() => pace += 420;

    protected override void OnFrame()
    {
        pace -= (swing * pull + pace * friction) * Time.Delta;
        swing += pace * Time.Delta;
        bag.LocalEuler = new Vector3(0, 0, swing);
    }
}
