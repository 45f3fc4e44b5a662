/*
 * Writes a module initializer that hands the engine's register the names of a project's classes as
 * one text, a name on each line. Syntax narrows the candidates, IsListed decides on the symbol,
 * and Write joins the names of the whole project into a single source.
 */
using System.Collections.Immutable;

namespace Generators;

/// <summary>Lists the classes of a project that may be created by their name, for the engine's register.</summary>
[Generator]
public sealed class ClassListGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // The pipeline carries names and not symbols, since texts can be compared between runs and
        // unchanged ones need no new output.
        var names = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is ClassDeclarationSyntax { BaseList: not null, TypeParameterList: null },
            static (syntax, stop) => syntax.SemanticModel.GetDeclaredSymbol(syntax.Node, stop) is INamedTypeSymbol type && IsListed(type) ? MetadataName(type) : null);
        context.RegisterSourceOutput(names.Where(static name => name is not null).Collect(), static (output, list) => Write(output, list));
    }

    private static void Write(SourceProductionContext output, ImmutableArray<string?> names)
    {
        if (names.IsEmpty) return;
        var code = new CodeWriter();
        using (code.Block("file static class ClassList"))
        {
            code.Line("[global::System.Runtime.CompilerServices.ModuleInitializer]");
            using (code.Block("internal static void Register()"))
            {
                code.Line("global::Engine.ClassRegister.Add(typeof(ClassList).Assembly, \"\"\"");
                // A partial class with a base list in two parts comes twice, hence Distinct. The
                // ordinal order keeps the output stable, and the raw string strips the four
                // spaces, as its closing quotes have the same.
                foreach (string? name in names.Distinct().OrderBy(static n => n, StringComparer.Ordinal)) code.Line("    " + name);
                code.Line("    \"\"\");");
            }
        }
        output.AddSource("ClassList.g.cs", code.ToString());
    }

    private static bool IsListed(INamedTypeSymbol type) => !type.IsAbstract
        && type.BaseTypes().Any(static t => t.HasAttribute("Engine.CreatedByNameAttribute"))
        && type.InstanceConstructors.Any(static c => c.Parameters.IsEmpty && c.DeclaredAccessibility == Accessibility.Public)
        && !type.ContainingTypes().Any(static t => t.IsGenericType);

    private static string MetadataName(INamedTypeSymbol type)
    {
        // Reversed, the outermost type comes first: Inner in Outer in namespace Game gives
        // "Game.Outer+Inner", as reflection spells it.
        string name = string.Join("+", type.ContainingTypes().Reverse().Select(static t => t.MetadataName));
        return type.ContainingNamespace.IsGlobalNamespace ? name : type.ContainingNamespace.ToDisplayString() + "." + name;
    }
}
