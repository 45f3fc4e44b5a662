namespace Quoll;

/// <summary>What a tool for authors packs into one texture, and how. The game only carries these settings.</summary>
public partial class PackedTextureMaker : DataAsset
{
    [Saved] public EngineObject[] targetFolders;
    [Saved] public Texture[] targetTextures;
    [Saved] public string[] externalTargetFolders, externalTargetTextures;
    [Saved] public bool isMaking;
    [Saved] public int maxSize = 1024, padding = 2;
    [Saved] public ExportFormat format = ExportFormat.SplitAlpha;
    [Saved] public bool forceSquareExport = true, spriteListExport;

    public enum ExportFormat { RGBA32, SplitAlpha }
}
