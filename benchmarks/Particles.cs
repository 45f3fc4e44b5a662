/*
 * Fills a particle system to its limit in front of a camera, then times whole engine frames and
 * returns the mesh they leave.
 */
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>2,000 live particles moved and made into triangles for one camera.</summary>
[MemoryDiagnoser]
public class Particles
{
    private ParticleSystem system;

    [GlobalSetup]
    public void SetUp()
    {
        Runtime.Reset();
        new SceneObject("camera").Add<Camera>().Transform.Position = new Vector3(0, 0, -30);
        system = new SceneObject("particles").Add<ParticleSystem>();
        // At this rate 2,000 particles take 0.1 s, and the long lifetime keeps them from dying
        // during the run.
        system.Rate = 20000;
        system.Lifetime = 1e9f;
        system.MaxCount = 2000;
        system.SizeOverLife = Curve.Ease(0, 1, 1, 0);
        system.ColorOverLife = new Gradient(new ColorKey(0, Color.White), new ColorKey(1, Color.Clear));
        for (int i = 0; i < 10; i++) Runtime.Frame();
    }

    [Benchmark]
    public Mesh Frame()
    {
        Runtime.Frame();
        return system.Shape;
    }
}
