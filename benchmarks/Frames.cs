/*
 * Times a frame over a large, mostly idle scene. The set-up builds the hierarchy and spreads two
 * small components over it, one that counts and one that moves its object, then runs a frame so
 * that first-time work stays out of the measurement.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>
/// A frame without a window: 10,000 active objects, 1,000 of them with a per-frame hook, 300 moving renderers.
/// Aim: under 1 ms and no garbage.
/// </summary>
public class Frames
{
    private sealed class Counter : Component
    {
        public int Frames;
        protected override void OnFrame() => Frames++;
    }

    private sealed class Mover : Component
    {
        /// <summary>
        /// x runs from 0 to 19 and starts again, so the position changes in each frame.
        /// </summary>
        protected override void OnFrame() => Transform.LocalPosition = new Vector3(Time.FrameCount % 20, 0, 5);
    }

    [GlobalSetup]
    public void SetUp()
    {
        Runtime.Reset();
        var mesh = new Mesh();
        mesh.SetVertices([new(Vector3.Zero, default, Color32.White), new(Vector3.UnitY, default, Color32.White), new(Vector3.UnitX, default, Color32.White)]);
        mesh.SetTriangles([0, 1, 2]);
        var material = new Material(Shader.Find(BuiltInShaders.Plain));
        new SceneObject("camera").Add<Camera>();
        // Roots with nine objects each below them.
        Transform root = null;
        for (int i = 0; i < 10_000; i++)
        {
            var made = new SceneObject("object");
            if (i % 10 == 0) root = made.Transform;
            else made.Transform.SetParent(root, keepWorld: false);
            // Objects 5, 15, up to 2995 make the 300 movers. Multiples of 14 are even, so they
            // never clash with these and add 715 counters: 1015 hooks in all.
            if (i % 10 == 5 && i < 3_000)
            {
                made.Add<Mover>();
                var renderer = made.Add<MeshRenderer>();
                (renderer.Mesh, renderer.SharedMaterial) = (mesh, material);
            }
            else if (i % 14 == 0) made.Add<Counter>();
        }
        Runtime.Frame();
    }

    [GlobalCleanup]
    public void CleanUp() => Runtime.Reset();

    [Benchmark]
    public void Frame() => Runtime.Frame();
}
