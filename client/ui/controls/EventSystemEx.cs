namespace Quoll;

/// <summary>The UI's event system, whose pointers can be made to forget everything.</summary>
public partial class EventSystemEx : EventSystem
{
    public void ClearInputDatas()
    {
        if (Module is not StandaloneInputModuleEx module) return;
        module.ClearInputDatas();
        // They would wait for a release that never comes.
        ButtonEx.ClearDown();
    }
}
