namespace Quoll;

/// <summary>The input module beside an <see cref="EventSystemEx"/>.</summary>
public class StandaloneInputModuleEx : InputModule
{
    /// <summary>Cancels all presses, drags and hovers.</summary>
    public void ClearInputDatas() => Deactivate();
}
