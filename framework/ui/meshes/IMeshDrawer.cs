namespace Quoll;

/// <summary>Fills the mesh of a UI element with a shape of its own.</summary>
public interface IMeshDrawer
{
    void Draw(UIMeshBuilder toFill, Color color, UITransform rectTransform);
}
