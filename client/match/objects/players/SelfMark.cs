namespace Game;

/// <summary>
/// The ring on the ground around this client's player. A red part of it shows from where he has been struck, a gold one how long nobody
/// can hurt him.
/// </summary>
public partial class SelfMark : Component
{
    private const float seconds = 1.5f;

    /// <summary>A sector of a ring. It begins at the top and goes on clockwise.</summary>
    [Saved] public Image blow, safe;

    private Quaternion way;
    private float rest;

    /// <param name="direction">To the attacker, in the world.</param>
    public void ShowBlow(Vector3 direction)
    {
        direction.Y = 0;
        if (direction == Vector3.Zero) return;
        way = Rotation3.Look(direction) * Rotation3.Euler(90, 0, blow.FillAmount * 180);
        rest = 1;
    }

    // Back from the raft, he would look for somebody who has just struck him.
    protected override void OnDisabled() => (rest, blow.Color) = (0, blow.Color.WithAlpha(0));

    protected override void OnLateFrame()
    {
        if (PlayerManager.instance?.selfPlayer is { } player && player.chara != null) safe.FillAmount = player.chara.safeTime / Limits.SafeAtFirst;
        if (rest <= 0) return;
        rest = float.Max(rest - Time.Delta / seconds, 0);
        blow.Transform.Rotation = way; // The player turns, but the attacker stays where he is.
        blow.Color = blow.Color.WithAlpha(float.Min(rest * 3, 1));
    }
}
