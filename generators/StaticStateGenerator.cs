using System.Collections.Immutable;
using Microsoft.CodeAnalysis.CSharp;

namespace Generators;

/// <summary>
/// Writes how the static fields of a project get their first values back, in every project that has one of the
/// <see cref="registers"/>. Fields marked [SurvivesReset] do so only for a new process.
/// </summary>
[Generator]
public sealed class StaticStateGenerator : IIncrementalGenerator
{
    /// <summary>The classes that reset all static fields of their project: a static partial method ResetFields is written for them.</summary>
    private static readonly string[] registers = ["Engine.EngineState", "Quoll.FrameworkState", "Game.SharedState", "Game.StaticState"];

    /// <summary>The fields that one declaration of a type has, as code that can stand in another part of that type.</summary>
    private sealed record Part(string File, string Text, string Call);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var parts = context.SyntaxProvider.CreateSyntaxProvider(
            static (node, _) => node is TypeDeclarationSyntax type && Values(type).Any(),
            static (syntax, stop) => Write((TypeDeclarationSyntax)syntax.Node, syntax.SemanticModel, stop));
        context.RegisterSourceOutput(parts, static (output, part) =>
        {
            if (part is not null) output.AddSource(part.File, part.Text);
        });
        var register = context.CompilationProvider.Select(static (compilation, _) => Register(compilation));
        context.RegisterSourceOutput(parts.Select(static (part, _) => part?.Call).Collect().Combine(register), static (output, found) =>
        {
            if (found.Right is { } name) output.AddSource($"{name}.g.cs", List(name, found.Left));
        });
    }

    /// <summary>
    /// What can change in a type itself: static fields, events and properties without "readonly", each with its first value.
    /// </summary>
    public static IEnumerable<(MemberDeclarationSyntax Member, string Name, string Value)> Values(TypeDeclarationSyntax type)
    {
        foreach (var member in type.Members)
        {
            if (!member.Modifiers.Any(SyntaxKind.StaticKeyword) || member.Modifiers.Any(SyntaxKind.ReadOnlyKeyword)) continue;
            if (member is BaseFieldDeclarationSyntax fields)
                foreach (var field in fields.Declaration.Variables) yield return (member, field.Identifier.Text, field.Initializer?.Value.ToString() ?? "default");
            if (member is PropertyDeclarationSyntax { AccessorList.Accessors: var accessors } property && accessors.All(static a => a.Body is null && a.ExpressionBody is null)
                && accessors.Any(SyntaxKind.SetAccessorDeclaration))
                yield return (member, property.Identifier.Text, property.Initializer?.Value.ToString() ?? "default");
        }
    }

    /// <summary>The project's register; null when its static fields are not reset.</summary>
    public static string? Register(Compilation compilation) =>
        registers.FirstOrDefault(name => compilation.Assembly.GetTypeByMetadataName(name) is not null);

    private static Part? Write(TypeDeclarationSyntax declaration, SemanticModel model, CancellationToken stop)
    {
        // A type that closes a generic one also clears it.
        if (Register(model.Compilation) is null || model.GetDeclaredSymbol(declaration, stop) is not INamedTypeSymbol type
            || type.ContainingTypes().Any(static t => t.IsGenericType || !t.IsPartial())) return null;
        int number = type.DeclaringSyntaxReferences.TakeWhile(r => r.GetSyntax(stop) != declaration).Count();
        string method = $"Reset{type.Name}Statics{number}";
        string mode = declaration.Modifiers.Any(SyntaxKind.UnsafeKeyword) ? "unsafe " : "";
        var code = new CodeWriter();
        // First values are written as in the file they come from.
        foreach (var line in declaration.SyntaxTree.GetCompilationUnitRoot(stop).Usings) code.Line(line.ToString());
        using (code.TypeScope(type))
        using (code.Block($"internal static {mode}void {method}(bool isNewProcess)"))
            foreach (var (member, name, value) in Values(declaration))
                code.Line($"{(IsSurvivor(member) ? "if (isNewProcess) " : "")}{name} = {value};");
        return new Part(CodeWriter.FileName(type, method), code.ToString(), $"global::{type.ToDisplayString()}.{method}(isNewProcess);");
    }

    private static bool IsSurvivor(MemberDeclarationSyntax member) =>
        member.AttributeLists.Any(static list => list.Attributes.Any(static a => a.Name.ToString() == "SurvivesReset"));

    private static string List(string register, ImmutableArray<string?> calls)
    {
        int dot = register.LastIndexOf('.');
        var code = new CodeWriter();
        using (code.Block($"namespace {register.Substring(0, dot)}"))
        using (code.Block($"partial class {register.Substring(dot + 1)}"))
        using (code.Block("static partial void ResetFields(bool isNewProcess)"))
            foreach (string? call in calls.Where(static c => c is not null).OrderBy(static c => c, StringComparer.Ordinal)) code.Line(call!);
        return code.ToString();
    }
}
