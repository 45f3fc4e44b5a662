namespace Engine;

/// <summary>Draws a mesh where its object stands.</summary>
public sealed partial class MeshRenderer : Renderer
{
    [Saved] public Mesh? Mesh { get; set; }

    public override Mesh? Shape => Mesh == null ? null : Mesh;
}
