/*
 * Shows a storm effect at the followed player for as long as the base class's timer runs. Init
 * requests the effect, OnStormCreated keeps it and hands it to the camera controller, and OnRemove
 * destroys it.
 */
namespace Game;

/// <summary>A whirling storm around the player.</summary>
public partial class GlobalEventTrunade : GlobalEventBase
{
    [Saved] public SceneObject effectStormPrefab;

    private ParticleSystem trunadeArea;

    public override void Init(InGameTop page, InGameManager.GlobalEventInfo info, Action<InGameManager.GlobalEventInfo> endCallback)
    {
        // PlayNotice and followed need the owner before base.Init sets it.
        owner = page;
        PlayNotice();
        if (effectStormPrefab != null && followed != null) InstantiateManager.Request(this, effectStormPrefab, OnStormCreated, followed);
        base.Init(page, info, endCallback);
    }

    protected override void OnRemove()
    {
        if (trunadeArea != null) Destroy(trunadeArea.Owner);
    }

    private void OnStormCreated()
    {
        trunadeArea = InstantiateManager.current.instantiatedSceneObject.GetInChildren<ParticleSystem>(inactiveToo: true); // the player may be hidden
        if (owner != null && owner.cameraController != null) owner.cameraController.SetEffectObject(trunadeArea.Owner);
    }
}
