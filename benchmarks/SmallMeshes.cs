/*
 * Compares the engine's own renderer with Raylib's DrawModel on the same grid of cubes. Each
 * benchmark has its own set-up and clean-up, tied to it by Target, so only one of the two windows
 * is open at a time. Ours builds a scene of renderers and draws it through Runtime.Frame, while
 * DrawModel issues one call per model. Place, the counts and the cube's size are common to both
 * and have to stay so for a fair comparison.
 */
using BenchmarkDotNet.Attributes;
using Raylib_cs;

namespace Benchmarks;

/// <summary>
/// A frame with 2,000 small meshes in 20 materials, against as many calls of DrawModel. Aim: at most half the time.
/// Both draw into a window: without a display run it under xvfb-run.
/// </summary>
public unsafe class SmallMeshes
{
    private const int Count = 2000, Looks = 20, Width = 1334, Height = 750;

    private readonly Model[] models = new Model[Count];
    private Camera3D camera;

    /// <summary>
    /// A grid of 50 by 40 centred on the z axis, at depths from 30 to 36. For i = 123 it gives x =
    /// 23 - 24.5 = -1.5, y = 2 - 19.5 = -17.5 and z = 30 + 4 = 34.
    /// </summary>
    private static Vector3 Place(int i) => new(i % 50 - 24.5f, i / 50 - 19.5f, 30 + i % 7);

    [GlobalSetup(Target = nameof(Ours))]
    public void Open()
    {
        Runtime.Reset();
        Window.Open("benchmark", Width, Height);
        var eye = new SceneObject("camera").Add<Engine.Camera>();
        eye.ClearMode = ClearMode.Color;
        var materials = new Engine.Material[Looks];
        for (int i = 0; i < Looks; i++)
        {
            var texture = new Engine.Texture2D(16, 16);
            // The cast wraps above 255, so 280 becomes 24; the term with i makes each texture
            // differ.
            for (int j = 0; j < texture.Pixels.Length; j++) texture.Pixels[j] = (byte)(j * 7 + i * 12);
            texture.MarkChanged();
            materials[i] = new Engine.Material(Engine.Shader.Find(BuiltInShaders.Plain)) { MainTexture = texture };
        }
        for (int i = 0; i < Count; i++)
        {
            var renderer = new SceneObject("cube").Add<MeshRenderer>();
            // A new mesh for each renderer: only the materials are shared, each by 100 cubes.
            renderer.Mesh = Cube();
            renderer.SharedMaterial = materials[i % Looks];
            renderer.Transform.Position = Place(i);
        }
        for (int i = 0; i < 3; i++) Ours();
    }

    [GlobalCleanup(Target = nameof(Ours))]
    public void Close()
    {
        Runtime.Reset();
        Window.Close();
    }

    [Benchmark]
    public void Ours()
    {
        Window.TakeEvents();
        Runtime.Frame();
        Window.Show();
    }

    [GlobalSetup(Target = nameof(DrawModel))]
    public void OpenRaylib()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitWindow(Width, Height, "benchmark");
        camera = new Camera3D(Vector3.Zero, Vector3.UnitZ, Vector3.UnitY, 60, CameraProjection.Perspective);
        var textures = new Raylib_cs.Texture2D[Looks];
        for (int i = 0; i < Looks; i++)
        {
            textures[i] = Raylib.LoadTextureFromImage(Raylib.GenImageColor(16, 16, new Raylib_cs.Color(i * 12, 100, 200, 255)));
            Raylib.SetTextureFilter(textures[i], Raylib_cs.TextureFilter.Bilinear);
        }
        for (int i = 0; i < Count; i++)
        {
            models[i] = Raylib.LoadModelFromMesh(Raylib.GenMeshCube(0.6f, 0.6f, 0.6f));
            // Materials is a raw pointer, hence the unsafe class. The textures go round in the
            // same order as the materials in Open.
            models[i].Materials[0].Maps[(int)MaterialMapIndex.Albedo].Texture = textures[i % Looks];
        }
    }

    [GlobalCleanup(Target = nameof(DrawModel))]
    public void CloseRaylib() => Raylib.CloseWindow();

    [Benchmark(Baseline = true)]
    public void DrawModel()
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Raylib.BeginMode3D(camera);
        for (int i = 0; i < Count; i++) Raylib.DrawModel(models[i], Place(i), 1, Raylib_cs.Color.White);
        Raylib.EndMode3D();
        Raylib.EndDrawing();
    }

    private static Engine.Mesh Cube()
    {
        // Four vertices for each side instead of eight in all, because a corner needs another
        // normal on each of its three sides.
        var vertices = new MeshVertex[24];
        var triangles = new int[36];
        for (int side = 0; side < 6; side++)
        {
            // side / 2 picks the axis and side % 2 the direction. Side 3 gives normal +Y, right +Z
            // and up = Y x Z = +X.
            var normal = new Vector3 { [side / 2] = side % 2 * 2 - 1 };
            var right = new Vector3 { [(side / 2 + 1) % 3] = 1 };
            var up = Vector3.Cross(normal, right);
            for (int i = 0; i < 4; i++)
            {
                int x = i / 2 * 2 - 1, y = i % 2 * 2 - 1;
                vertices[side * 4 + i] = new MeshVertex((normal + right * x + up * y) * 0.3f, normal, Color32.White, new Vector2(x, y));
            }
            // Corners 0 to 3 are (-1,-1), (-1,1), (1,-1) and (1,1) in right and up. Both triangles
            // turn from right to up, and right x up is the normal, so all six sides wind the same
            // way seen from outside.
            int[] order = [0, 2, 1, 1, 2, 3];
            for (int i = 0; i < 6; i++) triangles[side * 6 + i] = side * 4 + order[i];
        }
        var mesh = new Engine.Mesh();
        mesh.SetVertices(vertices);
        mesh.SetTriangles(triangles);
        return mesh;
    }
}
