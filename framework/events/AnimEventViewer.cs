namespace Quoll;

/// <summary>Shows a model's motions in place; root motion doesn't carry it away.</summary>
public class AnimEventViewer : ProceduralEventViewer
{
    protected override void OnRootMotion() { }
}
