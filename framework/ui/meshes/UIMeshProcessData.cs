/*
 * Fits the authored meshes to the size, pivot and colour of the element, and keeps the result
 * until one of them changes. Draw passes all three to UpdateMesh, where Build scales a working
 * copy, transDraws, and gives it texture coordinates and gradient colours. The vertices are then
 * moved for the pivot and tinted into verts, in that order, because verts is filled from
 * transDraws. Dirty makes the next draw measure and build everything again.
 */
using Quoll.UIMesh;
using ImageType = Quoll.UIMesh.ImageType;

namespace Quoll;

/// <summary>
/// Shapes that take the size of the element: stretched as a whole, or with their corners kept, textured, tiled and coloured.
/// A new size computes everything again, a new pivot moves it, a new colour paints it.
/// </summary>
public partial class UIMeshProcessData : UIMeshDataBase
{
    [Saved] public UIMeshStaticDraw[] draws;

    /// <summary>Around all that the author has drawn.</summary>
    private Rect orgRect;

    private Vector2 lastPivot, lastSize;

    /// <summary>How far the vertices have been moved for the pivot.</summary>
    private Vector2 lastRevisePivot;

    private UIMeshDraw[] transDraws;

    public override bool IsValid() => draws is { Length: > 0 };

    public override void Clean()
    {
        base.Clean();
        orgRect = default;
        lastPivot = lastSize = lastRevisePivot = default;
        transDraws = null;
    }

    public override void Clear()
    {
        base.Clear();
        draws = null;
    }

    public void Initialize()
    {
        Clean();
        orgRect = GetOrgRect();
    }

    public override void Draw(UIMeshBuilder toFill, Color color, UITransform rectTransform)
    {
        if (!IsValid()) return;
        UpdateMesh(color, rectTransform.Pivot, rectTransform.Rect.Size);
        Append(toFill);
    }

    public void UpdateMesh(Color color, Vector2 pivot, Vector2 size)
    {
        if (isDirty) Initialize();
        // Clean leaves lastSize at zero, so for an element of zero size only the null check starts
        // the first build.
        bool isResized = transDraws is null || size != lastSize;
        if (!isResized && color == lastColor && pivot == lastPivot) return;
        if (isResized) Build(size);
        // Moves by the difference from the last offset: at size 100 by 50, pivot 0.5, 0.5 shifts
        // the vertices by -50, -25, and a later pivot 0, 0 shifts them back.
        ReviseVertex4Pivot(pivot, size);
        CreateUIVertexList(color);
        if (isResized) CreateIndexList();
        lastColor = color;
        lastPivot = pivot;
        lastSize = size;
    }

    private void Build(Vector2 size)
    {
        // The vertices are copied afresh below, so they carry no pivot offset yet.
        lastRevisePivot = default;
        if (transDraws?.Length != draws.Length) transDraws = new UIMeshDraw[draws.Length];
        for (int i = 0; i < draws.Length; i++)
        {
            ref var draw = ref transDraws[i];
            draw.overwrite(in draws[i], i);
            var taken = size;
            if (draw.spriteExs is [{ imageType: ImageType.SnapTiled }, ..]) UIMeshUtility.CalcUVSnapSize(out taken, in draw, orgRect, size);
            if (draw.splitType == SplitType.Sliced9) ScaleVertex4Sliced9(in draw, taken);
            else ScaleVertex4Single(in draw, taken);
        }
        // Spans all meshes together, so each must have been scaled before.
        var rect = GetRect(transDraws);
        for (int i = 0; i < transDraws.Length; i++)
        {
            UIMeshUtility.CalcVertexUV(ref transDraws[i], rect);
            UIMeshUtility.CalcVertexGradientColor(ref transDraws[i], rect);
            UIMeshUtility.ExcludeTriangle(ref transDraws[i]);
        }
        // Tiling adds vertices, so only now is it known how far the indices of later meshes must
        // move.
        ReviseVertexIndexList();
    }

    private void ScaleVertex4Single(in UIMeshDraw draw, Vector2 size)
    {
        // A drawing without width or height collapses to 0 on that axis, which avoids a division
        // by zero. For x from -10 to 10 and a width of 100 the scale is 5, and x = 5 lands at 75.
        var scale = new Vector2(orgRect.Width == 0 ? 0 : size.X / orgRect.Width, orgRect.Height == 0 ? 0 : size.Y / orgRect.Height);
        for (int i = 0; i < draw.vertexList.count; i++)
        {
            ref var place = ref draw.vertexList.datas[i].Position;
            place = ((place.ToVector2() - orgRect.Min) * scale).ToVector3();
        }
    }

    /// <summary>Both axes cut the mesh. The parts right of one and below the other move away. It never gets smaller.</summary>
    private void ScaleVertex4Sliced9(in UIMeshDraw draw, Vector2 size)
    {
        var more = Vector2.Max(size - orgRect.Size, Vector2.Zero);
        for (int i = 0; i < draw.vertexList.count; i++)
        {
            ref var place = ref draw.vertexList.datas[i].Position;
            var (x, y) = (place.X, place.Y);
            // A vertex on either axis gets neither of these moves, only the common shift after
            // them.
            if (x > 0 && y != 0) place.X += more.X;
            if (y < 0 && x != 0) place.Y -= more.Y;
            // For a drawing from -10 to 10 on both axes and a size of 100 by 50, more is 80, 30:
            // the corner 10, -10 goes to 90, -40 and from there to 100, 0.
            place += new Vector3(-orgRect.X, more.Y - orgRect.Y, 0);
        }
    }

    private Rect GetOrgRect()
    {
        var around = new Around();
        foreach (ref readonly var draw in draws.AsSpan())
            foreach (var vertex in draw.vertices ?? []) around.Add(vertex.position);
        return around.Rect;
    }

    private static Rect GetRect(UIMeshDraw[] draws)
    {
        var around = new Around();
        foreach (ref readonly var draw in draws.AsSpan())
            for (int i = 0; i < draw.vertexList.count; i++) around.Add(draw.vertexList.datas[i].Position.ToVector2());
        return around.Rect;
    }

    /// <summary>The smallest rectangle with all points in it.</summary>
    private struct Around
    {
        /// <summary>
        /// False until the first point, which then sets both corners; otherwise the origin would
        /// count as a point too.
        /// </summary>
        private bool isOpen;
        private Vector2 min, max;

        public readonly Rect Rect => new(min, max - min);

        public void Add(Vector2 point)
        {
            (min, max) = isOpen ? (Vector2.Min(min, point), Vector2.Max(max, point)) : (point, point);
            isOpen = true;
        }
    }
}
