namespace Quoll;

/// <summary>Draws nothing, but catches pointers on its rectangle.</summary>
public class GraphicRaycastHitbox : Graphic
{
    protected override void FillMesh(UIMeshBuilder mesh) { }
}
