namespace Quoll;

/// <summary>The input module beside an <see cref="EventSystemEx"/>.</summary>
public class StandaloneInputModuleEx : InputModule
{
    /// <summary>Drops what every pointer has pressed, drags or rests on.</summary>
    public void ClearInputDatas() => Deactivate();
}
