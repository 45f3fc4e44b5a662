/*
 * Measures a frame in which 36 chains of bones follow 12 moving bodies. SetUp builds the bodies
 * and chains and keeps the bodies' transforms in characters; Frame shifts each of them and then
 * runs the runtime once.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>A frame of 12 characters with three swinging chains each, of three bones, round a head and a back. Aim: under 0.2 ms, no garbage.</summary>
public class SwingingBones
{
    private readonly System.Collections.Generic.List<Transform> characters = [];

    [GlobalSetup]
    public void SetUp()
    {
        Runtime.Reset();
        for (int i = 0; i < 12; i++)
        {
            var body = new SceneObject("character");
            characters.Add(body.Transform);
            for (int chain = 0; chain < 3; chain++)
            {
                var bone = Under(body.Transform, new Vector3(0.1f * chain, 0.5f, -0.1f));
                // Taken before the loop below moves bone on to the tip, so the collider and the
                // root sit at the chain's base.
                var swinger = bone.Owner;
                // Each bone becomes the parent of the next, so the third hangs 0.24 below the
                // base.
                for (int node = 0; node < 3; node++) bone = Under(bone, new Vector3(0, -0.08f, -0.01f));
                var spheres = swinger.Add<SwingerSphereCollider>();
                spheres.datas = [new() { transform = body.Transform, radius = 0.1f, offsets = [new Vector3(0, 0.4f, 0)] }];
                var root = swinger.Add<SwingerRoot>();
                (root.colliders, root.radius) = ([spheres], 0.02f);
            }
        }
        Runtime.Frame();
    }

    [GlobalCleanup]
    public void CleanUp() => Runtime.Reset();

    [Benchmark]
    public void Frame()
    {
        // The shifts add up from frame to frame, so the chains never get a resting body.
        foreach (var character in characters) character.LocalPosition += new Vector3(0.01f, 0, 0);
        Runtime.Frame();
    }

    private static Transform Under(Transform parent, Vector3 place)
    {
        var made = new SceneObject("bone").Transform;
        made.SetParent(parent, keepWorld: false);
        made.LocalPosition = place;
        return made;
    }
}
