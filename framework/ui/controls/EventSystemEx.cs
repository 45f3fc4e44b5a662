namespace Quoll;

/// <summary>The UI's event system. Its pointers can be reset.</summary>
public partial class EventSystemEx : EventSystem
{
    public void ClearInputDatas()
    {
        if (Module is not StandaloneInputModuleEx module) return;
        module.ClearInputDatas();
        // Otherwise they would wait for a release that never comes.
        ButtonEx.ClearDown();
    }
}
