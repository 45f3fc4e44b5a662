namespace Game;

// The health bar shows for a moment after a blow.
public partial class GimmickObject
{
    // The height of the bar at the foot of a tree
    private const float lowHeight = 0.75f;

    private Vector3? hudPlace;

    // The player stands between the gimmick and the camera.
    private bool isPlayerBefore => selfPlayer?.chara is var player && player != null && player._position.Z < _position.Z;

    /// <summary>Null while it doesn't show.</summary>
    public HPGauge hpGauge { get; private set; }

    public void ShowDamage(int damage)
    {
        var row = GimmickContainer.instance.Get(gimmick.gimmickContainerKey);
        if (!row.isValid || !IsBreakable(row)) return;
        // Moves the bar a step towards the camera, so that leaves and stone don't cover it
        var place = hudPlace ??= hudTrans.LocalPosition;
        // Before the trunk it would cover the face of somebody behind the tree, and down there the player who stands before it.
        if (row.dropItemMaterialType == ItemMaterialType.Wood && !isPlayerBefore) place.Y = lowHeight;
        if (RenderManager.isValid) hudTrans.LocalPosition = place - Vector3.Transform(RenderManager.instance.mainCameraTransform.Forward, Quaternion.Conjugate(_transform.Rotation));
        hudTrans.Owner.ActiveSelf = true;
        if (hpGauge == null)
        {
            hpGauge = GimmickManager.instance.TakeGauge(hudTrans);
            hpGauge.Initialize(gimmick.endurance, row.endurance, isAlwaysVisible: false, isCharacter: false);
            hpGauge.SetAdjustHPGaugePosition(row.dropItemMaterialType);
        }
        hpGauge.UpdateGauge(gimmick.endurance, damage);
        Wake();
    }

    private void ReturnGauge()
    {
        if (hpGauge == null) return;
        GimmickManager.instance.KeepGauge(hpGauge);
        hpGauge = null;
        hudTrans.Owner.ActiveSelf = false; // so that it need not follow the camera
    }
}
