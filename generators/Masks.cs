/*
 * Adds, during compilation, a flags enumeration beside each marked one, turning member values into
 * bit positions. The text is built in the transform, so just strings, which compare by value,
 * travel on to the output step.
 */
namespace Generators;

/// <summary>Writes the mask enumeration of every enumeration marked <c>[WithMask]</c>.</summary>
[Generator]
public sealed class Masks : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var masks = context.SyntaxProvider.ForAttributeWithMetadataName(
            "Game.WithMaskAttribute",
            (_, _) => true,
            (marked, _) => (marked.TargetSymbol.Name, Source: Write((INamedTypeSymbol)marked.TargetSymbol)));
        context.RegisterSourceOutput(masks, (output, mask) => output.AddSource(mask.Name + "Mask.g.cs", mask.Source));
    }

    private static string Write(INamedTypeSymbol type)
    {
        // Names starting with "Sizeof" get no bit and don't count in AllFlag.
        var members = type.GetMembers().OfType<IFieldSymbol>().Where(m => !m.Name.StartsWith("Sizeof")).ToList();
        // Values 0, 1 and 3 give 1 | 2 | 8 = 11. The cast unboxes, so the underlying type must be
        // int.
        var all = members.Aggregate(0, (bits, member) => bits | 1 << (int)member.ConstantValue!);
        return $$"""
            namespace {{type.ContainingNamespace}};

            [System.Flags]
            public enum {{type.Name}}Mask
            {
                NoneFlag = 0,
            {{string.Join("\n", members.Select(m => $"    {m.Name} = 1 << {m.ConstantValue},"))}}
                AllFlag = {{all}},
            }

            """;
    }
}
