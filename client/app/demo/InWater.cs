namespace Game;

/// <summary>Water in which the player floats up to the surface. Space lets him leap out.</summary>
public partial class InWater : Component
{
    // The objects with the tags "Player" and "WaterCam"; the second is shown while the player is under water.
    public SceneObject Player, WaterCam;

    [Saved] public float SeaLevel = 1.28f, jump = 3;

    /// <summary>True while the player is in the water.</summary>
    public bool PIN;

    /// <summary>The player's next height on the way to the surface, and on that out of the water.</summary>
    public float Y, YOUT;

    protected override void OnStart()
    {
        Player = SceneObject.FindByTag("Player");
        WaterCam = SceneObject.FindByTag("WaterCam");
        WaterCam.ActiveSelf = false;
    }

    protected override void OnFrame()
    {
        float height = Player.Transform.Position.Y;
        (Y, YOUT) = (Vectors.Lerp(height, SeaLevel, Time.Delta), Vectors.Lerp(height, SeaLevel + jump, Time.Delta));
        WaterCam.ActiveSelf = height < SeaLevel - 0.1f;
    }

    protected override void OnAreaStay(Collider other)
    {
        PIN = true;
        Player.Transform.Position = Player.Transform.Position with { Y = Input.KeyHeld(Key.Space) ? YOUT : Y };
    }

    protected override void OnAreaExit(Collider other) => PIN = false;
}
