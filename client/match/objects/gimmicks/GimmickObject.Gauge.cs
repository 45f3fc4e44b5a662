namespace Game;

// The health bar shows for a moment after a blow.
public partial class GimmickObject
{
    // The bar hangs by a gap above the gimmick, but no higher than over a player. On a tree it hangs low at the trunk.
    private const float gap = 0.2f, height = 1.5f, lowHeight = 0.75f;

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
        // Higher up on the trunk it would cover the face of somebody behind the tree, and down there the player who stands before it.
        float most = row.dropItemMaterialType == ItemMaterialType.Wood && !isPlayerBefore ? lowHeight : height;
        hpGauge.Transform.LocalPosition = new Vector3(0, float.Min(GetTop() + gap, most), 0);
        hpGauge.UpdateGauge(gimmick.endurance, damage);
        Wake();
    }

    private float GetTop()
    {
        float top = 0;
        foreach (var renderer in meshRenderers) top = float.Max(top, renderer.Bounds.Max.Y - _position.Y);
        return top;
    }

    private void ReturnGauge()
    {
        if (hpGauge == null) return;
        GimmickManager.instance.KeepGauge(hpGauge);
        hpGauge = null;
    }
}
