namespace Quoll;

/// <summary>Switchers of which one at most is on, such as tabs.</summary>
public partial class SwitcherGroup : Component
{
    [Saved] public Switcher[] switchers = [];
    [Saved] private int m_ActiveSwitcherIndex = -1;

    /// <summary>-1 when all are off.</summary>
    public int activeSwitcherIndex
    {
        get => m_ActiveSwitcherIndex;
        set
        {
            if (value == m_ActiveSwitcherIndex) return;
            m_ActiveSwitcherIndex = value;
            UpdateAllSwitchers();
        }
    }

    /// <summary>Null when all are off. One that is not in the group changes nothing.</summary>
    public Switcher activeSwitcher
    {
        get => m_ActiveSwitcherIndex >= 0 && m_ActiveSwitcherIndex < switchers.Length ? switchers[m_ActiveSwitcherIndex] : null;
        set
        {
            int index = value == null ? -1 : Array.IndexOf(switchers, value);
            if (value == null || index >= 0) activeSwitcherIndex = index;
        }
    }

    /// <summary>Switchers with an index other than 0 or 1 keep it.</summary>
    public void UpdateAllSwitchers()
    {
        if (!Enabled) return;
        for (int i = 0; i < switchers.Length; i++)
            if (switchers[i] != null && switchers[i].currentIndex is 0 or 1)
                switchers[i].SetCurrentIndex(i == m_ActiveSwitcherIndex ? 1 : 0, false, false);
    }

    protected override void OnEnabled() => UpdateAllSwitchers();
}
