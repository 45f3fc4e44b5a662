namespace Quoll;

/// <summary>The UI's event system, whose pointers can be made to forget everything.</summary>
public partial class EventSystemEx : EventSystem
{
    public void ClearInputDatas()
    {
        if (Module is StandaloneInputModuleEx module) module.ClearInputDatas();
    }
}
