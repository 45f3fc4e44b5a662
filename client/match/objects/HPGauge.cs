namespace Game;

/// <summary>The health gauge above players, enemies and gimmicks. It shows when the health changes, or always.</summary>
public partial class HPGauge : Component
{
    [Saved] public Image img_Gauge, img_Back, img_GaugeCover;

    /// <summary>The second tween of each, a plain one from 0 to 1, leads the bar from the old value to the new one.</summary>
    [Saved] public TweenGroup twn_HPGauge, twn_HPGaugeAlwaysVisible;

    [Saved] public TweenGroup twn_Poison;
    [Saved] public ImageProgress imp_GaugeBG;
    [Saved] public Vector3 nonWoodGimmickHPGaugePos;

    private TweenGroup targetTweenGroup;
    private TweenAction barTween;
    private float now, oldNow, max, defaultDirectionTime = -1;
    private bool isCharacter;

    public bool poison
    {
        get => twn_Poison.IsLooping();
        set => twn_Poison.Loop(value);
    }

    public void Initialize(float now, float max, bool isAlwaysVisible, bool isCharacter)
    {
        if (max <= 0) return;
        this.now = oldNow = now;
        this.max = max;
        this.isCharacter = isCharacter;
        targetTweenGroup = isAlwaysVisible ? twn_HPGaugeAlwaysVisible : twn_HPGauge;
        if (targetTweenGroup.tweenArray is [_, var bar, ..])
        {
            barTween = bar;
            if (defaultDirectionTime < 0) defaultDirectionTime = bar.duration;
            bar.onUpdate = DrawBar;
        }
        imp_GaugeBG.progress = now / max;
        if (!isAlwaysVisible) targetTweenGroup.ResetTweens();
        // Snipers see the health of everybody.
        if (!isCharacter || PlayerManager.selfStartJob != AvatarJobType.Sniper) return;
        foreach (var image in (Image[])[img_Gauge, img_Back, img_GaugeCover]) UIManager.instance.ShowThroughSmoke(image);
    }

    /// <param name="damage">The loss just taken.</param>
    public void UpdateGauge(float now, float damage) => Draw(now, now + damage);

    /// <summary>Shows the change since the last value. Records without one don't start the gauge again.</summary>
    public void UpdateGauge(float now)
    {
        if (now != this.now) Draw(now, this.now);
    }

    /// <summary>Sets the values without showing the gauge. One that began without a maximum stays unused.</summary>
    public void UpdateGaugeParam(float now, float max)
    {
        if (max <= 0 || this.max <= 0) return;
        (this.now, this.max) = (now, max);
        // One that is always seen also tells of health that comes back.
        if (targetTweenGroup == twn_HPGaugeAlwaysVisible && barTween is { isPlaying: false }) imp_GaugeBG.progress = now / max;
    }

    /// <summary>Trees carry it higher than the other gimmicks.</summary>
    public void SetAdjustHPGaugePosition(ItemMaterialType materialType)
    {
        if (materialType != ItemMaterialType.Wood) img_Back.Transform.LocalPosition = nonWoodGimmickHPGaugePos;
    }

    // The rest of an old blow would show when the gauge is on again.
    protected override void OnDisabled()
    {
        if (targetTweenGroup != null) targetTweenGroup.FinishImmediate(isEventsReset: true);
    }

    private void Draw(float to, float from)
    {
        if (max == 0) return;
        (now, oldNow) = (to, from);
        targetTweenGroup.ResetTweens();
        if (barTween is not null) barTween.duration = defaultDirectionTime * (isCharacter && now <= 0 ? 0.75f : 1);
        targetTweenGroup.PlayTweens();
    }

    private void DrawBar() => imp_GaugeBG.progress = float.Clamp((oldNow - (oldNow - now) * barTween.value.x) / max, 0, 1);
}
