namespace Quoll;

/// <summary>
/// Changes the look of a control by an index: a sprite, a colour, whether its button can be pressed, and which object is
/// shown. In a group, index 1 belongs to one switcher at a time.
/// </summary>
public partial class Switcher : Component
{
    [Saved] public Graphic graphic;
    [Saved] public ButtonEx button;
    [Saved] public SwitcherGroup group;
    [Saved] public Data[] datas = [];
    [Saved] private int m_CurrentIndex;

    public int currentIndex { get => m_CurrentIndex; set => SetCurrentIndex(value, true, false); }

    /// <summary>Any index but 0.</summary>
    public bool IsOn { get => m_CurrentIndex != 0; set => SetCurrentIndex(value ? 1 : 0, true, false); }

    public void Switch() => IsOn = !IsOn;

    /// <summary>With <paramref name="enable_group"/> the group decides, and shows the others again too.</summary>
    public void SetCurrentIndex(int index, bool enable_group, bool force_update)
    {
        if (index == m_CurrentIndex && !force_update) return;
        if (enable_group && group != null)
        {
            if (index == 1)
            {
                group.activeSwitcher = this;
                return;
            }
            if (index == 0 && group.activeSwitcher == this)
            {
                group.activeSwitcherIndex = -1;
                return;
            }
        }
        m_CurrentIndex = index;
        if (Enabled) UpdateSwitching();
    }

    public void UpdateSwitching()
    {
        if (m_CurrentIndex >= 0 && m_CurrentIndex < datas.Length)
        {
            ref readonly var data = ref datas[m_CurrentIndex];
            if (graphic is Image image && graphic != null) image.Sprite = data.sprite;
            if (graphic != null) graphic.Color = data.color;
            if (button != null) button.Interactable = data.interactable;
        }
        for (int i = 0; i < datas.Length; i++)
            if (datas[i].activateObject != null) datas[i].activateObject.ActiveSelf = i == m_CurrentIndex;
    }

    protected override void OnEnabled() => UpdateSwitching();

    /// <summary>The objects shown at an index.</summary>
    [Saved]
    public partial struct Data()
    {
        public Sprite sprite;
        public Color color = Color.White;
        public bool interactable = true;
        public SceneObject activateObject;
    }
}
