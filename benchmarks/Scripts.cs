using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>A small script, read and calculated at once. Aim: no garbage.</summary>
public class Scripts
{
    private const string Text = "(1 + 2.5) * 3 - -4 % 3; if (2 > 1) { 5 * 6 } else { 7 }";

    private Marp marp;

    [Benchmark]
    public Fp Interpret() => marp.Interpret(Text, 0, Text.Length, 0);
}
