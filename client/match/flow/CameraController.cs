namespace Game;

/// <summary>Says where the camera is to be: behind and above the player it follows.</summary>
[HookOrder(90)]
public partial class CameraController : Component
{
    public PlayerObject target { get; set; }

    /// <summary>The player has second sight: the camera looks from far above.</summary>
    public bool clairvoyance { get; set; }

    /// <summary>Weather that travels with the player.</summary>
    public SceneObject effectObject;

    /// <param name="immediate">Cut there instead of gliding.</param>
    public void SetTarget(PlayerObject target, bool immediate) { }
    public void OnUpdatePlayerState(IngameMsgPackGen.PlayerData data) { }
    public void SetEffectObject(SceneObject effectObject) { }

    /// <summary>Once per frame; after a leap of the player at once.</summary>
    public void Follow() { }
}
