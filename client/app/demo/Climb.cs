namespace Game;

/// <summary>A ladder, which Space climbs.</summary>
public partial class Climb : Component
{
    /// <summary>The object with the tag "Player".</summary>
    public SceneObject Player;

    [Saved] public float ClimbSpeed = 10;

    protected override void OnStart() => Player = SceneObject.FindByTag("Player");

    protected override void OnAreaStay(Collider other)
    {
        if (Input.KeyHeld(Key.Space)) Player.Transform.Position += Vector3.UnitY * (ClimbSpeed * Time.Delta);
    }
}
