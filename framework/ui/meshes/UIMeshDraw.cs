using Quoll.UIMesh;
using ImageType = Quoll.UIMesh.ImageType;

namespace Quoll;

/// <summary>One mesh of a <see cref="UIMeshProcessData"/>, as it was drawn by its author.</summary>
[Saved]
public partial struct UIMeshStaticDraw
{
    public SplitType splitType;
    public UIMeshVertex[] vertices;

    /// <summary>A mesh with a tiled texture has nine: corners, edges and middle, row by row from the upper left.</summary>
    public UIMeshPart[] parts;

    // Of these the first one counts.
    public GradientEx[] gradientExs;
    public SpriteEx[] spriteExs;
}

/// <summary>Triangles of a mesh: three vertices each.</summary>
[Saved]
public partial struct UIMeshPart
{
    public System.Collections.Generic.List<int> indexList;

    public UIMeshPart(in UIMeshPart source) => indexList = [.. source.indexList];

    public static UIMeshPart simple => new() { indexList = [] };
}

[Saved]
public partial struct UIMeshVertex
{
    public Vector2 position;

    public UIMeshVertex(in UIMeshVertex source) => position = source.position;

    public static UIMeshVertex simple => default;
}

/// <summary>A mesh on its way to the screen: a copy that takes the size of the element, its texture and its colours.</summary>
public struct UIMeshDraw
{
    public SplitType splitType;
    public List<UIVertex> vertexList;
    public UIMeshPart[] parts;
    public GradientEx[] gradientExs;
    public SpriteEx[] spriteExs;

    /// <param name="index">The place of the mesh among those of its asset.</param>
    public UIMeshDraw(in UIMeshStaticDraw src, int index) => overwrite(in src, index);

    public UIMeshDraw(in UIMeshDraw src, int index)
    {
        vertexList = new List<UIVertex>(src.vertexList.count);
        vertexList.AddArray(src.vertexList.datas, 0, src.vertexList.count);
        Copy(src.splitType, src.parts, src.gradientExs, src.spriteExs, index);
    }

    /// <summary>Starts again from the author's mesh.</summary>
    public void overwrite(in UIMeshStaticDraw src, int index)
    {
        vertexList ??= new List<UIVertex>(src.vertices?.Length ?? 0);
        vertexList.Clear();
        foreach (var vertex in src.vertices ?? [])
        {
            var made = UIVertex.Default;
            made.Position = vertex.position.ToVector3();
            vertexList.Add(made);
        }
        Copy(src.splitType, src.parts, src.gradientExs, src.spriteExs, index);
    }

    private void Copy(SplitType splitType, UIMeshPart[] parts, GradientEx[] gradientExs, SpriteEx[] spriteExs, int index)
    {
        this.splitType = splitType;
        // The triangles of the first mesh change only when it is tiled: the others' indices move on behind it.
        bool isKept = index == 0 && (spriteExs is not { Length: > 0 } || spriteExs[0].imageType == ImageType.Simple);
        this.parts = parts is null ? [] : isKept ? parts : Array.ConvertAll(parts, static part => new UIMeshPart(in part));
        this.gradientExs = Array.ConvertAll(gradientExs ?? [], static gradient => new GradientEx(in gradient));
        this.spriteExs = [.. spriteExs ?? []];
    }
}
