namespace Game;

/// <summary>The health above players, enemies and gimmicks: shows itself when it changes, or always.</summary>
public partial class HPGauge : Component
{
    [Saved] public Image img_Gauge, img_Back, img_GaugeCover;
    [Saved] public TweenGroup twn_HPGauge, twn_HPGaugeAlwaysVisible, twn_Poison;
    [Saved] public ImageProgress imp_GaugeBG;
    [Saved] public Vector3 nonWoodGimmickHPGaugePos;

    public bool poison
    {
        get => default;
        set { }
    }

    public void Initialize(float now, float max, bool isAlwaysVisible, bool isCharacter) { }

    /// <param name="damage">What has just been taken from it.</param>
    public void UpdateGauge(float now, float damage) { }
    public void UpdateGauge(float now) { }

    /// <summary>Without showing it.</summary>
    public void UpdateGaugeParam(float now, float max) { }

    /// <summary>Trees carry it higher than the other gimmicks.</summary>
    public void SetAdjustHPGaugePosition(ItemMaterialType materialType) { }
}
