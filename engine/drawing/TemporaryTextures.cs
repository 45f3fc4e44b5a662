namespace Engine;

/// <summary>Textures that live while a command list runs. Their memory is kept for the next frame's.</summary>
internal sealed class TemporaryTextures
{
    private const int MostKept = 4;

    private readonly List<RenderTexture> used = [], spare = [];

    /// <summary>Makes one that shaders read as the property of that id.</summary>
    public void Add(int id, int width, int height)
    {
        var texture = TakeSpare(width, height) ?? new RenderTexture(width, height, hasDepth: false);
        texture.TemporaryId = id;
        used.Add(texture);
        Shader.Globals.Set(id, texture);
    }

    public RenderTexture? Find(int id)
    {
        foreach (var texture in used)
            if (texture.TemporaryId == id) return texture;
        return null;
    }

    public void Release()
    {
        spare.AddRange(used);
        used.Clear();
        // The oldest ones have sizes that are no longer used.
        while (spare.Count > MostKept)
        {
            EngineObject.DestroyNow(spare[0]);
            spare.RemoveAt(0);
        }
    }

    private RenderTexture? TakeSpare(int width, int height)
    {
        for (int i = 0; i < spare.Count; i++)
        {
            var texture = spare[i];
            if ((texture.Width, texture.Height) != (width, height)) continue;
            spare.RemoveAt(i);
            return texture;
        }
        return null;
    }
}
