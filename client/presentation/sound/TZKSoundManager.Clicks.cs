namespace Game;

// The sounds of the controls of all screens.
public partial class TZKSoundManager
{
    private void OnButtonClick(ButtonEx button)
    {
        // A button with a switcher sounds even when the click has just switched it off.
        if (!button.IsInteractable() && button.Get<Switcher>() == null) return;
        PlayClick(button, GetClickSound(button.clickEventName));
    }

    private static SOUND_ID GetClickSound(string eventName)
    {
        if (eventName.StartsWith("To", StringComparison.Ordinal)) return SOUND_ID.SE_Button_M;
        if (eventName == Page.TabEvent || eventName.EndsWith("_S", StringComparison.Ordinal)) return SOUND_ID.SE_Button_S;
        return eventName.EndsWith("_L", StringComparison.Ordinal) ? SOUND_ID.SE_Button_L : SOUND_ID.SE_Button_M;
    }

    /// <summary>Lets every click pass.</summary>
    private bool OnClickToggle(ToggleEx toggle, PointerData eventData)
    {
        PlaySwitch(toggle);
        return true;
    }

    private void OnDropdownClick(DropdownEx dropdown) => PlaySwitch(dropdown);

    private void PlaySwitch(Selectable control)
    {
        if (!control.IsInteractable()) return;
        bool isChangingPages = PageSystemManager.isValid && PageSystemManager.instance.isChanging;
        PlayClick(control, isChangingPages ? null : SOUND_ID.SE_Button_S);
    }

    /// <summary>A sound that the control brings itself comes first.</summary>
    private void PlayClick(Component control, SOUND_ID? usual)
    {
        var own = control.Get<PlayClickSeName>();
        if (own != null) PlaySE2D(own.seLabel);
        else if (usual is { } id) PlaySE2D(id);
    }
}
