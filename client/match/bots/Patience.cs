namespace Game;

/// <summary>How long a bot keeps trying without coming nearer to its aim.</summary>
public struct Patience(float seconds)
{
    private const float progress = 0.1f;

    private int aim;
    private float since, rest;

    /// <param name="rest">How much is still to do. Whenever this shrinks, the time starts again.</param>
    public bool Lasts(int aim, float rest)
    {
        if (this.aim != aim || rest < this.rest - progress)
        {
            this.aim = aim;
            this.rest = rest;
            since = Time.Now;
        }
        if (Time.Now - since < seconds) return true;
        this.aim = 0;
        return false;
    }
}
