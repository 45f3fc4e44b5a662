namespace Quoll;

// Tiled textures: the edges and the middle of a mesh of nine parts are cut into one quad for each tile. Until the end, texture
// coordinates count tiles.
public static partial class UIMeshUtility
{
    /// <summary>The edges and the middle; the corners are never cut.</summary>
    private static readonly int[] StrechParts = [1, 3, 4, 5, 7];

    private static void CalcVertexUVTiled(in UIMeshDraw draw, Rect rect, Vector4 uv, Vector2 tile)
    {
        if (tile.X <= 0 || tile.Y <= 0) return;
        for (int i = 0; i < draw.vertexList.count; i++)
        {
            ref var vertex = ref draw.vertexList.datas[i];
            vertex.UV0 = (vertex.Position.ToVector2() - rect.Min) / tile;
        }
        if (draw.parts.Length == 9)
            foreach (int i in StrechParts)
                if (Quad.Take(in draw, i, out var whole)) AddTiles(in draw, i, whole, whole, rect.Min, tile);
        for (int i = 0; i < draw.vertexList.count; i++)
        {
            ref var place = ref draw.vertexList.datas[i].UV0;
            place = new Vector2(Wrap(place.X, uv.X, uv.Z), Wrap(place.Y, uv.Y, uv.W));
        }
    }

    /// <summary>Tiles begin at all four corners, and meet in the middle.</summary>
    /// <param name="start">The corner at the lower left, and <paramref name="end"/> the one across from it.</param>
    private static void CalcVertexUVMirrorTiled(in UIMeshDraw draw, Vector4 uv, Vector2 tile, Vector2 start, Vector2 end)
    {
        if (draw.parts.Length != 9 || tile.X <= 0 || tile.Y <= 0) return;
        foreach (int i in (int[])[0, 2, 6, 8])
            foreach (int index in draw.parts[i].indexList)
            {
                ref var vertex = ref draw.vertexList.datas[index];
                vertex.UV0 = (vertex.Position.ToVector2() - GetCorner(i % 3, i / 3)) / tile;
            }
        foreach (int i in StrechParts)
        {
            if (!Quad.Take(in draw, i, out var whole)) continue;
            var (column, row) = (i % 3, i / 3);
            // A part between two corners belongs half to each.
            for (int y = row == 1 ? 0 : row; y <= (row == 1 ? 2 : row); y += 2)
                for (int x = column == 1 ? 0 : column; x <= (column == 1 ? 2 : column); x += 2)
                    AddTiles(in draw, i, whole.GetPart(column == 1, x, row == 1, y), whole, GetCorner(x, y), tile);
        }
        for (int i = 0; i < draw.vertexList.count; i++)
        {
            ref var place = ref draw.vertexList.datas[i].UV0;
            place = new Vector2(Mirror(place.X, uv.X, uv.Z), Mirror(place.Y, uv.Y, uv.W));
        }

        Vector2 GetCorner(int column, int row) => new(column == 0 ? start.X : end.X, row == 0 ? end.Y : start.Y);
    }

    /// <summary>Adds a quad to a part for each tile that lies on a piece of it.</summary>
    /// <param name="whole">The part, whose slanting edges the outer tiles follow.</param>
    /// <param name="corner">Where the tiles begin.</param>
    private static void AddTiles(in UIMeshDraw draw, int part, in Quad piece, in Quad whole, Vector2 corner, Vector2 tile)
    {
        var (min, max) = (piece.Min, piece.Max);
        Vector2 from = CountTiles(min, corner, tile), to = CountTiles(max, corner, tile);
        if (!float.IsFinite(from.X + from.Y + to.X + to.Y)) return;
        Span<Vector2> places = stackalloc Vector2[4];
        for (float bottom = from.Y, top; ; bottom = top)
        {
            top = float.Min(float.Floor(bottom) + 1, to.Y);
            for (float left = from.X, right; ; left = right)
            {
                right = float.Min(float.Floor(left) + 1, to.X);
                places[0] = new(left, top);
                places[1] = new(right, top);
                places[2] = new(right, bottom);
                places[3] = new(left, bottom);
                for (int i = 0; i < 4; i++) places[i] = Vector2.Clamp(corner + places[i] * tile, min, max);
                if (part is 1 or 7)
                {
                    if (top >= to.Y) FollowAcross(ref places[0], ref places[1], whole.LeftTop, whole.RightTop);
                    if (bottom <= from.Y) FollowAcross(ref places[3], ref places[2], whole.LeftBottom, whole.RightBottom);
                }
                else if (part is 3 or 5)
                {
                    if (left <= from.X) FollowUp(ref places[0], ref places[3], whole.LeftTop, whole.LeftBottom);
                    if (right >= to.X) FollowUp(ref places[1], ref places[2], whole.RightTop, whole.RightBottom);
                }
                AddTile(in draw, part, places, corner, tile, isMirroredX: from.X < 0, isMirroredY: from.Y < 0);
                if (right >= to.X) break;
            }
            if (top >= to.Y) break;
        }
    }

