/*
 * Registers a page whose controls KitSheet draws. When it starts, it activates the input field
 * named Focused and opens the dropdown named Open, so the sheet must contain objects of both
 * names.
 */
using System.Collections;
using Engine;
using Game;
using Game.Content;
using Quoll;

namespace PagesTests;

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

public sealed class SampleControls : Screens
{
    protected override void Define()
    {
        Scene("SampleKit");
        Page<SampleKit>("SampleKit", static (page, _) => KitSheet.Draw(page)).To("ToBack", "SampleTitle");
    }
}
