namespace Generators;

/// <summary>Packets and methods are known by their numbers. Two with the same one don't build, or the servers would take one for the other.</summary>
internal static class Numbers
{
    public static void Check(SourceProductionContext output, IEnumerable<(long Number, string Name)> all)
    {
        foreach (var same in all.GroupBy(static one => one.Number).Where(static same => same.Count() > 1))
            output.AddSource($"{same.First().Name}.Number.g.cs", $"#error {string.Join(" and ", same.Select(static one => one.Name))} have the same number, {same.Key}.\n");
    }
}
