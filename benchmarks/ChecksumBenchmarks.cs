/*
 * Sets hashing against plain copying of the same random bytes, with a baseline of its own for
 * memory and for disk.
 */
using System.IO;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;

namespace Benchmarks;

/// <summary>The checksum of a large file beside copying it, in memory and on disk.</summary>
[GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory), CategoriesColumn]
public class ChecksumBenchmarks
{
    /// <summary>
    /// 64 &lt;&lt; 20 is 67,108,864 bytes in each array.
    /// </summary>
    private readonly byte[] bytes = new byte[64 << 20], copy = new byte[64 << 20];
    private readonly string file = System.IO.Path.GetTempFileName();

    [GlobalSetup]
    public void Fill()
    {
        new System.Random(1).NextBytes(bytes);
        File.WriteAllBytes(file, bytes);
    }

    [GlobalCleanup]
    public void Delete()
    {
        File.Delete(file);
        File.Delete(file + ".copy");
    }

    [Benchmark(Baseline = true), BenchmarkCategory("memory")]
    public void Copy() => bytes.CopyTo(copy, 0);

    [Benchmark, BenchmarkCategory("memory")]
    public Int4 Checksum() => Hash.FromBytes(bytes);

    /// <summary>
    /// The copy is still there from the call before, so without overwrite the second call would
    /// throw.
    /// </summary>
    [Benchmark(Baseline = true), BenchmarkCategory("file")]
    public void CopyFile() => File.Copy(file, file + ".copy", overwrite: true);

    [Benchmark, BenchmarkCategory("file")]
    public Int4 ChecksumFile() => Hash.FromFile(file);
}
