namespace Engine;

/// <summary>The part of an image that its fill amount shows.</summary>
internal static class ImageFill
{
    public static void Fill(Image image, UIMeshBuilder mesh, Rect rect, Vector4 uv)
    {
        float amount = image.FillAmount;
        if (amount <= 0) return;
        if (amount < 1 && image.FillMethod == FillMethod.Sector) FillSector(image, mesh, rect, uv, amount);
        else mesh.AddQuad(new Rect(rect.Min, rect.Size * new Vector2(amount, 1)), image.Color, uv with { Z = float.Lerp(uv.X, uv.Z, amount) });
    }

    /// <summary>A fan of triangles round the middle. Its corners are worked out in a square of side 1.</summary>
    private static void FillSector(Image image, UIMeshBuilder mesh, Rect rect, Vector4 uv, float amount)
    {
        int middle = mesh.VertexCount;
        Add(new Vector2(0.5f));
        Add(Edge(0));
        for (float corner = 0.125f; corner < amount; corner += 0.25f) Add(Edge(corner));
        Add(Edge(amount));
        for (int i = middle + 1; i + 1 < mesh.VertexCount; i++) mesh.AddTriangle(middle, i, i + 1);

        void Add(Vector2 point) => mesh.AddVertex(
            new Vector3(rect.Min + point * rect.Size, 0), image.Color, new Vector2(float.Lerp(uv.X, uv.Z, point.X), float.Lerp(uv.Y, uv.W, point.Y)));
    }

    /// <summary>Where a hand that has made a part of a turn meets the edge of the square.</summary>
    private static Vector2 Edge(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(0.5f) + new Vector2(sin, cos) / (2 * MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
    }
}
