namespace Game;

/// <summary>Turns the edge of the screen red on the side from which the player has been struck.</summary>
public partial class HurtEdge : Component
{
    private const float seconds = 1.2f, weakest = 0.7f, strongest = 1;

    /// <summary>A blow that takes this part of the health shows at full strength.</summary>
    private const float heavyBlow = 0.3f;

    [Saved] public Graphic left, right, top, bottom;

    private Vector4 strength; // of the sides in that order
    private float rest;

    /// <param name="direction">To the attacker, in the world; zero when nobody knows from where.</param>
    /// <param name="share">The part of the health that the blow has taken.</param>
    public void Show(Vector3 direction, float share)
    {
        float alpha = float.Lerp(weakest, strongest, float.Min(share / heavyBlow, 1));
        // The camera always looks along z.
        strength = direction == Vector3.Zero ? new Vector4(alpha / 2) : Vector4.Max(new Vector4(-direction.X, direction.X, direction.Z, -direction.Z), Vector4.Zero) * alpha;
        rest = 1;
        Draw();
    }

    protected override void OnFrame()
    {
        if (rest <= 0) return;
        rest = float.Max(rest - Time.Delta / seconds, 0);
        Draw();
    }

    private void Draw()
    {
        var now = strength * float.Min(rest * 2, 1);
        Set(left, now.X);
        Set(right, now.Y);
        Set(top, now.Z);
        Set(bottom, now.W);
    }

    private static void Set(Graphic side, float alpha) => side.Color = side.Color.WithAlpha(alpha);
}
