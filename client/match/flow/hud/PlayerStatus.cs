/*
 * Shows the player's health as a bar and numbers, one condition at a time, and a red screen edge
 * when health is low. Initialize stores the starting maximum and the background's width as the
 * scale, so it has to run before OnStatusUpdate, which leaves the bar and numbers alone while that
 * maximum is 0. State, numbers and warning are remembered and redrawn only on a change.
 * OnStatusUpdate sets the warning state, and OnFrame turns it into the strength of the edge.
 */
namespace Game;

/// <summary>The panel of the player's own health and state.</summary>
public partial class PlayerStatus : Component
{
    /// <summary>
    /// The order decides: ShowState takes the first entry whose bit is set, so Poison hides a Stun
    /// that comes with it. Anger shares its sprite with Weakness and differs by the tint.
    /// </summary>
    private static readonly (PlayerState State, string Sprite, Color Color)[] states =
    [
        (PlayerState.Weakness, "03_ingame_base_002_00", Color.White),
        (PlayerState.Poison, "03_ingame_base_002_01", Color.White),
        (PlayerState.Stun, "03_ingame_base_002_02", Color.White),
        (PlayerState.Anger, "03_ingame_base_002_00", Color.Black),
    ];

    [Saved] public Slider hpProgress;
    [Saved] public Graphic img_HpFill;
    [Saved] public Color healthy = Color.White, inDanger = Color.White;

    /// <summary>"86/120".</summary>
    [Saved] public TextEx txt_Hp;

    /// <summary>The sign of the player's role.</summary>
    [Saved] public Image img_Role;
    [Saved] public Sprite drifterIcon, psychopathIcon;

    /// <summary>Icon and word for the player's condition, such as poison.</summary>
    [Saved] public SceneObject go_Status;
    [Saved] public Image img_Status;
    [Saved] public TextEx txt_StatusText;
    [Saved] public TweenGroup twn_hp_bar;

    /// <summary>Grows with the most health that the player can have.</summary>
    [Saved] public Image img_hp_bg;

    /// <summary>A red edge around the screen.</summary>
    [Saved] public RawImageEx img_lifeWarning;

    [Saved] public TextureSpriteList textureSpriteList;

    private LifeWarningState lifeWarningState;
    private uint update_state;
    private int defaultHpMax;
    /// <summary>
    /// Starts at (0, 0), which equals no pair that is shown, since OnStatusUpdate only passes on a
    /// maximum above 0.
    /// </summary>
    private (int, int) shownHp;
    private float defaultHpBgWidth;

    public enum LifeWarningState { None, Danger }

    public void Initialize(bool isPsychopath, IngameMsgPackGen.PlayerData data)
    {
        img_Role.Sprite = isPsychopath ? psychopathIcon : drifterIcon;
        go_Status.ActiveSelf = false;
        defaultHpMax = data.hpMax;
        defaultHpBgWidth = img_hp_bg.UITransform.Width;
    }

    public void OnStatusUpdate(IngameMsgPackGen.PlayerData data)
    {
        if (data.state != update_state)
        {
            update_state = data.state;
            ShowState();
        }
        if (data.hpMax > 0 && defaultHpMax > 0)
        {
            // The float comes first, so nothing is cut to whole numbers: a maximum of 150 after a
            // starting 120 makes the background 1.25 times as wide.
            img_hp_bg.UITransform.Width = defaultHpBgWidth * data.hpMax / defaultHpMax;
            hpProgress.Value = (float)data.hp / data.hpMax;
            ShowHp(data.hp, data.hpMax);
        }
        // Called with each update, yet a running loop goes on undisturbed, because Loop ignores a
        // state that it already has.
        twn_hp_bar.Loop(data.Has(PlayerStateMask.Poison));
        UpdateLifeWarningEffect(data);
    }

    public void UpdateLifeWarningEffect(IngameMsgPackGen.PlayerData data)
    {
        // Danger begins below a fifth of the maximum: of 120 points, 23 are in danger and 25 are
        // not.
        var state = data.hpMax * 0.2f > data.hp ? LifeWarningState.Danger : LifeWarningState.None;
        if (state == lifeWarningState) return;
        lifeWarningState = state;
        img_HpFill.Color = (state == LifeWarningState.Danger ? inDanger : healthy).WithAlpha(img_HpFill.Color.A);
        // OnFrame leaves the edge alone outside danger, so its last red has to be cleared here.
        if (state == LifeWarningState.None) SetWarning(0);
    }

    public void HideLifeWarning() => img_lifeWarning.Enabled = false;

    protected override void OnEnabled() => img_lifeWarning.Owner.ActiveSelf = true;

    protected override void OnDisabled()
    {
        if (img_lifeWarning != null) img_lifeWarning.Owner.ActiveSelf = false;
    }

    protected override void OnFrame()
    {
        if (lifeWarningState != LifeWarningState.Danger || PlayerManager.instance?.selfPlayer is not { } player || player.chara == null) return;
        // The less time is left to be rescued, the redder.
        if (player.chara.deadGauge != null) SetWarning(1 - player.chara.deadGauge.GetRemainValue());
    }

    /// <summary>One at a time, the worst first.</summary>
    private void ShowState()
    {
        // Each state is a bit number in the mask, not a mask itself; the text below is looked up
        // by the shifted bit.
        int index = Array.FindIndex(states, state => (update_state & 1u << (int)state.State) != 0);
        go_Status.ActiveSelf = index >= 0;
        if (index < 0) return;
        var (state, sprite, color) = states[index];
        img_Status.Sprite = textureSpriteList.Get(sprite);
        img_Status.Color = color;
        txt_StatusText.Content = StringContainer.GetText("StatusText", 1 << (int)state);
    }

    private void ShowHp(int hp, int max)
    {
        if ((hp, max) == shownHp) return;
        shownHp = (hp, max);
        var text = Temporary.GetStringBuilder();
        text.Append(hp).Append('/').Append(max);
        txt_Hp.SetText(ref text);
    }

    private void SetWarning(float alpha) => img_lifeWarning.Color = img_lifeWarning.Color.WithAlpha(alpha);
}
