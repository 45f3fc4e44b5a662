namespace Engine;

/// <summary>A texture that cameras draw into. With several samples a pixel, edges come out smooth.</summary>
public sealed partial class RenderTexture : Texture
{
    [Saved] private int width = 1, height = 1, samples = 1;
    [Saved] private bool hasDepth = true;

    /// <summary>Upper limit for the samples of new render textures: 1 with software drivers, else what the graphics card offers.</summary>
    [SurvivesReset] public static int MostSamples { get; set; } = 1;

    public RenderTexture() { }

    public RenderTexture(int width, int height, bool hasDepth = true, int samples = 1)
    {
        this.hasDepth = hasDepth;
        this.samples = Math.Max(samples, 1);
        Resize(width, height);
    }

    public override int Width => width;
    public override int Height => height;
    public bool HasDepth => hasDepth;
    public int Samples => samples;

    /// <summary>The object keeps its identity, its content is lost.</summary>
    public void Resize(int newWidth, int newHeight) => (width, height) = (Math.Max(newWidth, 1), Math.Max(newHeight, 1));

    internal GpuTarget? Target;

    /// <summary>While a command list runs: the property that shaders read it as.</summary>
    internal int TemporaryId;

    protected internal override void Release()
    {
        Target?.Delete();
        Target = null;
        base.Release();
    }
}
