using BenchmarkDotNet.Attributes;
using Raylib_cs;

namespace Benchmarks;

/// <summary>
/// Filling 5,000 textured quads and sending them to the graphics card: at most half the time of as many calls of
/// DrawTexturePro, which only fill. What both draw afterwards is left out. Needs a display, as by xvfb-run.
/// </summary>
public unsafe class UIQuads
{
    private const int Count = 5000;

    private sealed class Quads : Graphic
    {
        protected override void FillMesh(UIMeshBuilder mesh)
        {
            for (int i = 0; i < Count; i++)
                mesh.AddQuad(new Rect(i % 100 * 6, i / 100 * 6, 4, 4), Color32.White, new Vector4(0, 0, 1, 1));
        }
    }

    private Quads quads;
    private CanvasDrawing drawing;
    private Raylib_cs.Texture2D texture;
    private uint vertices;

    [GlobalSetup]
    public void Setup()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitWindow(1334, 750, "quads");
        texture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(16, 16, Raylib_cs.Color.White));

        Runtime.Reset();
        quads = new SceneObject("canvas").Add<Canvas>().Owner.Add<Quads>();
        Runtime.Frame();
        drawing = quads.Canvas.Drawing;
        vertices = Rlgl.LoadVertexBuffer(null, drawing.VertexCount * sizeof(CanvasVertex), true);
    }

    // Before its buffer is full, which would make it draw.
    [IterationCleanup(Target = nameof(DrawTexturePro))]
    public void Flush() => Rlgl.DrawRenderBatchActive();

    [Benchmark(Baseline = true)]
    public void DrawTexturePro()
    {
        for (int i = 0; i < Count; i++)
            Raylib.DrawTexturePro(texture, new Rectangle(0, 0, 16, 16), new Rectangle(i % 100 * 6, i / 100 * 6, 4, 4), Vector2.Zero, 0, Raylib_cs.Color.White);
    }

    [Benchmark]
    public void FillAndSend()
    {
        quads.SetVerticesDirty();
        Canvas.UpdateAll();
        fixed (CanvasVertex* data = drawing.Vertices) Rlgl.UpdateVertexBuffer(vertices, data, drawing.VertexCount * sizeof(CanvasVertex), 0);
    }
}
