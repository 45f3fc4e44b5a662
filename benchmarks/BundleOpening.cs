/*
 * Compares opening a bundle with reading the same file raw, and times loading a template from a
 * bundle that the set-up leaves open.
 */
using System.IO;
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>Opening a bundle of 4 MB, against reading its file, and loading a template of 100 objects from it.</summary>
[MemoryDiagnoser]
public partial class BundleOpening
{
    public partial class Blob : DataAsset
    {
        [Saved] public byte[] Bytes;
    }

    private readonly string path = Path.GetTempFileName();
    private Bundle open;

    [GlobalSetup]
    public void Setup()
    {
        Runtime.Reset();
        // 4 << 20 is 4,194,304 bytes. The fixed seed gives the same content in each run.
        var bytes = new byte[4 << 20];
        new Random(1).NextBytes(bytes);
        var writer = new BundleWriter("benchmark");
        writer.Add("blob", new Blob { Bytes = bytes });
        writer.Add("template", TemplateCopies.MakeTemplate());
        File.WriteAllBytes(path, writer.Write());
        open = Bundle.Open(path);
    }

    [GlobalCleanup]
    public void CleanUp() => File.Delete(path);

    [Benchmark(Baseline = true)]
    public int ReadFile() => File.ReadAllBytes(path).Length;

    [Benchmark]
    public void OpenBundle() => Bundle.Open(path).Unload(destroyLoaded: true);

    /// <summary>
    /// Destroying the loaded object at once keeps copies from piling up between calls.
    /// </summary>
    [Benchmark]
    public void LoadTemplate() => EngineObject.DestroyNow(open.Load<SceneObject>("template"));
}
