using ImageType = Quoll.UIMesh.ImageType;

namespace Quoll;

/// <summary>Lays textures and gradients on the meshes of a <see cref="UIMeshProcessData"/>, once they have their size.</summary>
public static partial class UIMeshUtility
{
    /// <summary>Sets the texture coordinates as the first sprite of the mesh wants them.</summary>
    /// <param name="rect">Around all meshes of the asset.</param>
    public static void CalcVertexUV(ref UIMeshDraw draw, Rect rect)
    {
        if (draw.spriteExs is not [var sprite, ..]) CalcVertexUVSimple(in draw, rect, new Vector4(0, 0, 1, 1));
        else if (sprite.imageType == ImageType.Simple) CalcVertexUVSimple(in draw, rect, sprite.innerUV);
        else if (sprite.imageType is ImageType.Tiled or ImageType.SnapTiled) CalcVertexUVTiled(in draw, rect, sprite.innerUV, sprite.innerSize);
        else
        {
            // Across or up alone, a tile is as large as the mesh in the other direction.
            bool isAcross = sprite.imageType == ImageType.MirrorTiledH, isUp = sprite.imageType == ImageType.MirrorTiledV;
            var tile = new Vector2(isUp ? rect.Width : sprite.innerSize.X, isAcross ? rect.Height : sprite.innerSize.Y);
            var end = new Vector2(isUp ? rect.XMin : rect.XMax, isAcross ? rect.YMin : rect.YMax);
            CalcVertexUVMirrorTiled(in draw, sprite.innerUV, tile, rect.Min, end);
        }
    }

    /// <summary>Paints the mesh with its first pair of gradients.</summary>
    public static void CalcVertexGradientColor(ref UIMeshDraw draw, Rect rect)
    {
        if (draw.gradientExs is not [var gradient, ..]) return;
        for (int i = 0; i < draw.vertexList.count; i++)
        {
            ref var vertex = ref draw.vertexList.datas[i];
            var part = GetPart(vertex.Position, rect);
            var color = gradient.x.At(part.X) * gradient.y.At(1 - part.Y) * 255;
            vertex.Color = new Color32((byte)color.R, (byte)color.G, (byte)color.B, (byte)color.A);
        }
    }

    /// <summary>Takes out the triangles that the gradients make invisible.</summary>
    public static void ExcludeTriangle(ref UIMeshDraw draw)
    {
        if (draw.gradientExs is not [var gradient, ..] || !HasClearKey(gradient.x) && !HasClearKey(gradient.y)) return;
        var vertices = draw.vertexList.datas;
        foreach (var part in draw.parts)
        {
            var all = part.indexList;
            int kept = 0;
            for (int i = 0; i + 2 < all.Count; i += 3)
            {
                if (vertices[all[i]].Color.A == 0 && vertices[all[i + 1]].Color.A == 0 && vertices[all[i + 2]].Color.A == 0) continue;
                for (int k = 0; k < 3; k++) all[kept++] = all[i + k];
            }
            all.RemoveRange(kept, all.Count - kept);
        }
    }

    /// <summary>The size at which a tiled mesh ends with a whole tile.</summary>
    /// <param name="rect">Around all that the author has drawn.</param>
    public static void CalcUVSnapSize(out Vector2 snap_size, in UIMeshDraw draw, Rect rect, Vector2 size)
    {
        snap_size = size;
        if (draw.spriteExs is not [var sprite, ..]) return;
        var tile = sprite.innerSize;
        snap_size = new Vector2(Snap(size.X, rect.XMax, rect.Width, tile.X), Snap(size.Y, rect.YMax, rect.Height, tile.Y));
    }

    private static float Snap(float size, float edge, float smallest, float tile)
    {
        if (edge > tile || tile <= 0) return size;
        size = float.Max(size, smallest);
        float tiles = size / tile, whole = float.Truncate(tiles);
        return tiles != whole && whole != float.Truncate((size - edge) / tile) ? edge + tile * whole : size;
    }

    private static void CalcVertexUVSimple(in UIMeshDraw draw, Rect rect, Vector4 uv)
    {
        var (from, to) = (new Vector2(uv.X, uv.Y), new Vector2(uv.Z, uv.W));
        for (int i = 0; i < draw.vertexList.count; i++)
        {
            ref var vertex = ref draw.vertexList.datas[i];
            vertex.UV0 = from + (to - from) * GetPart(vertex.Position, rect);
        }
    }

    // From 0 at the left and bottom to 1 at the right and top
    private static Vector2 GetPart(Vector3 position, Rect rect) =>
        new(rect.Width == 0 ? 0 : (position.X - rect.X) / rect.Width, rect.Height == 0 ? 0 : (position.Y - rect.Y) / rect.Height);

    private static bool HasClearKey(Gradient gradient) => Array.Exists(gradient.Alphas, static key => key.Alpha <= 0);
}
