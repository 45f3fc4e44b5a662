namespace Game;

/// <summary>The place at the helm: F lets the player sit down there and drive the boat, or get up again.</summary>
public partial class ControllSwitcher : Component
{
    private const float farFromSeat = 1, reach = 2;

    /// <summary>The object with the tag "Player".</summary>
    public SceneObject Player;

    [Saved] public SceneObject Ship, Wheel, Hande, Seat, steam;

    /// <summary>How fast the player moves to the seat.</summary>
    [Saved] public float str = 3;

    /// <summary>True while the player sits at the helm.</summary>
    public bool seat;

    protected override void OnStart() => Player = SceneObject.FindByTag("Player");

    protected override void OnFrame()
    {
        var (place, player) = (Transform.Position, Player.Transform);
        float distance = Vector3.Distance(place, player.Position);
        if (seat && distance > farFromSeat)
        {
            var there = Vectors.Lerp(player.Position, Seat.Transform.Position, Time.Delta * str);
            player.Position = there with { Y = place.Y };
        }
        if (Input.KeyDown(Key.F) && (seat || distance <= reach)) Sit(!seat);
    }

    private void Sit(bool on)
    {
        seat = on;
        Player.Get<ControllerBase>().Enabled = !on;
        Ship.Get<BoatController>().Enabled = on;
        Wheel.Get<Wheel>().Enabled = on;
        Hande.Get<Hand>().Enabled = on;
        steam.ActiveSelf = on;
    }
}
