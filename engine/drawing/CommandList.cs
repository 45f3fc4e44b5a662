namespace Engine;

/// <summary>
/// Drawing commands, recorded once and run by the cameras the list is added to, in every frame until it is cleared
/// or removed.
/// </summary>
public sealed class CommandList(string name = "")
{
    internal enum Kind { Draw, Copy, Temporary }

    internal struct Command
    {
        public Kind Kind;
        public Mesh? Mesh;
        public Matrix4x4 Placement;
        public Material? Material;
        public int Width, Height, TemporaryId, SourceId, TargetId;
        public PropertyBlock? Block;
        public RenderTexture? Source, Target;
    }

    internal readonly List<Command> Commands = [];
    private readonly Stack<PropertyBlock> spareBlocks = [];

    public string Name { get; } = name;
    public bool IsEmpty => Commands.Count == 0;

    public void Clear()
    {
        foreach (var command in Commands)
            if (command.Block is { } block) spareBlocks.Push(block);
        Commands.Clear();
    }

    /// <summary>Draws a mesh. The block's values are taken over now.</summary>
    public void Draw(Mesh mesh, in Matrix4x4 placement, Material material, PropertyBlock? block = null)
    {
        PropertyBlock? own = null;
        if (block is { IsEmpty: false })
        {
            own = spareBlocks.Count > 0 ? spareBlocks.Pop() : new PropertyBlock();
            own.CopyFrom(block);
        }
        Commands.Add(new Command { Kind = Kind.Draw, Mesh = mesh, Placement = placement, Material = material, Block = own });
    }

    /// <summary>Makes a texture that lives while the list runs; shaders read it as the property of that id.</summary>
    public void GetTemporary(int id, int width, int height) =>
        Commands.Add(new Command { Kind = Kind.Temporary, TemporaryId = id, Width = Math.Max(width, 1), Height = Math.Max(height, 1) });

    /// <summary>Copies a picture into a temporary one; a material's shader reads the source as "_MainTex".</summary>
    public void Copy(RenderTexture source, int targetId, Material? material = null) =>
        Commands.Add(new Command { Kind = Kind.Copy, Source = source, TargetId = targetId, Material = material });

    /// <summary>Copies a temporary picture.</summary>
    public void Copy(int sourceId, RenderTexture target, Material? material = null) =>
        Commands.Add(new Command { Kind = Kind.Copy, SourceId = sourceId, Target = target, Material = material });
}
