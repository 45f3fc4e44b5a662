/*
 * Keeps the bones, bind poses and blend shapes of a mesh and derives from them the matrices,
 * bounds and geometry for drawing. SetBones records how the mesh lies relative to each bone, and
 * Bones combines that with where the bones are at each read. A shape weight that changes rebuilds
 * a private copy of the mesh, which Shape then prefers to the plain one.
 */
namespace Engine;

/// <summary>Draws a mesh whose corners follow bones.</summary>
public sealed partial class SkinnedMeshRenderer : Renderer
{
    [Saved] private Mesh? mesh;
    [Saved] private Transform[] bones = [];
    [Saved] private Matrix4x4[] bindPoses = [];
    [Saved] private BlendShape[] shapes = [];

    private readonly List<Matrix4x4> matrices = [];
    private float[] weights = [];
    private Mesh? formed, measured;
    private MeshVertex[] corners = [];
    private float reach;

    public Mesh? Mesh { get => mesh == null ? null : mesh; set => (mesh, formed) = (value, null); }

    /// <summary>In the order in which the mesh numbers them.</summary>
    public ReadOnlySpan<Transform> BoneTransforms => bones;

    /// <summary>Other forms of the mesh, shown by their weights.</summary>
    public BlendShape[] Shapes { get => shapes; set => (shapes, formed) = (value, null); }

    /// <summary>At most 32 bones. The mesh was made for how they stand now, the mesh being where this object is.</summary>
    public void SetBones(Transform[] transforms)
    {
        bones = transforms;
        var here = Transform.LocalToWorld;
        // Leads from the mesh's space through the world into the bone's space. Bones multiplies by
        // the bone's present LocalToWorld, so a bone that hasn't moved leaves its corners in
        // place.
        bindPoses = Array.ConvertAll(transforms, bone => here * bone.WorldToLocal);
    }

    /// <summary>From 0 to 100; other values are clamped.</summary>
    public float GetShapeWeight(int shape) => (uint)shape < (uint)weights.Length ? weights[shape] : 0;

    public void SetShapeWeight(int shape, float weight)
    {
        if ((uint)shape >= (uint)shapes.Length) return;
        if (weights.Length < shapes.Length) Array.Resize(ref weights, shapes.Length);
        // Compares the clamped shares, so going from 100 to 150 rebuilds nothing.
        bool changes = Part(weights[shape]) != Part(weight);
        weights[shape] = weight;
        if (changes) Form();
    }

    public override Mesh? Shape => formed ?? Mesh;

    public override Bounds Bounds
    {
        get
        {
            if (Mesh is not { } shown || bones.Length == 0) return base.Bounds;
            // Walks over the vertices, so it is done once per mesh and not at each read.
            if (!ReferenceEquals(measured, shown)) Measure(shown);
            var box = new Bounds(bones[0].Position, default);
            for (int i = 1; i < bones.Length; i++) box = box.Including(bones[i].Position);
            var scale = Vector3.Abs(bones[0].WorldScale);
            // The reach is in bone space, so scale has to be applied: 0.5 with a scale of (1, 2,
            // 1) adds 1 on each axis.
            return box with { Extents = box.Extents + new Vector3(reach * Math.Max(scale.X, Math.Max(scale.Y, scale.Z))) };
        }
    }

    protected internal override ReadOnlySpan<Matrix4x4> Bones
    {
        get
        {
            matrices.Clear();
            for (int i = 0; i < bones.Length; i++) matrices.Add(bindPoses[i] * bones[i].LocalToWorld);
            // A view of the reused list; the next read overwrites it.
            return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(matrices);
        }
    }

    /// <summary>How far the mesh reaches beyond its bones.</summary>
    private void Measure(Mesh shown)
    {
        (measured, reach) = (shown, 0);
        var vertices = shown.Vertices;
        var skin = shown.Skin;
        for (int i = 0; i < Math.Min(vertices.Length, skin.Length); i++)
            if (skin[i].Bone0 < bindPoses.Length) reach = Math.Max(reach, Vector3.Transform(vertices[i].Position, bindPoses[skin[i].Bone0]).Length());
    }

    private void Form()
    {
        if (Mesh is not { } plain) return;
        formed ??= Copy(plain);
        if (corners.Length != plain.Vertices.Length) corners = new MeshVertex[plain.Vertices.Length];
        // Starts from the plain corners each time, or the moves of earlier calls would add up.
        plain.Vertices.CopyTo(corners);
        for (int i = 0; i < shapes.Length; i++)
        {
            float part = Part(weights[i]);
            if (part == 0) continue;
            // Shapes add up: a move of 0.2 at weight 50 shifts the corner by 0.1.
            for (int j = 0; j < shapes[i].Corners.Length; j++) corners[shapes[i].Corners[j]].Position += shapes[i].Moves[j] * part;
        }
        formed.SetVertices(corners);
    }

    private static float Part(float weight) => Math.Clamp(weight, 0, 100) / 100;
}
