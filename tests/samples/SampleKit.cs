/*
 * When the page starts, activates the field named Focused and opens the dropdown named Open.
 */
using Game;

namespace SampleTests;

/// <summary>All controls on one page.</summary>
public sealed class SampleKit : Page
{
    public override void OnPageStart()
    {
        base.OnPageStart();
        Transform.FindDeep("Focused").Get<InputFieldEx>().Activate();
        Transform.FindDeep("Open").Get<DropdownEx>().Show();
    }
}
