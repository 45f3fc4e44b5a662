/*
 * Keeps a list of joined toggles and switches the others off when one that is on joins.
 */
namespace Engine;

/// <summary>Toggles of which at most one is on.</summary>
public sealed partial class ToggleGroup : Component
{
    private readonly List<Toggle> toggles = [];

    [Saved] public bool MayBeAllOff { get; set; }

    /// <summary>The toggle that is on, if any.</summary>
    public Toggle? Active => toggles.Find(static toggle => toggle.IsOn);

    internal bool AnyOnBut(Toggle toggle) => toggles.Exists(other => other != toggle && other.IsOn);

    internal void SwitchOffAllBut(Toggle toggle, bool tell)
    {
        // Switching a toggle off runs its listeners, which may change the list; a foreach would
        // then throw.
        for (int i = 0; i < toggles.Count; i++)
        {
            var other = toggles[i];
            if (other == toggle) continue;
            if (tell) other.IsOn = false;
            else other.SetWithoutNotice(false);
        }
    }

    internal void Join(Toggle toggle)
    {
        if (!toggles.Contains(toggle)) toggles.Add(toggle);
        // The newcomer wins: if A is on and B joins while on, A goes off and its listeners hear of
        // it.
        if (toggle.IsOn) SwitchOffAllBut(toggle, tell: true);
    }

    internal void Leave(Toggle toggle) => toggles.Remove(toggle);
}