    private static void AddTile(in UIMeshDraw draw, int part, ReadOnlySpan<Vector2> places, Vector2 corner, Vector2 tile, bool isMirroredX, bool isMirroredY)
    {
        int start = draw.vertexList.count;
        for (int i = 0; i < 4; i++)
        {
            var uv = CountTiles(places[i], corner, tile);
            // A whole number is the end of one tile and the beginning of the next. The edge next to the corner begins one.
            bool isRight = i is 1 or 2, isTop = i is 0 or 1;
            if (isRight == isMirroredX && float.IsInteger(uv.X)) uv.X = 0;
            if (isTop == isMirroredY && float.IsInteger(uv.Y)) uv.Y = 0;
            var vertex = UIVertex.Default;
            (vertex.Position, vertex.UV0) = (places[i].ToVector3(), uv);
            draw.vertexList.Add(vertex);
        }
        draw.parts[part].indexList.AddRange([start, start + 1, start + 2, start, start + 2, start + 3]);
    }

    /// <summary>How many tiles lie before a place. Rounding must not make a sliver of one.</summary>
    private static Vector2 CountTiles(Vector2 place, Vector2 corner, Vector2 tile)
    {
        var tiles = (place - corner) / tile;
        var whole = Vector2.Round(tiles);
        return new(float.Abs(tiles.X - whole.X) < 1e-4f ? whole.X : tiles.X, float.Abs(tiles.Y - whole.Y) < 1e-4f ? whole.Y : tiles.Y);
    }

    private static void FollowAcross(ref Vector2 left, ref Vector2 right, Vector2 a, Vector2 b)
    {
        if (a.Y == b.Y || a.X == b.X) return;
        left.Y = a.Y + (b.Y - a.Y) * float.Clamp((left.X - a.X) / (b.X - a.X), 0, 1);
        right.Y = a.Y + (b.Y - a.Y) * float.Clamp((right.X - a.X) / (b.X - a.X), 0, 1);
    }

    private static void FollowUp(ref Vector2 top, ref Vector2 bottom, Vector2 a, Vector2 b)
    {
        if (a.Y == b.Y || a.X == b.X) return;
        top.X = a.X + (b.X - a.X) * float.Clamp((top.Y - a.Y) / (b.Y - a.Y), 0, 1);
        bottom.X = a.X + (b.X - a.X) * float.Clamp((bottom.Y - a.Y) / (b.Y - a.Y), 0, 1);
    }

    private static float Wrap(float tiles, float from, float to)
    {
        float part = tiles - float.Truncate(tiles);
        return tiles == 0 ? from : part == 0 ? to : from + (to - from) * part;
    }

    private static float Mirror(float tiles, float from, float to) => Wrap(float.Abs(tiles), from, to);

    /// <summary>The four corners of a part.</summary>
    private readonly record struct Quad(Vector2 LeftTop, Vector2 RightTop, Vector2 LeftBottom, Vector2 RightBottom)
    {
        public Vector2 Min => Vector2.Min(Vector2.Min(LeftTop, RightTop), Vector2.Min(LeftBottom, RightBottom));
        public Vector2 Max => Vector2.Max(Vector2.Max(LeftTop, RightTop), Vector2.Max(LeftBottom, RightBottom));

        /// <summary>Takes the triangles of a part away, when they are a single quad.</summary>
        public static bool Take(in UIMeshDraw draw, int part, out Quad quad)
        {
            quad = default;
            var indexList = draw.parts[part].indexList;
            Span<int> corners = stackalloc int[4];
            int count = 0;
            foreach (int index in indexList)
            {
                if (corners[..count].Contains(index)) continue;
                if (count == 4) return false;
                corners[count++] = index;
            }
            if (count < 4) return false;
            indexList.Clear();

            Span<Vector2> places = stackalloc Vector2[4];
            for (int i = 0; i < 4; i++) places[i] = draw.vertexList.datas[corners[i]].Position.ToVector2();
            // An edge may slant: it is sorted along its length first.
            if (part is 3 or 5)
            {
                places.Sort(static (a, b) => b.Y.CompareTo(a.Y));
                places[..2].Sort(static (a, b) => a.X.CompareTo(b.X));
                places[2..].Sort(static (a, b) => a.X.CompareTo(b.X));
                quad = new Quad(places[0], places[1], places[2], places[3]);
            }
            else
            {
                places.Sort(static (a, b) => a.X.CompareTo(b.X));
                places[..2].Sort(static (a, b) => b.Y.CompareTo(a.Y));
                places[2..].Sort(static (a, b) => b.Y.CompareTo(a.Y));
                quad = new Quad(places[0], places[2], places[1], places[3]);
            }
            return true;
        }

        /// <summary>The half or quarter in a column and row, 0 or 2 each, in the directions in which the quad is split.</summary>
        public Quad GetPart(bool isSplitX, int column, bool isSplitY, int row)
        {
            float left = isSplitX && column == 2 ? 0.5f : 0, right = isSplitX && column == 0 ? 0.5f : 1;
            float top = isSplitY && row == 2 ? 0.5f : 0, bottom = isSplitY && row == 0 ? 0.5f : 1;
            return new Quad(At(left, top), At(right, top), At(left, bottom), At(right, bottom));
        }

        private Vector2 At(float x, float y) => Vector2.Lerp(Vector2.Lerp(LeftTop, RightTop, x), Vector2.Lerp(LeftBottom, RightBottom, x), y);
    }
}
