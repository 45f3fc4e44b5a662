/*
 * Keeps the places the object has passed as points in world space, oldest first, and turns them
 * into the strip of quads that the mesh shows. Each update drops expired points, ages the rest,
 * takes a new one if the object has moved far enough and rebuilds the vertices. Wide gaps are
 * filled from a spline before the new point is added, so the list stays in order of age. Setup
 * must have run before, as it gets the mesh and sizes the buffers by limitTrail.
 */
namespace Quoll;

// From the object's way to the ribbon's triangles
public partial class Trail
{
    private void OnUpdate(float dt)
    {
        while (pointList.count > 0 && pointList.datas[0].elapsed + dt >= life) pointList.RemoveAt(0);
        // Ageing comes before Emit, so a point taken in this update starts at 0 instead of dt.
        for (int i = 0; i < pointList.count; i++) pointList.datas[i].elapsed += dt;
        if (_active) Emit();
        UpdateMesh();
    }

    private void Emit()
    {
        if (pointList.count >= limitTrail) pointList.RemoveAt(0);
        var point = MakePoint(Transform.Position, Transform.DirectionToWorld(axis));
        var scale = Transform.WorldScale;
        // The threshold follows the mean scale: 0.1 at a scale of (1, 2, 3) gives 0.2. It is
        // compared at the end edge, so turning on the spot can also yield points.
        float step = minVertexDistance * (scale.X + scale.Y + scale.Z) / 3;
        if (Math.NearEqual(point.endPos, prevPos, step)) return;
        if (isComplement && pointList.count > 1) FillGaps(point, step);
        pointList.Add(point);
        prevPos = point.endPos;
    }

    /// <summary>Lays a curve through the last two places and the new one.</summary>
    private void FillGaps(TrailPoint point, float step)
    {
        int last = FindPlace(pointList.count - 1), before = FindPlace(last - 1);
        // Two places are needed for a curve. All others may have faded.
        if (before < 0) return;
        // These are copies, because Complement may remove the entries from the list while the
        // curve still needs them.
        TrailPoint begin = pointList.datas[before], middle = pointList.datas[last];
        var way = Math.CalcWayOfSpline(begin.pos, middle.pos, point.pos);
        var turn = Math.CalcWayOfSpline(begin.dir, middle.dir, point.dir);
        if (pointList.count == 2)
        {
            // The first piece was straight, because a curve takes three places. Now it is laid again.
            pointList.PopBack();
            Complement(begin, middle, 0);
            pointList.Add(middle);
        }
        Complement(middle, point, 0.5f);

        void Complement(in TrailPoint from, in TrailPoint to, float offset)
        {
            // With a limit of 2, a distance of 0.25 and a step of 0.1 give 3 pieces, thus 2 new
            // points. Less than one step gives 1 piece and no point.
            int pieces = (int)float.Min(complementDivisionMax, Math.Distance(from.pos, to.pos) / step) + 1;
            for (int i = 1; i < pieces; i++)
            {
                // Each call covers half of the curve: a part of 0.5 becomes 0.25 before the middle
                // and 0.75 after it.
                float part = (float)i / pieces, t = part / 2 + offset;
                var filling = MakePoint(Math.CalcSpline(begin.pos, way, point.pos, t), Math.Normalize(Math.CalcSpline(begin.dir, turn, point.dir, t)));
                // Ages in between keep the list sorted, on which the removal from the front in
                // OnUpdate relies.
                filling.elapsed = from.elapsed + (to.elapsed - from.elapsed) * part;
                filling.isComplement = true;
                // The oldest make way, so that the middle and the new point still fit within
                // limitTrail.
                if (pointList.count >= limitTrail - 2) pointList.RemoveAt(0);
                pointList.Add(filling);
            }
        }
    }

    /// <summary>The last point up to an index that fills no gap; -1 for none.</summary>
    private int FindPlace(int index)
    {
        while (index >= 0 && pointList.datas[index].isComplement) index--;
        return index;
    }

    private TrailPoint MakePoint(Vector3 pos, Vector3 dir) =>
        new() { pos = pos, dir = dir, startPos = pos + dir * defStartPoint, endPos = pos + dir * defEndPoint };

    private void UpdateMesh()
    {
        int first = isComplementThreePoint ? 1 : 0, pieces = int.Max(pointList.count - first - 1, 0);
        if (pieces > 0)
        {
            float newest = pointList.Back().elapsed, span = pointList.Front().elapsed - newest;
            // The points stay put in the world while the object moves, so even an unchanged list
            // needs new local vertices.
            Matrix4x4 toLocal = Transform.WorldToLocal;
            var older = Edge(first);
            for (int i = 0; i < pieces; i++)
            {
                var newer = Edge(first + i + 1);
                var corners = vertices.datas.AsSpan(i * 4, 4);
                corners[0] = newer.End;
                corners[1] = older.End;
                corners[2] = newer.Start;
                corners[3] = older.Start;
                older = newer;
            }

            (MeshVertex Start, MeshVertex End) Edge(int index)
            {
                ref readonly var point = ref pointList.datas[index];
                // Ages are relative to the oldest point, not to life: 0.4, 0.2 and 0 become 1, 0.5
                // and 0.
                float age = span > 0 ? (point.elapsed - newest) / span : 0;
                var start = isStartPointAnim ? point.pos + point.dir * (offset + width * startPointAnim.At(age)) : point.startPos;
                var end = isEndPointAnim ? point.pos + point.dir * (offset + width * endPointAnim.At(age)) : point.endPos;
                Color32 tint = isColorAnim ? color.At(age) : defColor;
                return (new MeshVertex(Vector3.Transform(start, toLocal), Vector3.UnitY, tint, new Vector2(age, 0)),
                    new MeshVertex(Vector3.Transform(end, toLocal), Vector3.UnitY, tint, new Vector2(age, 1)));
            }
        }
        else if (prevUpdatePointCount == 0) return;
        // When the last piece has gone, this passes an empty range once; later updates return
        // above.
        mesh.SetVertices(vertices.datas.AsSpan(0, pieces * 4));
        UpdateTriangles(pieces);
    }

    /// <summary>Every piece has the same triangles, so only their number changes.</summary>
    private void UpdateTriangles(int pieces)
    {
        if (pieces == prevUpdatePointCount) return;
        mesh.SetTriangles(triangles.datas.AsSpan(0, pieces * 6));
        prevUpdatePointCount = pieces;
    }

    /// <summary>
    /// The shared list only grows, so a trail with a smaller limit adds nothing. Piece 1 has
    /// corners 4 to 7 and gets 6, 4, 5 and 6, 5, 7.
    /// </summary>
    private static void AddTriangles(int pieces)
    {
        for (int i = triangles.count / 6; i < pieces; i++)
        {
            int corner = i * 4;
            triangles.Add(corner + 2);
            triangles.Add(corner);
            triangles.Add(corner + 1);
            triangles.Add(corner + 2);
            triangles.Add(corner + 1);
            triangles.Add(corner + 3);
        }
    }
}
