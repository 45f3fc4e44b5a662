/*
 * Draws the light through one command list, which PrepareHighlight attaches to the main camera and
 * OnPreRenderEvent refills with the gimmicks that pass IsShining. FinishPreRenderEvent empties it
 * again. FindInReach applies the same test, so a gimmick it returns meets the conditions for being
 * lit for that player.
 */
namespace Game;

// The light on gimmicks within reach, in the colour of what the player's character is good at.
public partial class GimmickManager
{
    private readonly CommandList highLightCommand = new("Gimmick HighLight");
    private readonly PropertyBlock materialPropertyBlock = new();
    private readonly int highlightColorProperty = PropertyId.Color, distanceRatioProperty = PropertyId.Of("_DistanceRatio"), opacityProperty = PropertyId.Of("_Opacity");

    private Camera mainCamera;
    private Material highLightMaterial;
    /// <summary>
    /// A setting of 3 is kept as 9, so a distance compared with it must be squared as well.
    /// </summary>
    private float highLightMaxDistance; // squared

    public void OnPreRenderEvent()
    {
        if (!InGameManager.isValid) return;
        // Cleared before the checks below, so that without a material or player the list stays
        // empty instead of repeating old draws.
        highLightCommand.Clear();
        if (highLightMaterial == null || !PlayerManager.isValid) return;
        var player = PlayerManager.instance.selfPlayer;
        if (player is null || player.chara == null || player.controller == null) return;
        foreach (var one in gimmicks.list)
            if (one.value.gimmickObject is var shown && shown != null && IsShining(shown, player.chara, shown.distance))
                Draw(shown, player.controller.GetSpecialtyColor(one.value.dropItemMaterialType));
    }

    public void FinishPreRenderEvent() => highLightCommand.Clear();

    /// <summary>The shining gimmick closest to the player's line of sight; null if nothing shines. Traps don't count.</summary>
    public GimmickObject FindInReach(PlayerObject player)
    {
        GimmickObject found = null;
        // Lets even a gimmick with negative facing be found when no other shines; on a tie the
        // earlier one stays.
        float best = float.NegativeInfinity;
        foreach (var one in gimmicks.list)
        {
            var shown = one.value.gimmickObject;
            // Measured from the player passed in, as shown.distance need not belong to him.
            if (shown == null || one.value.gimmickType == GimmickType.Trap || !IsShining(shown, player, Vector3.DistanceSquared(shown._position, player._position))) continue;
            float facing = player.GetFacing(shown._position);
            if (facing > best) (found, best) = (shown, facing);
        }
        return found;
    }

    // Arrows fly over traps.
    private bool IsShining(GimmickObject shown, PlayerObject player, float distance) =>
        shown.isValid && shown.visible && shown.highLightTargets.Length > 0 && distance <= highLightMaxDistance
        && (shown.gimmick.gimmickType != GimmickType.Trap || player.attackType != AttackType.Bow);

    private void Draw(GimmickObject shown, Color color)
    {
        materialPropertyBlock.Set(highlightColorProperty, color);
        // Falls from 1 at no distance to 0 at the limit: with a limit of 9, a distance of 2.25
        // gives 0.75.
        materialPropertyBlock.Set(distanceRatioProperty, float.Min(1, 1 - shown.distance / highLightMaxDistance));
        foreach (var target in shown.highLightTargets)
        {
            if (target == null || target.Mesh == null) continue;
            // The light on a tree fades along with it.
            var opacity = target.Block is { } own && own.TryGet(opacityProperty, out var value) ? value.Number : Vector4.One;
            // Set for every target, with one as the fallback, because the block is shared and
            // would otherwise carry over the previous target's opacity.
            materialPropertyBlock.Set(opacityProperty, opacity);
            highLightCommand.Draw(target.Mesh, target.Transform.LocalToWorld, highLightMaterial, materialPropertyBlock);
        }
    }

    private void PrepareHighlight()
    {
        var settings = InGameSettingsManager.instance.objectSettings.highlightSettings;
        highLightMaterial = settings.highLightMaterial;
        highLightMaxDistance = settings.highLightMaxDistance * settings.highLightMaxDistance;
        mainCamera = RenderManager.instance?.GetMainCamera();
        // Without a main camera at this point the list is attached to none, and filling it later
        // shows nothing.
        if (mainCamera != null) mainCamera.AddCommands(CameraEvent.AfterOpaque, highLightCommand);
    }
}
