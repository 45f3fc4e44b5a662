/*
 * Chooses by the first argument between two runs with their own measuring, "match" and "road", and
 * the benchmark classes of this assembly.
 */
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

// dotnet run -c Release --project benchmarks -- --filter '*Collections*'    or match, or match drawn, or road
if (args is ["match", ..])
{
    Benchmarks.MatchRun.Measure(isDrawn: args is [_, "drawn"]);
    return 0;
}
// Further words may stand in any order here, whereas "match" accepts "drawn" only as the second
// and last argument.
if (args is ["road", ..])
{
    Benchmarks.Road.Walk(isDrawn: args.Contains("drawn"), plays: args.Contains("match"));
    return 0;
}
// Runs the benchmarks inside this process, without building a separate program for each.
var job = Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance);
var config = ManualConfig.Create(DefaultConfig.Instance).AddJob(job).AddDiagnoser(MemoryDiagnoser.Default)
    .HideColumns(Column.Error, Column.StdDev, Column.RatioSD, Column.Gen0, Column.Gen1, Column.Gen2);
var summaries = BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args, config);
var failed = summaries.SelectMany(static summary => summary.Reports).Where(static report => !report.Success).ToList();
foreach (var report in failed) Console.Error.WriteLine($"{report.BenchmarkCase.DisplayInfo} has failed. The reason stands above.");
return failed.Count == 0 ? 0 : 1;
