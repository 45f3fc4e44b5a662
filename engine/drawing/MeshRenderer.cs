namespace Engine;

/// <summary>Draws a mesh where its object stands.</summary>
public sealed partial class MeshRenderer : Renderer
{
    [Saved] private Mesh? mesh;

    public Mesh? Mesh { get => mesh; set => mesh = value; }

    public override Mesh? Shape => mesh == null ? null : mesh;
}
