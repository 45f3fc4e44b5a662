namespace Game;

// The health bar shows for a moment after a blow.
public partial class GimmickObject
{
    // The height of the bar, and of that at the foot of a tree
    private const float height = 1.5f, lowHeight = 0.75f;

    // The player stands between the gimmick and the camera.
    private bool isPlayerBefore => selfPlayer?.chara is var player && player != null && player._position.Z < _position.Z;

    /// <summary>Null while it doesn't show.</summary>
    public HPGauge hpGauge { get; private set; }

    public void ShowDamage(int damage)
    {
        var row = GimmickContainer.instance.Get(gimmick.gimmickContainerKey);
        if (!row.isValid || !IsBreakable(row)) return;
        if (hpGauge == null)
        {
            hpGauge = GimmickManager.instance.TakeGauge(_transform);
            hpGauge.Initialize(gimmick.endurance, row.endurance, isAlwaysVisible: false, isCharacter: false);
            hpGauge.SetAdjustHPGaugePosition(row.dropItemMaterialType);
        }
        // Before the trunk it would cover the face of somebody behind the tree, and down there the player who stands before it.
        var place = new Vector3(0, row.dropItemMaterialType == ItemMaterialType.Wood && !isPlayerBefore ? lowHeight : height, 0);
        // A step towards the camera, so that leaves and stone don't cover it
        if (RenderManager.isValid) place -= Vector3.Transform(RenderManager.instance.mainCameraTransform.Forward, Quaternion.Conjugate(_transform.Rotation));
        hpGauge.Transform.LocalPosition = place;
        hpGauge.UpdateGauge(gimmick.endurance, damage);
        Wake();
    }

    private void ReturnGauge()
    {
        if (hpGauge == null) return;
        GimmickManager.instance.KeepGauge(hpGauge);
        hpGauge = null;
    }
}
