namespace Game;

/// <summary>A skill of the player's: its icon, the uses left, and how long until it can be used again.</summary>
public partial class SkillSlotItem : Component
{
    [Saved] public SplitAlphaImage img_Icon;
    [Saved] public TextEx txt_Name;

    /// <summary>Covers the rest of the time as a sector.</summary>
    [Saved] public Image img_Gauge;

    /// <summary>A ring in the colour of ready or not.</summary>
    [Saved] public Image img_bg;

    /// <summary>The seconds to wait, below the icon.</summary>
    [Saved] public TextEx txt_Time;
    [Saved] public SceneObject go_Time;

    /// <summary>How often it can still be used. Its sign is hidden when there is no limit.</summary>
    [Saved] public TextEx txt_RestUseCount;
    [Saved] public SceneObject go_Uses;

    [Saved] public ButtonEx button;
    [Saved] public Color usableColor = new(0, 1, 0), unusableColor = new(1, 0, 0);

    private AssetLoader loader;
    private int slotIndex = -1, skillID = -1, imgID = -1;
    private string infiniteText = "";

    /// <summary>The shown number. A text is made only for a new one.</summary>
    private int shownSeconds = -1;

    private PlayerObject.SkillInfo skill =>
        PlayerManager.instance?.selfPlayer is { } player && player.chara != null ? player.chara.GetSkillInfoByIndex(slotIndex) : null;

    private bool isForNow => skill is not { } now || now.IsFor(PlayerManager.instance.selfPlayer.chara.isWeakness);

    public void Initialize(AssetLoader loader, int slotIndex, int skillID)
    {
        this.loader = loader;
        this.slotIndex = slotIndex;
        this.skillID = skillID;
        button.clickEventID = slotIndex;
        button.Get<ActionKey>().SetAction(MatchKeys.GetAction(skillID));
        infiniteText = TextIds.EndlessSkill.text;
        UpdateSlot();
    }

    public void UpdateSlot()
    {
        if (slotIndex < 0 || SkillContainer.instance.Get(skillID) is not { isValid: true } row) return;
        txt_Name.Content = row.name;
        if (row.iconid != imgID)
        {
            imgID = row.iconid;
            TextureUtility.LoadSkillIcon(loader, row.iconid, (sprite, id) =>
            {
                if (img_Icon != null && id == imgID) img_Icon.spriteData = sprite;
            });
        }
        if (skill is not { } now) return;
        txt_RestUseCount.Content = now.restUseCount < 0 ? infiniteText : now.restUseCount.ToString();
        go_Uses.ActiveSelf = now.restUseCount >= 0;
        if (now.restUseCount == 0) ShowTime(false);
    }

    /// <param name="rate">The remaining time, from 1 to 0.</param>
    public void UpdateGauge(float rate, int remainSeconds)
    {
        if (slotIndex < 0) return;
        img_Gauge.FillAmount = rate;
        bool isUsedUp = skill is { restUseCount: 0 }, isOff = isUsedUp || !isForNow;
        img_bg.Color = rate <= 0 && !isOff ? usableColor : unusableColor;
        ShowTime(remainSeconds > 0 && !isUsedUp);
        img_Icon.Color = Color.White.WithAlpha(isOff ? 0.4f : txt_Time.Enabled ? 0.7f : 1);
        if (!txt_Time.Enabled || remainSeconds == shownSeconds) return;
        shownSeconds = remainSeconds;
        txt_Time.Content = remainSeconds.ToString();
    }

    private void ShowTime(bool isShown) => txt_Time.Enabled = go_Time.ActiveSelf = isShown;

    protected override void OnFrame()
    {
        if (skill is not { } now) return;
        UpdateGauge(now.coolTime > 0 ? now.remainCoolTimeRate : 0, (int)MathF.Ceiling(now.remainCoolTime));
    }
}
