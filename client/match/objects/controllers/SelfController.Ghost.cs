/*
 * Swaps a dead player's model for a ghost once it has loaded, and keeps the old model as deadBody,
 * which the other two methods read and hide.
 */
namespace Game;

// After death the player goes on as a ghost, and the body stays where it fell.
public partial class SelfController
{
    private SceneObject deadBody;

    public void OnDeadDirectionEnd()
    {
        var players = PlayerManager.instance;
        players.LoadModel(players.loader, originalModelId, Transform, ghost =>
        {
            // Without a ghost model nothing changes: deadBody isn't set here and the player keeps
            // his current model.
            if (ghost == null) return;
            PlayerManager.ChangeRenderersMaterial(ghost, InGameSettingsManager.instance.ghostSettings.ghostMaterial);
            deadBody = originalModel;
            // Keeping the world pose under the manager's transform leaves the body lying while the
            // ghost moves on.
            deadBody.Transform.SetParent(players.Transform, keepWorld: true);
            playerObject.ChangeModel(ghost, isHideOld: false);
        });
    }

    public Transform GetDeadBodyTransform() => deadBody == null ? null : deadBody.Transform;

    public void HideDeadBody()
    {
        if (deadBody != null) deadBody.ActiveSelf = false;
    }
}
