using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>A second of sound from 21 sources at once. Aim: as little of a core as the system's own mixing takes, 5 to 9 ms.</summary>
[MemoryDiagnoser]
public class Sounds
{
    [GlobalSetup]
    public void SetUp()
    {
        Runtime.Reset();
        var samples = new float[24000];
        for (int i = 0; i < samples.Length; i++) samples[i] = MathF.Sin(i * 0.1f) * 0.1f;
        var clip = new AudioClip(samples, 1, 24000);
        var owner = new SceneObject("sources");
        for (int i = 0; i < 21; i++)
        {
            var source = owner.Add<AudioSource>();
            source.Clip = clip;
            source.Loops = true;
            source.IsPositional = i % 2 == 0;
            source.Play();
        }
        Runtime.Frame();
    }

    [Benchmark]
    public void Second() => Runtime.Frame(1);
}
