namespace Game;

// Click sounds for every button, toggle and dropdown.
public partial class TZKSoundManager
{
    private void OnButtonClick(ButtonEx button)
    {
        // A button with a switcher may have been disabled by this very click.
        if (!button.IsInteractable() && button.Get<Switcher>() == null) return;
        PlayClick(button, GetClickSound(button.clickEventName));
    }

    private static SOUND_ID GetClickSound(string eventName)
    {
        if (eventName.StartsWith("To", StringComparison.Ordinal)) return SOUND_ID.SE_Button_M;
        if (eventName == Page.TabEvent || eventName.EndsWith("_S", StringComparison.Ordinal)) return SOUND_ID.SE_Button_S;
        return eventName.EndsWith("_L", StringComparison.Ordinal) ? SOUND_ID.SE_Button_L : SOUND_ID.SE_Button_M;
    }

    /// <summary>Returns true, because no click is to be refused.</summary>
    private bool OnClickToggle(ToggleEx toggle, PointerData eventData)
    {
        PlaySwitch(toggle);
        return true;
    }

    private void OnDropdownClick(DropdownEx dropdown) => PlaySwitch(dropdown);

    private void PlaySwitch(Selectable control)
    {
        if (!control.IsInteractable()) return;
        bool isChangingPages = PageSystemManager.instance?.isChanging == true;
        PlayClick(control, isChangingPages ? null : SOUND_ID.SE_Button_S);
    }

    /// <summary>Plays the control's own sound, or else the usual one.</summary>
    private void PlayClick(Component control, SOUND_ID? usual)
    {
        var own = control.Get<PlayClickSeName>();
        if (own != null) PlaySE2D(own.seLabel);
        else if (usual is { } id) PlaySE2D(id);
    }
}
