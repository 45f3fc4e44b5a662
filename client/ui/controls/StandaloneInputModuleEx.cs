namespace Quoll;

/// <summary>The input module beside an <see cref="EventSystemEx"/>.</summary>
public class StandaloneInputModuleEx : InputModule
{
    /// <summary>Makes every pointer forget what it has pressed, drags or hovers over.</summary>
    public void ClearInputDatas() => Deactivate();
}
